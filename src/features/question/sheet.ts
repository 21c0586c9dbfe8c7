import { shallowReactive } from 'vue'
import type { AnswerEntry, PaperSheet, QuestionBody, QuestionStub, UserNote } from '@/api/attempt'
import type { QuestionType } from '@/api/question'
import { BLANK_END, hasBlanks, isRightAnswer, isWritten, takesSeveral } from '@/api/question'
import type { QuestionView } from './questionView'
import { byGroup, paperQuestion } from './questionView'

export interface Section {
  id: number
  title: string
}

/** A question that the user works on. Screen, tools and card share the record. Its fields are replaced, never changed inside. */
export interface SheetQuestion {
  /** Id in the paper, by which the service returns the body and accepts the answer. */
  id: number
  /** Id of the question itself, for notes, collections and reports. */
  questionId: number
  /** Index among the questions of the page. */
  index: number
  /** Missing until the body has been loaded, if the list does not contain the type. */
  type?: QuestionType
  /** The same record for all questions of a section. */
  section?: Section
  /** Whether the question belongs to a bank of the user's own. */
  isOwn: boolean
  /** Missing until the body has been loaded. */
  view?: QuestionView
  /** The chosen letters of each option group, or the text of each field. */
  answer: string[]
  /** Whether an option is chosen or a text is typed, even if the answer is not confirmed. */
  hasAnswer: boolean
  /** Whether the service has an answer to this question. */
  isSaved: boolean
  /** Whether the answer can no longer be changed. */
  isLocked: boolean
  /** Whether the answer is right. Missing until it has been judged, and if the right answer is not known. */
  result?: boolean
  isMark: boolean
  /** Id of the record in the user's collection; 0 if the question is not collected. */
  collectId: number
  /** The points for a right answer. */
  score?: number
  /** Missing until the notes have been loaded. */
  notes?: UserNote[]
}

export const sheetQuestion = (known: Pick<SheetQuestion, 'id' | 'index'> & Partial<SheetQuestion>) => shallowReactive<SheetQuestion>({
  questionId: known.id, isOwn: false, answer: [], hasAnswer: false, isSaved: false, isLocked: false, isMark: false, collectId: 0, ...known,
})

interface SheetOptions {
  isOwn?: boolean
  /** Chooses the questions that the page shows. `index` counts only these. */
  keeps?: (stub: QuestionStub) => boolean
}

/** The questions of a paper in their order. */
export function questionsOf({ bigItemList }: PaperSheet, { isOwn = false, keeps = () => true }: SheetOptions = {}): SheetQuestion[] {
  const placed = bigItemList.flatMap(({ btid, title, smallItemList }) => {
    const section = { id: btid, title }
    return smallItemList.filter(keeps).map(stub => ({ section, stub }))
  })
  return placed.map(({ section, stub }, index) => {
    const saved = stub.myAnswer ?? []
    return sheetQuestion({
      id: stub.stid,
      questionId: stub.questionId ?? stub.stid,
      index,
      type: stub.questionType,
      section,
      isOwn,
      answer: hasBlanks(stub.questionType) ? saved.flatMap(text => text.split(BLANK_END)) : saved,
      hasAnswer: saved.some(Boolean),
      isSaved: saved.some(Boolean),
      result: stub.result,
      isMark: !!stub.isMark,
      collectId: stub.collectId ?? 0,
      score: stub.score,
    })
  })
}

/** Adds the body of a question. Answers and marks that the user has set in the meantime stay. */
export function fillQuestion(question: SheetQuestion, body: QuestionBody) {
  question.view = paperQuestion(body)
  question.answer = byGroup(question.answer, question.view.groups)
  question.score ??= body.score
}

/** Whether users have to judge their answer themselves. In own banks, a written answer is right if it equals the reference answer. */
export const isSelfAssessed = ({ type, isOwn }: SheetQuestion) => isWritten(type) && !isOwn

/** Whether one tap is the whole answer. */
export const takesOneTap = ({ type, view }: SheetQuestion) =>
  !isWritten(type) && !takesSeveral(type) && view?.groups.length === 1

/** Number of separate fields for the answer. Only questions of the user's own banks have a field for each blank. */
export const blanksOf = ({ isOwn, view }: SheetQuestion) => isOwn ? view?.blanks ?? 0 : 0

/** Stores the answer that the user has chosen or typed. */
export function setAnswer(question: SheetQuestion, answer: string[]) {
  if (question.isLocked) return

  question.answer = answer
  question.hasAnswer = !isWritten(question.type) || answer.some(text => text.trim())
}

export function clearAnswer(question: SheetQuestion) {
  if (!question.isLocked) Object.assign(question, { answer: [], hasAnswer: false })
}

/** Whether a text is still missing, so the answer cannot be confirmed. With separate fields, some may stay empty. */
export const lacksText = (question: SheetQuestion) => isWritten(question.type) && !blanksOf(question) && !question.answer[0]?.trim()

/** Compares the answer with the right one, and locks it. */
export function judge(question: SheetQuestion) {
  const right = question.view?.answers ?? []
  question.result = right.some(Boolean) ? !isSelfAssessed(question) && isRightAnswer(question.answer, right) : undefined
  question.isLocked = true
}

/** The answer in the form for the service. Each option group has its own letters, even if the body was never loaded. */
export function groupListOf({ type, answer, hasAnswer }: SheetQuestion): string[][] {
  if (!hasAnswer) return []
  if (isWritten(type)) return answer.length ? [answer] : []
  return answer.map(letters => [...letters])
}

export const answerListOf = (questions: SheetQuestion[]): AnswerEntry[] => questions.map(question => ({
  btid: question.section?.id ?? 0,
  stid: question.id,
  groupList: groupListOf(question),
  ...question.isMark && { isMark: 1 },
}))

/** The index at which an unfinished test continues: after its last answer. */
export const resumePlace = (questions: SheetQuestion[]) =>
  Math.min(questions.findLastIndex(({ hasAnswer }) => hasAnswer) + 1, questions.length - 1)
