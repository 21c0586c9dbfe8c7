/** Exercises: papers that the service makes for one user. */
import { Exam } from '@/api'
import { isPremiumType, TestType } from '@/api/attempt'
import type { Fields } from '@/api/endpoint'
import { Category } from '@/api/practice'
import { QuestionType } from '@/api/question'
import type { BankQuery } from '@/api/sequence'
import { classById } from '../../content/catalogue'
import { pointById, questionsOf } from '../../content/pool'
import type { Question } from '../../content/types'
import type { Call } from '../../http/answer'
import { answer, refuse, refuseShape } from '../../http/answer'
import { settings } from '../../settings'
import { checkBank, ownsBank } from '../bank/permission'
import { latestAnswers } from './log'
import { isOwnQuestion, ownQuestionsOf } from './questions'
import { papers } from './tables'
import { wrongIdsOf } from './wrongBook'

/** The number of questions in one exercise that need no purchase. */
export const FREE_QUESTIONS = 5

/** Higher numbers of free questions, by the id of the app. */
const MORE_FREE: Record<number, number | undefined> = { 166736: 30 }

/** The number by which the app requests practice at a knowledge point. In all other places, it uses `TestType.point`. */
const FROM_POINT = 13

const NAMES: Record<number, string> = {
  [TestType.point]: '考点练习',
  [TestType.lesson]: '课后练习',
  [TestType.intelligent]: '智能出题',
  [TestType.wrongQuestions]: '错题练习',
  [TestType.sequence]: '顺序练习',
  [TestType.questionType]: '题型专练',
}

export interface Exercise {
  testType: number
  loreId?: number
  questionType?: number
}

/** Stores questions of one bank as a paper of the user, and returns its id. */
export function makeExercise(questions: Question[], exercise: Exercise, { user, db }: Call): number {
  const [first = refuse('NO_QUESTIONS', '没有符合条件的试题')] = questions
  const isOwn = isOwnQuestion(first)
  const topic = isOwn ? undefined : (pointById(exercise.loreId ?? 0) ?? classById(first.subjectId))?.name
  const name = [topic, NAMES[exercise.testType] ?? NAMES[exercise.testType % 100] ?? '练习'].filter(Boolean).join(' · ')
  const paper = { uid: user.uid, tclassId: first.subjectId, isOwn, name, questionIds: questions.map(({ id }) => id), ...exercise }
  return db.insert(papers).values(paper).returning().get().id
}

/** All questions of a bank that fit an exercise, in their order. */
export function questionsFor({ tclassId, tikuType, provinceCode: region }: BankQuery, exercise: Exercise, { user, db }: Call) {
  const type = exercise.questionType as QuestionType | undefined
  if (tikuType !== 'person') return questionsOf(tclassId, { region, pointId: exercise.loreId, type, onlyPremium: isPremiumType(exercise.testType) })

  return ownQuestionsOf({ bankId: Number(tclassId) }, user, db).filter(question => type === undefined || question.type === type)
}

/** The app asks for open questions of an own bank unless the user has chosen otherwise. So when all are done, the user gets all again. */
function inCategory(questions: Question[], { classId, tikuType, testType: category }: Fields, { testType }: Exercise, { user, db }: Call) {
  const tclassId = Number(classId)
  const done = () => new Set(latestAnswers({ uid: user.uid, tclassId, testTypes: [testType] }, db).map(({ questionId }) => questionId))
  const having = (ids: Set<number>, has = true) => questions.filter(({ id }) => ids.has(id) === has)
  switch (Number(category)) {
    case Category.open: {
      const open = having(done(), false)
      return open.length || tikuType !== 'person' ? open : questions
    }
    case Category.done: return having(done())
    case Category.wrong: return having(wrongIdsOf(tclassId, user, db))
    default: return questions
  }
}

const shuffled = <Item>(items: Item[]): Item[] => items
  .map(item => ({ item, place: Math.random() }))
  .sort((one, other) => one.place - other.place)
  .map(({ item }) => item)

/** The questions after `lastId`, then those from the beginning. */
function following(questions: Question[], lastId: number) {
  const next = Math.max(0, questions.findIndex(({ id }) => id > lastId))
  return [...questions.slice(next), ...questions.slice(0, next)]
}

type Teaches = (pointId: number, call: Call) => boolean

const teachers: Teaches[] = []

/** The area of courses registers here a function that says whether the user may watch a lesson on a knowledge point. */
export const openExercises = (teaches: Teaches) => teachers.push(teaches)

/**
 * The questions that a user without the bank may practise: those on a lesson that the user
 * may watch, those on free points, and the first ones of each type.
 */
function openOnes(questions: Question[], { tclassId, provinceCode: region }: BankQuery, { testType, loreId }: Exercise, most: number, call: Call) {
  if (testType === TestType.lesson && loreId && teachers.some(teaches => teaches(loreId, call))) return questions

  const samples = [false, true].flatMap(onlyPremium => Object.values(QuestionType).flatMap(type =>
    questionsOf(tclassId, { region, type, onlyPremium }).slice(0, most)))
  return questions.filter(question => samples.includes(question) || pointById(question.pointId)?.isFree)
}

answer(Exam.CREATE_EXERCISE_PAPER, (ask, call) => {
  const { from, loId, questionType = '', questionId = 0 } = ask
  const classId = Number(ask.classId)
  const mostFree = MORE_FREE[settings.appId] ?? FREE_QUESTIONS
  const count = Number(ask.questionCount) || FREE_QUESTIONS
  if (count < 1 || Number(from) === TestType.wrongQuestions) refuseShape() // papers of wrong questions have their own endpoint

  const isOpen = ask.tikuType === 'person' || ownsBank(classId, call.user, call.db)
  if (count > mostFree && !isOpen) checkBank(classId, call)

  const exercise = {
    testType: Number(from) === FROM_POINT ? TestType.point : Number(from),
    loreId: Number(loId) || undefined,
    questionType: questionType === '' ? undefined : Number(questionType),
  }
  const bank = { tclassId: ask.classId, tikuType: ask.tikuType, provinceCode: ask.provinceCode }
  const questions = inCategory(questionsFor(bank, exercise, call), ask, exercise, call)
  const open = isOpen ? questions : openOnes(questions, bank, exercise, mostFree, call)
  if (questions.length && !open.length) checkBank(classId, call)
  const drawn = exercise.testType === TestType.intelligent ? shuffled(open) : following(open, Number(questionId))
  return makeExercise(drawn.slice(0, count), exercise, call)
})
