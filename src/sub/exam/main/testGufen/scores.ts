import { reactive } from 'vue'
import type { QuestionStub } from '@/api/attempt'
import type { Estimation } from '@/api/paper'
import type { SheetQuestion } from '@/features/question/sheet'
import { $cache } from '@/utils/cache/userCache'

type Scored = Pick<SheetQuestion, 'id' | 'score' | 'section'>

/** The reason why a text is not a valid score for a question with this full mark; undefined if the score is valid. */
export function scoreError(text = '', fullMark = 0): string | undefined {
  if (!text.trim()) return '请输入分值！'

  const isValid = /^(\d+\.?\d*|\.\d+)$/.test(text.trim()) && Number(text) <= fullMark
  return isValid ? undefined : `本题总分为${fullMark}分，输入值无效，请重新输入！`
}

const KEY = 'Exam.UNSENT_SCORES'

/** The scores that users give their written answers. A score counts once it is confirmed, and stays on the phone until it is sent. */
export function createScores(testId: number) {
  const kept = { suffix: testId }
  const readKept = () => $cache.getStorageSync<Record<number, string>>(KEY, kept) || {}
  const confirmed = reactive(readKept())
  const texts = reactive({ ...confirmed })
  /** The scores that the service has. */
  const given: typeof texts = {}

  /** Fills in the scores of the service, which may come from another phone, except where the user has given another score here. */
  function open(stubs: QuestionStub[]) {
    for (const { stid, myScore } of stubs) {
      if (myScore === undefined) continue

      const score = String(myScore)
      if (!(stid in confirmed) || texts[stid] === given[stid]) texts[stid] = confirmed[stid] = score
      given[stid] = score
    }
  }

  /** Whether a valid score was confirmed. If its field is empty now, the score is 0. */
  const isScored = ({ id, score }: Scored) => id in confirmed && !(texts[id].trim() && scoreError(texts[id], score))

  /** Whether the service has every score already. */
  const isSent = (questions: Scored[]) => questions.every(({ id }) => id in given && texts[id] === given[id])

  /** Confirms a score. If the text is not a valid score, clears it and returns the error. */
  function confirm({ id, score }: Scored) {
    const error = scoreError(texts[id], score)
    if (error) {
      texts[id] = ''
    } else {
      confirmed[id] = texts[id]
      $cache.setStorageSync(KEY, { ...readKept(), [id]: texts[id] }, kept)
    }
    return error
  }

  const itemListOf = (questions: Scored[]): Estimation['itemList'] => questions.map(question => ({
    btid: question.section?.id ?? 0,
    stid: question.id,
    myScore: (isScored(question) && texts[question.id].trim()) || 0,
  }))

  const forget = () => $cache.setStorageSync(KEY, '', kept)

  return { texts, open, isScored, isSent, confirm, itemListOf, forget }
}

export type Scores = ReturnType<typeof createScores>
