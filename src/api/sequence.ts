/** Types for practice without a paper, question by question, and for the user's figures about it. */
import type { BankKind } from './attempt'
import type { SequenceQuestion } from './question'

/** The result of an answer. `written`: the user has not judged their written answer yet. */
export const AnswerState = { right: 0, wrong: 1, written: 2 } as const
export type AnswerState = typeof AnswerState[keyof typeof AnswerState]

/** Names the bank of a subject in a region, or one of the user's own banks. */
export interface BankQuery extends BankKind {
  tclassId: number
  provinceCode?: string
}

/** Names the questions of a bank that the user practises. Fields that don't apply are left out. */
export interface SetQuery extends BankQuery {
  loreId?: number
  questionType?: number
  paperType?: 2
  /** 1: only questions that the user answered wrong. */
  isError?: 1
  /** 1: only the premium set. */
  isJingpin?: 1
}

export interface SequenceBody extends SequenceQuestion {
  stid: number
  /** Missing if the user has not answered the question. */
  isError?: AnswerState
  collectId?: number
}

/** The question at which the user stopped practising a set. */
export interface SetPlace extends SetQuery {
  stid: number
}

export interface SetAnswer extends SetPlace {
  /** The same form as in `AnswerEntry`. */
  groupList: string[][]
  /** Whether the user thinks that their written answer is right. */
  submitError?: typeof AnswerState.right | typeof AnswerState.wrong
}

export type Progress = {
  /** Number of answered questions, and how many of the answers were wrong. */
  count?: number
  errorCount?: number
  /** Id of the last question. The user continues with the next one. */
  questionId?: number
}

/** Figures about sequence practice. */
export interface SequenceStatis {
  testData?: Progress
  total?: number
}

/** Figures about practice by question type. The keys of all three records are types. */
export interface TypeStatis {
  testData?: Record<number, Progress>
  /** Number of questions. */
  typeData?: Record<number, number>
  /** Names of the types, if the request has `paperType` 2. */
  attrMap?: Record<number, string>
}

export interface StudyFigures {
  /** Number of answered questions. */
  qcount?: number
  /** Right answers in per cent. */
  rightRate?: number
  studyDays?: number
}

export interface SubjectStudy extends StudyFigures {
  /** Number of questions in the bank. */
  xcounts?: number
  /** The same figures by region code, if the service counts each region. */
  provinceStudy?: Record<string, StudyFigures>
}

/** Names the practice records that the user wants to delete. */
export interface Clearing extends BankQuery {
  testType?: number
  questionType?: number
  /** Id of a knowledge point, which includes all points below it. Without it, all points. */
  loid?: number
  isJingpin?: number
}
