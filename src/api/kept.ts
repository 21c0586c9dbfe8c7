/** What a user has kept: collections, notes, and the corrections that they have sent in. */
import type { BankKind } from './attempt'
import type { DateTimeObject, PageQuery, PageResult } from './endpoint'
import type { ListedQuestion } from './question'

/** A subject in which something is kept. */
export interface KeptClass {
  id: number
  className: string
}

/** What the favourites are of. */
export const Favourite = { question: 1, course: 2 } as const

export interface FavouriteQuery extends BankKind, PageQuery {
  type: number
  tclassId?: number
}

/** One that the search has found. */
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
  /** "KC": a course; anything else is a combo. */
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
  /** See `Collected`. */
  type: number
  tclassId: number
}

/** A question of a bank, a paper or a material. */
export interface CollectItem extends ListedQuestion {
  id: number
  /** Of what is collected. */
  collectId: number
  collectTitle: string
  tclassId: number
  addTime: DateTimeObject
  /** Of a material, whose price is in yuan. */
  priceType?: number
  price?: number
  materialAttr?: string
}

/** A subject with collected study cards; its names run from the category down. */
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

/** What a note is about: a chapter (`id`) of a material, or a question. */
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
  /** A `NoteSource` as JSON. */
  sourceData?: string
}

export interface Correction {
  id: number
  /** HTML. */
  content?: string
  /** The addresses of its pictures, joined by ",". */
  attach?: string
  createTime?: DateTimeObject
  /** "COMPLETED", "REJECT", or else it waits for its review. */
  status?: string
}

/** Shows the page for reports, which has no login, who reports on a question. It holds until the moment `ts`. */
export interface ReportTicket {
  ts: number
  sign: string
}
