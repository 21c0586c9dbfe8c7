/** Practice without a paper, question by question, and the figures that its entries show. */
import type { BankKind } from './attempt'
import type { SequenceQuestion } from './question'

/** What became of an answer; a written one is not judged by the service. */
export const AnswerState = { right: 0, wrong: 1, written: 2 } as const
export type AnswerState = typeof AnswerState[keyof typeof AnswerState]

/** A subject in its region, or a bank of the user's own. */
export interface BankQuery extends BankKind {
  tclassId: number
  provinceCode?: string
}

/** Which of a bank's questions are practised. A field that does not apply is left out. */
export interface SetQuery extends BankQuery {
  loreId?: number
  questionType?: number
  paperType?: 2
  /** The wrong ones. */
  isError?: 1
  /** The premium set. */
  isJingpin?: 1
}

export interface SequenceBody extends SequenceQuestion {
  stid: number
  /** Missing without an answer. */
  isError?: AnswerState
  collectId?: number
}

/** The question at which the user has left a set. */
export interface SetPlace extends SetQuery {
  stid: number
}

export interface SetAnswer extends SetPlace {
  /** As in an `AnswerEntry`. */
  groupList: string[][]
  /** The user's own verdict on a written answer. */
  submitError?: typeof AnswerState.right | typeof AnswerState.wrong
}

export type Progress = {
  /** Questions done, and how many of them wrong. */
  count?: number
  errorCount?: number
  /** The practice goes on behind this one. */
  questionId?: number
}

/** Of sequence practice. */
export interface SequenceStatis {
  testData?: Progress
  total?: number
}

/** Of the practice by question type; all three are by type. */
export interface TypeStatis {
  testData?: Record<number, Progress>
  /** How many questions there are. */
  typeData?: Record<number, number>
  /** The names, for a subject that is asked with `paperType` 2. */
  attrMap?: Record<number, string>
}

export interface StudyFigures {
  /** Questions done. */
  qcount?: number
  /** In per cent. */
  rightRate?: number
  studyDays?: number
}

export interface SubjectStudy extends StudyFigures {
  /** All questions. */
  xcounts?: number
  /** By region code, where they are counted apart. */
  provinceStudy?: Record<string, StudyFigures>
}

/** Which records the user wants to be rid of. */
export interface Clearing extends BankQuery {
  testType?: number
  questionType?: number
  /** A knowledge point with all below it; without one, all points. */
  loid?: number
  isJingpin?: number
}
