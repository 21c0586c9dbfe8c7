/** What a user's practice leaves behind: wrong questions, the records of tests, and the papers that are theirs. */
import type { BankKind, ModeCode } from './attempt'
import type { DateTimeObject, PageQuery } from './endpoint'
import type { ListedQuestion } from './question'

/** A knowledge point with wrong questions on it or below it. The tree has three levels. */
export interface WrongLoreNode {
  loId: number
  loName: string
  errorcount?: number
  childLores?: WrongLoreNode[]
}

/** Names a wrong-question book: that of a subject, or of a bank of the user's own. */
export interface WrongBook extends BankKind {
  classId: number
  provinceCode?: string
}

/** A subject, or a bank of the user's own, that has wrong questions. */
export interface WrongClass {
  id: number
  name: string
}

export interface WrongQuestion extends ListedQuestion {
  /** Of the entry in the book. */
  id: number
  questionId: number
}

export interface WrongRedo extends WrongBook {
  className: string
  /** Without it the service chooses. */
  questionCount?: number
}

/** A subject, or a bank of the user's own, that has records. Its names are paths, joined by "-". */
export interface RecordClass {
  id: number
  pathName: string
  shortPathName?: string
}

export interface TestRecordQuery extends BankKind, PageQuery {
  tclassId: number
  /** 1: estimations are told apart from exams. */
  isGufen?: 1
}

export interface TestRecord {
  id: number
  /** Its paper. */
  pid: number
  paperName: string
  testType: number
  /** "gf": a score estimation. */
  mode: ModeCode | 'gf'
  /** 1: handed in. */
  iscomplete: number
  startTime: DateTimeObject
  tclassId: number
  totalQuestion: number
  rightQuestion?: number
  /** Texts that their writer has yet to score. */
  unscoredCount?: number
  newProvinceCode?: string
  /** The knowledge point of a lesson's exercise. */
  classLoreid?: number
}

export interface MyMaterialQuery {
  page: number
  limit: number
  /** Only those of one `materialAttr`, of one subject, of one type. */
  materialType?: string
  tclassId?: number
  typeId?: number
}

/** A paper or a study material that the user has by itself, not through a bank. */
export interface MyMaterial {
  /** Of the user's right to it. */
  id: number
  materialId: number
  materialTitle: string
  /** "paper", "file", "txt" or "tree". */
  materialAttr: string
  materialUrl?: string
  materialImg?: string
  /** The questions of a paper. */
  itemCount?: number
}
