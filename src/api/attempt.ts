/** Types for an attempt at a paper: its questions, the answers that are handed in, and the user's notes and collections. */
import type { PaperQuestion, QuestionType } from './question'

/** `exam`: a clock runs, and no answers are shown. `answer`: each answer is marked at once. `recite`: the answers are shown. */
export const TestMode = { exam: 1, answer: 2, recite: 3 } as const
export type TestMode = typeof TestMode[keyof typeof TestMode]

/** The modes, as requests and test records name them. */
export const MODE_CODES = { 1: 'zt', 2: 'bt', 3: 'bt2' } as const
export type ModeCode = typeof MODE_CODES[TestMode]

export const modeOf = (code?: string) => Object.values(TestMode).find(mode => MODE_CODES[mode] === code) ?? TestMode.exam

/** The kinds of practice. The premium set of a kind has its number plus 100. */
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

/** Types from 100 to 199 are premium sets. Types from 200 on are exercises in lessons. */
export const isPremiumType = (testType: number) => Math.floor(testType / 100) === 1

/** The kinds of papers that an id can name: a stored paper, an exercise that was put together for the user, or a daily or weekly paper. */
export const PaperSource = { stored: 1, exercise: 2, periodic: 3 } as const
export type PaperSource = typeof PaperSource[keyof typeof PaperSource]

/** Tells the service whether a request is about a bank that the user made ("person"). */
export interface BankKind {
  tikuType?: 'person' | 'system'
}

/** Starts an attempt, or continues the attempt `testId`. */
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

/** Asks for the present answers of an attempt, before or after the hand-in. */
export interface ReviewQuery {
  isTest: 0
  testId: number
}

/** A question on the sheet, without its text. */
export interface QuestionStub {
  stid: number
  /** Only in a review: the id of the question, which can differ from `stid`. */
  questionId?: number
  questionType: QuestionType
  /** The answer that was saved or handed in; see `PaperQuestion`. */
  myAnswer?: string[]
  isMark?: boolean
  /** Id of the entry in the user's collection, if the user collected the question. */
  collectId?: number
  /** Whether the answer is right. Missing as long as the user may not know. */
  result?: boolean
  /** The most points for this question. */
  score?: number
  /** The points that the user gave their own written answer. */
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
  /** Time for the test, in minutes. */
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

/** The result code when an attempt was already handed in, and the app opens it, saves it, or hands in other answers. */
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
  /** Id of the question, paper or material. */
  collectId: number
  title: string
  tclassId: number
}

/** The `type` of notes on questions. */
export const QUESTION_NOTE = 'ShiTi'

/** The most characters of a note. */
export const NOTE_LENGTH = 2000

export interface UserNote {
  id: number
  content: string
  /** Such as "2026-05-01T08:30:00". */
  createTime: string
  /** Id of the question or chapter that the note is about. */
  dataId?: number
  /** Title of the chapter, for a note on a chapter. */
  treeTitle?: string
}

export interface NoteDraft {
  content: string
  dataId: number
  type: string
  /** `id`: the saved note to replace. `tclassId`: the subject of a new note. */
  id?: number
  tclassId?: number
  /** Id of the book, for a note on a chapter. */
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
