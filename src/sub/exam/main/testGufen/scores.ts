import { reactive } from 'vue'
import type { Estimation } from '@/api/paper'
import type { SheetQuestion } from '@/features/question/sheet'

type Scored = Pick<SheetQuestion, 'id' | 'score' | 'section'>

/** Why a text is no score for a question with this full mark; nothing where it is one. */
export function scoreError(text = '', fullMark = 0): string | undefined {
  if (!text.trim()) return '请输入分值！'

  const isValid = /^(\d+\.?\d*|\.\d+)$/.test(text.trim()) && Number(text) <= fullMark
  return isValid ? undefined : `本题总分为${fullMark}分，输入值无效，请重新输入！`
}

/** The scores that the user types. One counts once it has been confirmed, and as long as its text is valid. */
export function createScores() {
  const texts = reactive<Record<number, string>>({})
  const confirmed = reactive(new Set<number>())

  const isScored = ({ id, score }: Scored) => confirmed.has(id) && !scoreError(texts[id], score)

  /** Answers what is wrong with the text, and clears it then. */
  function confirm({ id, score }: Scored) {
    const error = scoreError(texts[id], score)
    if (error) texts[id] = ''
    else confirmed.add(id)
    return error
  }

  const itemListOf = (questions: Scored[]): Estimation['itemList'] => questions.map(question => ({
    btid: question.section?.id ?? 0,
    stid: question.id,
    myScore: isScored(question) ? texts[question.id].trim() : 0,
  }))

  return { texts, isScored, confirm, itemListOf }
}

export type Scores = ReturnType<typeof createScores>
