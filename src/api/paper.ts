/** Types for papers before a test, and for the report after it. */
import type { BankKind, ModeCode } from './attempt'
import { TestType } from './attempt'
import type { DateTimeObject } from './endpoint'
import type { PaperItem } from './practice'
import type { StoredQuestion } from './question'

export const PaperType = { past: 2, mock: 3, predicted: 22 } as const
export type PaperType = typeof PaperType[keyof typeof PaperType]

interface PaperKind {
  /** The code of this way to practise, which menus, tiles and rights use. */
  mode: string
  testType: number
  /** Names of the rights to sit such a paper (`right`) and to see its analysis (`analysisRight`). */
  right: string
  analysisRight: string
}

/** Data about each kind of papers, for app and service. For a new kind, the compiler reports what is missing. */
export const PAPER_KINDS = {
  [PaperType.past]: { mode: 'lnzt', testType: TestType.past, right: 'realTest', analysisRight: 'realAnalysis' },
  [PaperType.mock]: { mode: 'mnsj', testType: TestType.mock, right: 'imitateTest', analysisRight: 'imitateAnalysis' },
  [PaperType.predicted]: { mode: 'ytsj', testType: TestType.predicted, right: 'preYaTiTest', analysisRight: 'preYaTiAnalysis' },
} as const satisfies Record<PaperType, PaperKind>

export type PaperMode = typeof PAPER_KINDS[PaperType]['mode']

/** The past papers of one year. `paperYear` is 0 for papers without a year. */
export interface PaperYearGroup {
  id: number
  paperYear: number
  realList?: PaperItem[]
}

export interface PaperRecord {
  id: number
  paperName: string
  /** Id of the paper's subject, and the path of the subject, such as "-10-101-1011-". */
  classid: number
  classPath: string
  paperType: number
  /** In yuan. Above 0 if the paper is sold by itself. */
  price: number
  /** Number of days for which a buyer can use the paper; a year by default. */
  priceLimit?: number
  /** Stars, from 0 to 5. */
  pLevel: number
  totalPoint: number
  /** In minutes. */
  testTime: number
  itemCount: number
  /** HTML. */
  paperDes: string
  /** The titles of its sections. */
  bigItemTitle: string[]
  /** Id of the entry in the user's collection, if the user collected the paper. */
  collectId?: number
}

/** The user's right to a paper: the date on which it ends or, without a right, the id of the package to buy. */
export interface PaperPermission {
  expTime?: DateTimeObject
  otherInfo?: { areaId?: number }
}

/** The place of the answers in a downloaded paper. "zt": at the end; "bt": below each question. */
export type DownloadKind = 'zt' | 'bt'

/** The next step for a user with a paper in the list for score estimation. */
export const EstimationStatus = { practise: 1, estimate: 2, estimated: 3, toBook: 4, booked: 5 } as const

export interface EstimationPaper {
  id: number
  paperName: string
  classid: number
  showStatus: number
  /** 1: the paper has changed since the user sat it. */
  isUpdate?: number
  /** Id of the test that the user handed in. */
  testId?: number
}

/** The points that users give their own written answers. */
export interface Estimation {
  testId: number
  itemList: { btid: number, stid: number, myScore: string | number }[]
}

/** `open`: without an answer. `written`: a written answer, which the user scores. Any other number also means wrong. */
export const ItemState = { wrong: 0, right: 1, open: 2, written: 3 } as const

export interface ReportItem {
  state: number
  isMark?: boolean
  /** Number of the question in the paper, from 1. */
  paperSort: number
}

export interface TestReport {
  paperId: number
  paperName: string
  tClassId: number
  testType: number
  mode?: ModeCode
  loreId?: number
  newProvinceCode?: string
  totalCount: number
  notDoneCount: number
  /** Only the questions that the service marks. */
  objective?: { rightCount?: number, errorCount?: number, notDoneCount?: number, totalCount?: number }
  myScore: number
  /** In seconds. */
  myTestTime: number
  typeList: { typeName: string, itemList: ReportItem[] }[]
  loreList: { name: string, itemList?: ReportItem[] }[]
}

export interface QuestionLookup extends BankKind {
  questionId: number
  /** Id of the entry in the wrong-question book; empty for any other question. */
  myAskRecId: string
  tclassId: number | ''
  isError: 1
}

export interface QuestionDetail extends StoredQuestion {
  id: number
  collectId?: number
}
