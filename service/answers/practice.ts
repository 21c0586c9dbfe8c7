import { Exam } from '@/api'
import type { Fields } from '@/api/endpoint'
import type { Call } from '../answer'
import { answer, refuse } from '../answer'
import { classById } from '../catalogue'
import { practiceModes } from '../content/practiceModes'
import { questions } from '../content/questions'
import { ownsBank } from '../rights'
import { checkCode, sendCode } from '../smsCodes'
import { nextId } from '../state'

/** So many questions at a time need no purchase. */
const FREE_QUESTIONS = 5

/** The kind of practice whose papers are mixed by the service. */
const MIXED = 4

function checkBank(classId: number, { user, state }: Call) {
  if (ownsBank(classId, user, state)) return

  const { shortName = '' } = classById(classId) ?? {}
  refuse('PERMISSION_ERROR', `您还没有购买${shortName}题库，购买后即可使用`, { areaId: classId })
}

answer(Exam.GET_NEW_MODELS, () => practiceModes.map(({ code, free, limit }) => ({ code, free, limit })))

answer(Exam.CHECK_PERMISSION, ({ tclassId, authType }, call) => {
  const mode = practiceModes.find(({ rights }) => rights.includes(authType))
  if (!mode?.free && !mode?.limit) checkBank(Number(tclassId), call)
  return true
})

interface Candidate {
  id: number
  type: number
  pointId?: number
}

/** The questions of one's own bank, or of a subject's. */
const candidates = ({ tikuType, classId }: Fields, { user, state }: Call): Candidate[] => tikuType === 'person'
  ? state.ownQuestions
      .filter(({ userId, userUploadId }) => userId === user.uid && userUploadId === Number(classId))
      .map(({ id, questionType }) => ({ id, type: questionType }))
  : questions.filter(({ subjectId }) => subjectId === Number(classId))

const shuffled = <Item>(items: Item[]): Item[] => items
  .map(item => ({ item, place: Math.random() }))
  .sort((one, other) => one.place - other.place)
  .map(({ item }) => item)

/** A mixed paper is drawn at random; any other goes on behind the last question, and round. */
function drawQuestions(ask: Fields, call: Call): number[] {
  const { questionType = '', loId = '', questionId = 0, from } = ask
  const ids = candidates(ask, call)
    .filter(({ type }) => questionType === '' || type === Number(questionType))
    .filter(({ pointId = '' }) => !loId || String(pointId).startsWith(loId)) // a point's id begins with that of the point above it
    .map(({ id }) => id)
  if (Number(from) === MIXED) return shuffled(ids)

  const next = Math.max(0, ids.findIndex(id => id > questionId))
  return [...ids.slice(next), ...ids.slice(0, next)]
}

answer(Exam.CREATE_EXERCISE_PAPER, (ask, call) => {
  const { user, state } = call
  const tclassId = Number(ask.classId)
  const count = Number(ask.questionCount) || FREE_QUESTIONS
  if (count > FREE_QUESTIONS) checkBank(tclassId, call)

  const questionIds = drawQuestions(ask, call).slice(0, count)
  if (!questionIds.length) refuse('NO_QUESTIONS', '没有符合条件的试题')

  const id = nextId(state)
  const name = ask.className || classById(tclassId)?.name || ''
  state.papers.push({ id, uid: user.uid, tclassId, name, testType: Number(ask.from), questionIds, addTime: Date.now() })
  return id
})

/** What the app leaves open fits every test. */
const fits = (asked: unknown, value: unknown = 0) => asked === undefined || asked === '' || String(asked) === String(value)

answer(Exam.LAST_TEST, (ask, { user, state }) => {
  const unfinished = state.tests.findLast(test => test.uid === user.uid
    && !test.endTime
    && fits(ask.tclassId, test.tclassId)
    && fits(ask.provinceCode, test.provinceCode)
    && fits(ask.paperId || ask.lianxiId || '', test.paperId)
    && fits(ask.lianxiType, test.testType)
    && fits(ask.questionType, test.questionType)
    && fits(ask.loreId, test.loreId))
  return unfinished?.id ?? null
})

answer(Exam.SEND_CODE_SMS, ({ phone }, { state }) => sendCode(phone, state))

/** The code lifts the lock that too much practice at once puts on an account. */
answer(Exam.CHECK_CODE_SMS, ({ phone, msgCode }, { user, state }) => {
  checkCode(phone, msgCode, state)
  user.isLocked = false
})
