/** A paper before it is sat, and the report afterwards. */
import type { BankKind, ModeCode } from './attempt'
import { TestType } from './attempt'
import type { DateTimeObject } from './endpoint'
import type { PaperItem } from './practice'
import type { StoredQuestion } from './question'

export const PaperType = { past: 2, mock: 3, predicted: 22 } as const
export type PaperType = typeof PaperType[keyof typeof PaperType]

interface PaperKind {
  /** The way to practise that it is: menus, tiles and privileges go by this code. */
  mode: string
  testType: number
  /** What a user needs to sit such a paper, and to see its analysis. */
  right: string
  analysisRight: string
}

/** What app and service know of a kind of papers. What else a new one needs, the compiler names. */
export const PAPER_KINDS = {
  [PaperType.past]: { mode: 'lnzt', testType: TestType.past, right: 'realTest', analysisRight: 'realAnalysis' },
  [PaperType.mock]: { mode: 'mnsj', testType: TestType.mock, right: 'imitateTest', analysisRight: 'imitateAnalysis' },
  [PaperType.predicted]: { mode: 'ytsj', testType: TestType.predicted, right: 'preYaTiTest', analysisRight: 'preYaTiAnalysis' },
} as const satisfies Record<PaperType, PaperKind>

export type PaperMode = typeof PAPER_KINDS[PaperType]['mode']

/** The past papers of one year; those without a year stand under 0. */
export interface PaperYearGroup {
  id: number
  paperYear: number
  realList?: PaperItem[]
}

export interface PaperRecord {
  id: number
  paperName: string
  /** Its subject, and the path down to that, such as "-10-101-1011-". */
  classid: number
  classPath: string
  paperType: number
  /** In yuan; above 0 where it is sold by itself. */
  price: number
  /** For how many days it then opens; a year where it doesn't say. */
  priceLimit?: number
  /** From 0 to 5 stars. */
  pLevel: number
  totalPoint: number
  /** In minutes. */
  testTime: number
  itemCount: number
  /** HTML. */
  paperDes: string
  /** The titles of its sections. */
  bigItemTitle: string[]
  /** Of the user's record that collects it. */
  collectId?: number
}

/** Until when a user may have a paper; who may not is told the package that opens it. */
export interface PaperPermission {
  expTime?: DateTimeObject
  otherInfo?: { areaId?: number }
}

/** "zt": the answers stand at the end; "bt": each under its question. */
export type DownloadKind = 'zt' | 'bt'

/** What a user can do with a paper of the list for estimation. */
export const EstimationStatus = { practise: 1, estimate: 2, estimated: 3, toBook: 4, booked: 5 } as const

export interface EstimationPaper {
  id: number
  paperName: string
  classid: number
  showStatus: number
  /** 1: it has changed since the user sat it. */
  isUpdate?: number
  /** The attempt that the user has handed in. */
  testId?: number
}

/** The scores that a user gives their own texts. */
export interface Estimation {
  testId: number
  itemList: { btid: number, stid: number, myScore: string | number }[]
}

/** "written": a text, which its writer scores. Any state that is not named here is wrong too. */
export const ItemState = { wrong: 0, right: 1, open: 2, written: 3 } as const

export interface ReportItem {
  state: number
  isMark?: boolean
  /** Its number in the paper, from 1. */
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
  /** Of the questions that the service marks. */
  objective?: { rightCount?: number, errorCount?: number, notDoneCount?: number, totalCount?: number }
  myScore: number
  /** In seconds. */
  myTestTime: number
  typeList: { typeName: string, itemList: ReportItem[] }[]
  loreList: { name: string, itemList?: ReportItem[] }[]
}

export interface QuestionLookup extends BankKind {
  questionId: number
  /** The record of the wrong-question book, where it is one of those. */
  myAskRecId: string
  tclassId: number | ''
  isError: 1
}

export interface QuestionDetail extends StoredQuestion {
  id: number
  collectId?: number
}
