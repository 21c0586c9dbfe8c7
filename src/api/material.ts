/** Types for study materials and exam guides. */
import type { DateTimeObject, PageQuery } from './endpoint'
import type { StoredQuestion } from './question'

/** "tree": a book of chapters; "txt": one rich text; "file": a document at an address; "paper": printed, and sent by post. */
export type MaterialKind = 'tree' | 'txt' | 'file' | 'paper'

/** The `priceType` of a material or a chapter that costs nothing. */
export const FREE = 1

/** The `type` of notes on chapters. */
export const CHAPTER_NOTE = 'Ebook'

/** The `areaType` of packages that a group of friends gets free. */
export const MATERIAL_ACTIVITY = 'materialActivity'

export interface MaterialItem {
  id: number
  materialTitle: string
  /** A `MaterialKind`. */
  materialAttr?: string
  /** Address of the cover. Only our own service sends this field. */
  materialImg?: string
  priceType?: number
  /** In yuan. */
  price?: number
  /** Whether the user has marked the material as studied. */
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
  /** A knowledge point, or 0 for the whole subject. */
  loreId: number
  pageNum: number
  size: number
}

export interface PointProgress {
  total: number
  /** Number of materials that the user has studied. */
  studys: number
}

/** A node in the contents of a book. Only nodes without children are chapters. */
export interface MaterialTreeNode {
  id: number
  treeTitle: string
  priceType?: number
  children?: this[] | null
}

export interface MaterialRecord extends MaterialItem {
  tclassId: number
  /** Address of a file, or HTML of a text. Users who don't own the material get no address, and only the beginning of the text. */
  materialUrl?: string
  /** HTML. */
  materialDesc?: string
  materialTrees?: MaterialTreeNode[] | null
  hasBuy?: boolean
  /** Number of days for which a buyer can use the material. */
  priceLimit?: number
  expireTime?: DateTimeObject
  isFavorite?: boolean
  /** The chapter that the user has read last. */
  lastChapter?: number
}

export interface TreeChapter {
  id: number
  treeTitle: string
  /** "file": `content` is an address. "shiti": the chapter has a question. Any other value: `content` is HTML. */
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
  /** Title of the chapter, as HTML. */
  content: string
}

/** A material that a link names by its code. */
export interface StudyDocument {
  id: number
  materialTitle: string
  materialDesc?: string
  /** A text that begins with the date. */
  addTime?: string
  tclassPath?: string
}

/** The materials that a subject shows first, and the packages that a group of friends can unlock (`areaList`). */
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
  /** A text that begins with the date. */
  addTime: string
}

/** The guides under one heading, such as the registration. */
export interface GuideTag {
  tagName: string
  /** With `urlType` 1, `urlCode` is the code of a guide. With any other value it is an address. */
  tageList?: { tagName: string, urlCode: string, urlType: number }[]
  /** Shown if `tageList` is empty. */
  examGuides?: { guideCode: string, guideName: string }[]
}

export type Vote = 'UP' | 'DOWN'

export interface GuideDetail {
  examGuide?: GuideItem & {
    id: number
    /** HTML. */
    guideContent: string
    tclassPath?: string
    /** The subject whose papers are shown below the guide. 0: the user's subject. */
    tclassId: number
    /** The user's vote. */
    updown?: Vote | ''
  }
  materials?: { title: string, url?: string }[]
}

/** A guide, on brands that publish their guides as articles. */
export interface Article {
  id: number
  displayId: string
  title: string
  pubTime?: DateTimeObject
  /** Both texts are HTML. */
  detail?: { content?: string, guideContent?: string }
  updown?: Vote | ''
}

export interface ArticleGroup {
  title: string
  /** The file name at the end of `link`, without its extension, is the code of the article. */
  contentList?: { title: string, link?: string }[]
}
