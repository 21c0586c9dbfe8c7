/** An attempt at a paper: its sheet, the bodies of its questions, what is handed in, and what a user keeps about a question. */
import type { PaperQuestion, QuestionType } from './question'

/** Nothing is revealed and a clock runs; each answer is marked at once; the answers stand there to be learnt. */
export const TestMode = { exam: 1, answer: 2, recite: 3 } as const
export type TestMode = typeof TestMode[keyof typeof TestMode]

/** The modes as requests and test records name them. */
export const MODE_CODES = { 1: 'zt', 2: 'bt', 3: 'bt2' } as const
export type ModeCode = typeof MODE_CODES[TestMode]

export const modeOf = (code?: string) => Object.values(TestMode).find(mode => MODE_CODES[mode] === code) ?? TestMode.exam

/** The kinds of practice; 100 more is the premium set of one. */
export const TestType = {
  weekly: 0,
  mock: 1,
  past: 2,
  point: 3,
  intelligent: 4,
  daily: 5,
  wrongQuestions: 6,
  sprint: 8,
  sequence: 10,
  questionType: 11,
  myPaper: 12,
  predicted: 22,
  lesson: 203,
} as const

export const withPremium = (testType: number, isPremium: boolean) => isPremium ? testType + 100 : testType

/** A hundred more than a kind is its premium set, two hundred more its form in a lesson. */
export const isPremiumType = (testType: number) => Math.floor(testType / 100) === 1

/** What kind of paper an id names: a stored one, one that was put together for the user, a daily or weekly one. */
export const PaperSource = { stored: 1, exercise: 2, periodic: 3 } as const
export type PaperSource = typeof PaperSource[keyof typeof PaperSource]

/** Requests about a bank of the user's own say so. */
export interface BankKind {
  tikuType?: 'person' | 'system'
}

/** Opens an attempt, or goes on with the one that `testId` names. */
export interface AttemptQuery extends BankKind {
  isTest: 1
  paperId: number
  type: PaperSource
  mode: ModeCode
  testId?: number
  tclassId?: number
  provinceCode?: string
  newProvinceCode?: string
}

/** Reads an attempt as it was handed in. */
export interface ReviewQuery {
  isTest: 0
  testId: number
}

/** A question on the sheet, without its text. */
export interface QuestionStub {
  stid: number
  /** In a review, where it can differ from the id on the sheet. */
  questionId?: number
  questionType: QuestionType
  /** As saved or handed in; see `PaperQuestion`. */
  myAnswer?: string[]
  isMark?: boolean
  /** Of the user's record that collects the question. */
  collectId?: number
  /** Whether the answer is right, once the user may know. */
  result?: boolean
  /** The full mark. */
  score?: number
  /** The points that the user has given their own text. */
  myScore?: number
}

export interface PaperSection {
  btid: number
  title: string
  smallItemList: QuestionStub[]
}

export interface PaperSheet {
  /** The attempt's id, which all later calls send as `testId`. */
  recid: number
  tclassId: number
  paperName: string
  /** Minutes allowed. */
  testTime?: number
  paperType: number
  bigItemList: PaperSection[]
}

export type QuestionBody = PaperQuestion & Pick<QuestionStub, 'isMark' | 'collectId' | 'score'>

export interface AnswerEntry {
  btid: number
  stid: number
  /** The ticked letters of each option group, or one group of written texts; empty when there is no answer. */
  groupList: string[][]
  isMark?: 1
}

/** The refusal of a write to an attempt that was handed in before, with other answers or in place of a save. */
export const HANDED_IN = 'HANDED_IN'

export interface TestSubmission extends BankKind {
  testId: number
  /** Seconds that the clock ran during this visit. */
  realTime: number
  answerList: AnswerEntry[]
  /** 1: unanswered questions go into the wrong-question book; 0: they don't; empty: the user never chose. */
  errorFlag?: 0 | 1 | ''
}

export interface RevealedAnswer {
  /** The letters of each option group, or a text for each blank. */
  answer: string[]
  analysis: string
  lores: string[]
  dbExt?: string
  videoId?: number
}

export const Collected = { question: 1, paper: 2, material: 5 } as const

export interface NewCollection extends BankKind {
  type: number
  /** The id of what is collected. */
  collectId: number
  title: string
  tclassId: number
}

/** The kind of the notes on questions. */
export const QUESTION_NOTE = 'ShiTi'

/** No note has more characters. */
export const NOTE_LENGTH = 2000

export interface UserNote {
  id: number
  content: string
  /** Such as "2026-05-01T08:30:00". */
  createTime: string
  /** What it is about. */
  dataId?: number
  /** Of a note on a chapter. */
  treeTitle?: string
}

export interface NoteDraft {
  content: string
  dataId: number
  type: string
  /** The note that it replaces; a new one names its subject. */
  id?: number
  tclassId?: number
  /** The book of a chapter. */
  srcDataId?: number
}

export interface LastTestQuestion {
  paperId?: number | string
  lianxiId?: number | string
  lianxiType?: number | string
  questionType?: number | string
  loreId?: number | string
  tclassId: number | string
  provinceCode: string
}
