/** The records of study materials and exam guides. */
import type { DateTimeObject, PageQuery } from './endpoint'
import type { StoredQuestion } from './question'

/** "tree": a book of chapters; "txt": one rich text; "file": a document at an address; "paper": printed, and sent by post. */
export type MaterialKind = 'tree' | 'txt' | 'file' | 'paper'

/** The `priceType` of a material or a chapter that costs nothing. */
export const FREE = 1

/** The kind of the notes on chapters. */
export const CHAPTER_NOTE = 'Ebook'

/** The `areaType` of the packages that a group of friends gets for nothing. */
export const MATERIAL_ACTIVITY = 'materialActivity'

export interface MaterialItem {
  id: number
  materialTitle: string
  /** A `MaterialKind`. */
  materialAttr?: string
  /** Its cover, a field of our own. */
  materialImg?: string
  priceType?: number
  /** In yuan. */
  price?: number
  /** The user has marked it as studied. */
  isStudy?: boolean
  isTop?: boolean
  viewCount?: number
  shareCount?: number
}

export interface MaterialQuery {
  tclasspaths: string
  pageNum: number
  size: number
  priceType?: number
  materialAttr?: MaterialKind
  typeName?: string
  typeId?: number | string
}

export interface MaterialType {
  id: number
  typeName: string
}

export interface PointMaterialQuery {
  areaCode: string
  tclassId: number
  /** 0: the whole subject. */
  loreId: number
  pageNum: number
  size: number
}

export interface PointProgress {
  total: number
  /** How many of them the user has studied. */
  studys: number
}

/** Only leaves are chapters. */
export interface MaterialTreeNode {
  id: number
  treeTitle: string
  priceType?: number
  children?: this[] | null
}

export interface MaterialRecord extends MaterialItem {
  tclassId: number
  /** The address of a file, or the HTML of a text; who does not own it gets no address, and the beginning of the text. */
  materialUrl?: string
  /** HTML. */
  materialDesc?: string
  materialTrees?: MaterialTreeNode[] | null
  hasBuy?: boolean
  /** For how many days a purchase opens it. */
  priceLimit?: number
  expireTime?: DateTimeObject
  isFavorite?: boolean
  /** The chapter that the user has read last. */
  lastChapter?: number
}

export interface TreeChapter {
  id: number
  treeTitle: string
  /** "file": `content` is an address; "shiti": it has a question; otherwise `content` is HTML. */
  contentType: string
  content?: string
  question?: StoredQuestion & { id?: number, answerOld?: string[] }
}

export interface BookmarkPlace {
  ebookId: number
  chapterId: number
}

export interface UserBookmark {
  chapterId: number
  /** The title of the chapter, as HTML. */
  content: string
}

/** A material as a link names it, by its code. */
export interface StudyDocument {
  id: number
  materialTitle: string
  materialDesc?: string
  /** Begins with the date. */
  addTime?: string
  tclassPath?: string
}

/** The materials that a subject puts first, and the packages that friends help to open. */
export interface MaterialCorner {
  areaList?: { id: number, areaName: string, viewNum?: number, downs?: number }[]
  materialList?: MaterialItem[]
}

export interface GuideType {
  id: number
  name: string
  typeName?: string
}

export interface GuideQuery extends PageQuery {
  examId: number
  /** Empty: all types. */
  guideTypeId: number | string
  provinceCode: string
}

export interface GuideItem {
  guideCode: string
  guideTitle: string
  typeId: number
  /** Begins with the date. */
  addTime: string
}

/** Guides under one heading, such as the registration. */
export interface GuideTag {
  tagName: string
  /** With `urlType` 1 the code is a guide's, else it is a link. */
  tageList?: { tagName: string, urlCode: string, urlType: number }[]
  /** Shown where `tageList` is empty. */
  examGuides?: { guideCode: string, guideName: string }[]
}

export type Vote = 'UP' | 'DOWN'

export interface GuideDetail {
  examGuide?: GuideItem & {
    id: number
    /** HTML. */
    guideContent: string
    tclassPath?: string
    /** Whose papers stand below it; 0: the user's subject. */
    tclassId: number
    /** The user's vote. */
    updown?: Vote | ''
  }
  materials?: { title: string, url?: string }[]
}

/** A guide of a brand that keeps them among its articles. */
export interface Article {
  id: number
  displayId: string
  title: string
  pubTime?: DateTimeObject
  /** Both are HTML. */
  detail?: { content?: string, guideContent?: string }
  updown?: Vote | ''
}

export interface ArticleGroup {
  title: string
  /** The name of the file that a link ends in is the code of its article. */
  contentList?: { title: string, link?: string }[]
}
