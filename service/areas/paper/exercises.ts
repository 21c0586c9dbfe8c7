/** Papers that are put together for one user. */
import { Exam } from '@/api'
import { TestType } from '@/api/attempt'
import type { Fields } from '@/api/endpoint'
import { classById } from '../../content/catalogue'
import { pointById, questionsOf } from '../../content/pool'
import type { Question, QuestionType } from '../../content/types'
import type { Call } from '../../http/answer'
import { answer, refuse, refuseShape } from '../../http/answer'
import { checkBank } from '../bank/permission'
import { isOwnQuestion, ownQuestionsOf } from './questions'
import { papers } from './tables'

/** So many questions at a time need no purchase. */
const FREE_QUESTIONS = 5

/** The one kind that is asked for under another number than it has later. */
const FROM_POINT = 13

const NAMES: Record<number, string> = {
  [TestType.point]: '考点练习',
  [TestType.intelligent]: '智能出题',
  [TestType.wrongQuestions]: '错题练习',
  [TestType.sequence]: '顺序练习',
  [TestType.questionType]: '题型专练',
}

/** A hundred more than a kind is its premium set, two hundred more its form in a lesson. */
const isPremium = (testType: number) => Math.floor(testType / 100) === 1

interface Exercise {
  testType: number
  loreId?: number
  questionType?: number
}

/** Keeps questions of one bank as a paper of the user's, and answers its id. */
export function makeExercise(questions: Question[], exercise: Exercise, { user, db }: Call): number {
  const [first = refuse('NO_QUESTIONS', '没有符合条件的试题')] = questions
  const isOwn = isOwnQuestion(first)
  const topic = isOwn ? undefined : (pointById(exercise.loreId ?? 0) ?? classById(first.subjectId))?.name
  const name = [topic, NAMES[exercise.testType % 100] ?? '练习'].filter(Boolean).join(' · ')
  const paper = { uid: user.uid, tclassId: first.subjectId, isOwn, name, questionIds: questions.map(({ id }) => id), ...exercise }
  return db.insert(papers).values(paper).returning().get().id
}

function candidates({ tikuType, classId, provinceCode: region }: Fields, { testType, loreId, questionType }: Exercise, call: Call) {
  const type = questionType as QuestionType | undefined
  if (tikuType !== 'person') return questionsOf(classId, { region, pointId: loreId, type, onlyPremium: isPremium(testType) })

  return ownQuestionsOf({ bankId: Number(classId) }, call.user, call.db).filter(question => type === undefined || question.type === type)
}

const shuffled = <Item>(items: Item[]): Item[] => items
  .map(item => ({ item, place: Math.random() }))
  .sort((one, other) => one.place - other.place)
  .map(({ item }) => item)

/** Goes on behind a question, and round. */
function following(questions: Question[], lastId: number) {
  const next = Math.max(0, questions.findIndex(({ id }) => id > lastId))
  return [...questions.slice(next), ...questions.slice(0, next)]
}

answer(Exam.CREATE_EXERCISE_PAPER, (ask, call) => {
  const { from, loId, questionType = '', questionId = 0 } = ask
  const count = Number(ask.questionCount) || FREE_QUESTIONS
  if (count < 1) refuseShape()
  if (count > FREE_QUESTIONS) checkBank(Number(ask.classId), call)

  const exercise = {
    testType: Number(from) === FROM_POINT ? TestType.point : Number(from),
    loreId: Number(loId) || undefined,
    questionType: questionType === '' ? undefined : Number(questionType),
  }
  const questions = candidates(ask, exercise, call)
  const drawn = exercise.testType === TestType.intelligent ? shuffled(questions) : following(questions, Number(questionId))
  return makeExercise(drawn.slice(0, count), exercise, call)
})
