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

/** A question that the user works on. Screen, tools and card share the one record; its fields are replaced, never changed inside. */
export interface SheetQuestion {
  /** By which the service has its text and takes its answer. */
  id: number
  /** By which notes, collections and reports know it. */
  questionId: number
  /** Its place among the questions of the page, from 0. */
  index: number
  /** Missing until its body has come, where the list doesn't tell it. */
  type?: QuestionType
  /** The same record for all questions of a section. */
  section?: Section
  /** Of a bank of the user's own. */
  isOwn: boolean
  /** Missing until its body has come. */
  view?: QuestionView
  /** The ticked letters of each option group, or the text of each field. */
  answer: string[]
  /** Something was ticked, or stands in a field: it counts at once. */
  hasAnswer: boolean
  /** The service holds an answer to it, or a mark, which an empty entry takes back. */
  isSaved: boolean
  /** The answer can't be changed any more. */
  isLocked: boolean
  /** Missing until the answer has been judged, and where nobody knows what is right. */
  result?: boolean
  isMark: boolean
  /** Of the record that collects it; 0 without one. */
  collectId: number
  /** The full mark. */
  score?: number
  /** Missing until they have been asked for. */
  notes?: UserNote[]
}

export const sheetQuestion = (known: Pick<SheetQuestion, 'id' | 'index'> & Partial<SheetQuestion>) => shallowReactive<SheetQuestion>({
  questionId: known.id, isOwn: false, answer: [], hasAnswer: false, isSaved: false, isLocked: false, isMark: false, collectId: 0, ...known,
})

interface SheetOptions {
  isOwn?: boolean
  /** Which questions the page shows; they are numbered without gaps. */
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
      isSaved: saved.some(Boolean) || !!stub.isMark,
      result: stub.result,
      isMark: !!stub.isMark,
      collectId: stub.collectId ?? 0,
      score: stub.score,
    })
  })
}

/** A body brings the question's texts. What the user has done to it meanwhile stays. */
export function fillQuestion(question: SheetQuestion, body: QuestionBody) {
  question.view = paperQuestion(body)
  question.answer = byGroup(question.answer, question.view.groups)
  question.score ??= body.score
}

/** Only its writer can say whether a text is right; in a bank of their own, its reference answer counts to the letter. */
export const isSelfAssessed = ({ type, isOwn }: SheetQuestion) => isWritten(type) && !isOwn

/** One tap is the whole answer. */
export const takesOneTap = ({ type, view }: SheetQuestion) =>
  !isWritten(type) && !takesSeveral(type) && view?.groups.length === 1

/** How many fields there are to fill, one by one; 0 where the answer is one text. */
export const blanksOf = ({ isOwn, view }: SheetQuestion) => isOwn ? view?.blanks ?? 0 : 0

/** Takes what the user has ticked or typed. */
export function setAnswer(question: SheetQuestion, answer: string[]) {
  if (question.isLocked) return

  question.answer = answer
  question.hasAnswer = !isWritten(question.type) || answer.some(text => text.trim())
}

export function clearAnswer(question: SheetQuestion) {
  if (!question.isLocked) Object.assign(question, { answer: [], hasAnswer: false })
}

/** A text can't be confirmed while it is blank; single blanks may stay so. */
export const lacksText = (question: SheetQuestion) => isWritten(question.type) && !blanksOf(question) && !question.answer[0]?.trim()

/** Marks the answer against the question's own, and locks it. */
export function judge(question: SheetQuestion) {
  const right = question.view?.answers ?? []
  question.result = right.some(Boolean) ? !isSelfAssessed(question) && isRightAnswer(question.answer, right) : undefined
  question.isLocked = true
}

/** The answer as the service takes it. Each option group keeps its own letters, also when the body never came. */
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

/** For a save that may arrive late: another phone may have gone on by then, so what this one never touched is left out. */
export const touchedAnswersOf = (questions: SheetQuestion[]) =>
  answerListOf(questions.filter(({ hasAnswer, isMark, isSaved }) => hasAnswer || isMark || isSaved))

/** An unfinished attempt goes on behind its last answer. */
export const resumePlace = (questions: SheetQuestion[]) =>
  Math.min(questions.findLastIndex(({ hasAnswer }) => hasAnswer) + 1, questions.length - 1)
