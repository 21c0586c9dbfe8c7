/** The records of study materials and exam guides. */

export interface MaterialItem {
  id: number
  materialTitle: string
  /** "txt": read as rich text, not as a file. */
  materialAttr?: string
  /** 1: free. */
  priceType?: number
  /** In yuan. */
  price?: number
  isTop?: boolean
  viewCount?: number
  shareCount?: number
}

/** The materials that a subject puts first, and the packages that friends help to open. */
export interface MaterialCorner {
  areaList?: { id: number, areaName: string, viewNum?: number, downs?: number }[]
  materialList?: MaterialItem[]
}

export interface GuideType {
  id: number
  name: string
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
