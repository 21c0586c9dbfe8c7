import { and, desc, eq, isNull } from 'drizzle-orm'
import { Exam } from '@/api'
import type { Fields } from '@/api/endpoint'
import { classById } from '../../content/catalogue'
import { questions } from '../../content/questions'
import type { Call } from '../../http/answer'
import { answer, refuse, refuseShape } from '../../http/answer'
import { changePerson } from '../account/people'
import { checkCode, sendCode } from '../account/smsCodes'
import { checkBank } from '../bank/permission'
import { ownQuestions } from '../ownBank/tables'
import { papers, tests } from './tables'

/** So many questions at a time need no purchase. */
const FREE_QUESTIONS = 5

/** The kind of practice whose papers are mixed by the service. */
const MIXED = 4

interface Candidate {
  id: number
  type: number
  pointId?: number
}

/** The questions of one's own bank, or of a subject's. */
const candidates = ({ tikuType, classId }: Fields, { user, db }: Call): Candidate[] => tikuType === 'person'
  ? db.select({ id: ownQuestions.id, type: ownQuestions.questionType }).from(ownQuestions)
      .where(and(eq(ownQuestions.userId, user.uid), eq(ownQuestions.userUploadId, Number(classId))))
      .orderBy(ownQuestions.id)
      .all()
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
  const { user, db } = call
  const tclassId = Number(ask.classId)
  const count = Number(ask.questionCount) || FREE_QUESTIONS
  if (count < 1) refuseShape()
  if (count > FREE_QUESTIONS) checkBank(tclassId, call)

  const questionIds = drawQuestions(ask, call).slice(0, count)
  if (!questionIds.length) refuse('NO_QUESTIONS', '没有符合条件的试题')

  const name = ask.className || classById(tclassId)?.name || ''
  return db.insert(papers).values({ uid: user.uid, tclassId, name, testType: Number(ask.from), questionIds }).returning().get().id
})

/** What the app leaves open fits every test. */
const fits = (asked: unknown, value: unknown) => asked === undefined || asked === '' || String(asked) === String(value ?? 0)

answer(Exam.LAST_TEST, (ask, { user, db }) => {
  const running = db.select().from(tests).where(and(eq(tests.uid, user.uid), isNull(tests.endTime))).orderBy(desc(tests.id)).all()
  const unfinished = running.find(test => fits(ask.tclassId, test.tclassId)
    && fits(ask.provinceCode, test.provinceCode)
    && fits(ask.paperId || ask.lianxiId || '', test.paperId)
    && fits(ask.lianxiType, test.testType)
    && fits(ask.questionType, test.questionType)
    && fits(ask.loreId, test.loreId))
  return unfinished?.id ?? null
})

answer(Exam.SEND_CODE_SMS, ({ phone }, { db }) => sendCode(phone, db))

/** The code lifts the lock that too much practice at once puts on an account. */
answer(Exam.CHECK_CODE_SMS, ({ phone, msgCode }, call) => {
  const { user, db } = call
  checkCode(phone, msgCode, call)
  changePerson(user, { isLocked: false }, db)
})
