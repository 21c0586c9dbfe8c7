/** Types for the things that users keep: collections, notes, and the corrections that they sent in. */
import type { BankKind } from './attempt'
import type { DateTimeObject, PageQuery, PageResult } from './endpoint'
import type { ListedQuestion } from './question'

/** A subject in which the user has kept something. */
export interface KeptClass {
  id: number
  className: string
}

/** The `type` of favourites. */
export const Favourite = { question: 1, course: 2 } as const

export interface FavouriteQuery extends BankKind, PageQuery {
  type: number
  tclassId?: number
}

/** A favourite question from the question search. */
export interface FavouriteQuestion {
  id: number
  questionId: number
  /** HTML. */
  title: string
  createTime: string
}

/** Prices are in yuan. */
export interface FavouriteCourse {
  id: number
  /** "KC": a course. Any other value: a combo. */
  productType: string
  productId: number
  productName: string
  imgUrl?: string
  videoNum?: number
  feeType?: string
  price?: number
  comboData?: { courseNum: number, videoNum: number, price: number, totalPrice: number }
}

export interface Favourites {
  ask?: PageResult<FavouriteQuestion>
  course?: PageResult<FavouriteCourse>
}

export interface CollectionQuery extends BankKind, PageQuery {
  /** One of the values of `Collected`. */
  type: number
  tclassId: number
}

/** A question of a bank, a paper or a material that the user collected. */
export interface CollectItem extends ListedQuestion {
  id: number
  /** Id of the question, paper or material. */
  collectId: number
  collectTitle: string
  tclassId: number
  addTime: DateTimeObject
  /** Only for materials. The price is in yuan. */
  priceType?: number
  price?: number
  materialAttr?: string
}

/** A subject in which the user collected study cards. `pathNameList`: the names from the category down to the subject. */
export interface CardClass {
  id: number
  pathNameList: string[]
}

export interface CollectedMedicine {
  id: number
  medicineId: number
  medicineName: string
  collectTime: DateTimeObject
}

export interface CollectedMemory {
  id: number
  memeryId: number
  memeryName: string
  collectTime: DateTimeObject
}

export interface NoteQuery {
  type: string
  page: number
  limit: number
  tclassId: number
  keyword?: string
}

/** The source of a note: a chapter (`id`) of a material, or a question. */
export interface NoteSource {
  materialId?: number
  materialTitle?: string
  id?: number
  treeTitle?: string
  questionId?: number
  stem?: { content?: string }
  title?: string
}

export interface ListedNote {
  id: number
  content: string
  createTime: DateTimeObject
  /** A `NoteSource` as JSON text. */
  sourceData?: string
}

export interface Correction {
  id: number
  /** HTML. */
  content?: string
  /** Addresses of the pictures, joined by ",". */
  attach?: string
  createTime?: DateTimeObject
  /** "COMPLETED" or "REJECT". Any other value: the correction waits for its review. */
  status?: string
}

/** Proves to the report page, which has no login, who the user is. The ticket is valid until `ts`, in ms since 1970. */
export interface ReportTicket {
  ts: number
  sign: string
}
