/** Types for the results of practice: wrong questions, test records, and the papers that the user owns. */
import type { BankKind, ModeCode } from './attempt'
import type { DateTimeObject, PageQuery } from './endpoint'
import type { ListedQuestion } from './question'

/** A knowledge point that has wrong questions itself or in the points below it. The tree has three levels. */
export interface WrongLoreNode {
  loId: number
  loName: string
  errorcount?: number
  childLores?: WrongLoreNode[]
}

/** Names the wrong-question book of a subject, or of one of the user's own banks. */
export interface WrongBook extends BankKind {
  classId: number
  provinceCode?: string
}

/** A subject, or one of the user's own banks, that has wrong questions. */
export interface WrongClass {
  id: number
  name: string
}

export interface WrongQuestion extends ListedQuestion {
  /** Id of the entry in the wrong-question book. */
  id: number
  questionId: number
}

export interface WrongRedo extends WrongBook {
  className: string
  /** Without this number, the service chooses one. */
  questionCount?: number
}

/** A subject, or one of the user's own banks, that has test records. Both names are paths, joined by "-". */
export interface RecordClass {
  id: number
  pathName: string
  shortPathName?: string
}

export interface TestRecordQuery extends BankKind, PageQuery {
  tclassId: number
  /** 1: the reply marks score estimations with the mode "gf". */
  isGufen?: 1
}

export interface TestRecord {
  id: number
  /** Id of the paper. */
  pid: number
  paperName: string
  testType: number
  /** "gf": a score estimation. Other tests have the mode in which they were answered. */
  mode: ModeCode | 'gf'
  /** 1: handed in. */
  iscomplete: number
  startTime: DateTimeObject
  tclassId: number
  totalQuestion: number
  rightQuestion?: number
  /** Number of written answers that the user still has to score. */
  unscoredCount?: number
  newProvinceCode?: string
  /** Id of the knowledge point, for an exercise in a lesson. */
  classLoreid?: number
}

export interface MyMaterialQuery {
  page: number
  limit: number
  /** The `materialAttr` of the materials. */
  materialType?: string
  /** Id of the materials' subject. */
  tclassId?: number
  typeId?: number
}

/** A paper or a study material that the user owns by itself, not as a part of a bank. */
export interface MyMaterial {
  /** Id of the user's right to the material. */
  id: number
  materialId: number
  materialTitle: string
  /** "paper", "file", "txt" or "tree". */
  materialAttr: string
  materialUrl?: string
  materialImg?: string
  /** Number of questions, for a paper. */
  itemCount?: number
}
