/** The records of areas, as the service calls the banks and study packages that it sells. Prices are in yuan. */
import type { SubjectRow } from './common'
import type { ChapterNode, CourseItem } from './course'
import type { DateTimeObject } from './endpoint'

/** What is sold together under one name: banks, courses, materials, searches. */
export interface StudyPackage {
  id: number
  areaName: string
  /** For how many days it opens. */
  expDay?: number
  price?: number
  /** Less than the price, if there is a discount. Coins always pay the price. */
  salePrice?: number
  /** How many searches it brings. */
  soutiCount?: number
  /** The courses that it opens, joined by commas. */
  courseIds?: string
  otherData?: {
    /** The exam's. */
    shortName?: string
    /** Questions in the bank. */
    total?: number
    /** How many products of each kind it holds, by their name. */
    subProdCount?: Record<string, number>
  }
}

export interface TrialPackage {
  id?: number
  areaName: string
  endTime: DateTimeObject
  /** The package that continues the trial, 0 when there is none. */
  buyAreaId?: number
}

/** What an area brings besides questions; each is a flag among its figures. */
export type Extra = 'jpsp' | 'cjsp' | 'stjj' | 'dzjy' | 'zzkjppt' | 'zzjy' | 'zzm1' | 'zzm2' | 'zzm3' | 'zzm4' | 'dzm1' | 'dzm2'

export interface AreaFigures extends NonNullable<StudyPackage['otherData']>, Partial<Record<Extra, number>> {
  examName?: string
  /** Mock papers, past papers and knowledge points. */
  mn?: number
  zt?: number
  kd?: number
  mnQuestionTypeList?: string[]
  ztQuestionTypeList?: string[]
}

export interface BuyArea extends StudyPackage {
  /** "tiku": a bank; "group": a study package. */
  areaType: string
  /** The subject of a bank. */
  tclassId?: number
  /** Its name among the packages of one subject. */
  title?: string
  areaImg?: string
  /** A few words on a discount. */
  saleDesc?: string
  areaContent?: string
  /** What its parts cost one by one. */
  originalPrice?: number
  /** It holds a bank. */
  isTiku?: boolean
  /** How many lessons it holds. */
  videoNum?: number
  /** Names, joined by commas. */
  tags?: string
  /** It holds printed matter, which is sent to an address. */
  paperMaterial?: boolean
  sort?: number
  otherData?: AreaFigures
}

export interface PackageItem {
  type: 'course' | 'material' | 'area' | 'tiku' | 'souti' | 'paper'
  id: number
  name: string
  imgUrl?: string
  price?: number
  /** Of a course. */
  platId?: number
  /** The subject of a bank. */
  className?: string
  /** How many searches. */
  count?: number
}

export interface PackageDetail {
  area: BuyArea & {
    /** HTML. */
    summary?: string
    /** Of one that a group of friends gets for nothing: a line, and a plain text. */
    keyword?: string
    description?: string
    tclassId: number
    tclassPaths?: string
    /** From the category down. */
    classList?: { id: number }[]
    details?: PackageItem[]
  }
  /** The user owns it. */
  permission?: boolean
  /** The subject of its bank. */
  currentClassId?: number
  currentClassName?: string
  currentClassCode?: string
  examId?: number
  examName?: string
  /** From the category down. */
  classList?: { id: number, name: string, shortName?: string }[]
}

export interface PackageCourse extends CourseItem {
  chapterList?: ChapterNode[]
}

/** The packages with one tag that a subject has. */
export interface TaggedPackages {
  tclassName: string
  price: number
  areaIds: number[]
}

export interface AreaDetail {
  area: BuyArea
  /** With `isKs` 1 another area in its place, with 0 one to buy with it. */
  comb?: (BuyArea & { isKs: number })[]
}

/** The bank of a subject for so many days. */
export interface BankPrice {
  id: number
  days: number
  price: number
}

/** A partner's membership, given free with a bank that is bought for `matchDays`. */
export interface JointMembership {
  id: number
  matchDays: number
  brand: string
  name: string
  imgSrc?: string
  faceValue?: number
}

/** The subjects of an exam and, where the question asks for it, the terms on which their banks are sold. */
export interface SubjectList {
  data: SubjectRow[]
  /** By subject; one that is not on sale is missing. */
  tikuAreaPrice?: Record<number, BankPrice[]>
  /** JSON text of a list of days. */
  areaExpiryDays?: string
  uniteProductList?: JointMembership[]
}

/** For each group of users, whether it has a right, by the right's name. */
export type RightsByGroup = Partial<Record<'普通用户' | '限免用户', Record<string, boolean>>>

/** A page of the introduction to the banks. */
export interface IntroPage {
  name: string
  content?: string
  subTitle?: string
  imgUrl?: string
  /** Under which its visits are counted. */
  module?: number
}
