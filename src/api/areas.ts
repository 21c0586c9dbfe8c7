/** Types for "areas", as the service calls the question banks and study packages that it sells. Prices are in yuan. */
import type { SubjectRow } from './common'
import type { ChapterNode, CourseItem } from './course'
import type { DateTimeObject } from './endpoint'

/** Banks, courses, materials and searches that are sold together under one name. */
export interface StudyPackage {
  id: number
  areaName: string
  /** Number of days for which the buyer can use the package. */
  expDay?: number
  price?: number
  /** The price after a discount. Payments with study coins always use `price`. */
  salePrice?: number
  /** Number of searches in the package. */
  soutiCount?: number
  /** Ids of the courses in the package, joined by commas. */
  courseIds?: string
  otherData?: {
    /** Short name of the subject, or "全科" if the package is for all subjects of an exam. */
    shortName?: string
    /** Number of questions in the bank. */
    total?: number
    /** Number of products of each kind, by the name of the kind. */
    subProdCount?: Record<string, number>
  }
}

export interface TrialPackage {
  id?: number
  areaName: string
  endTime: DateTimeObject
  /** Id of the package that continues the trial; 0 when there is none. */
  buyAreaId?: number
}

/** Things that an area offers besides questions. Each is a flag in `AreaFigures`. */
export type Extra = 'jpsp' | 'cjsp' | 'stjj' | 'dzjy' | 'zzkjppt' | 'zzjy' | 'zzm1' | 'zzm2' | 'zzm3' | 'zzm4' | 'dzm1' | 'dzm2'

export interface AreaFigures extends NonNullable<StudyPackage['otherData']>, Partial<Record<Extra, number>> {
  examName?: string
  /** Numbers of mock papers (`mn`), past papers (`zt`) and knowledge points (`kd`). */
  mn?: number
  zt?: number
  kd?: number
  mnQuestionTypeList?: string[]
  ztQuestionTypeList?: string[]
}

export interface BuyArea extends StudyPackage {
  /** "tiku": a bank; "group": a study package. */
  areaType: string
  /** Id of the subject, for a bank. */
  tclassId?: number
  /** A shorter name, for lists that show the packages of one subject. */
  title?: string
  areaImg?: string
  /** Describes the discount in a few words. */
  saleDesc?: string
  areaContent?: string
  /** Price of all parts when they are bought one by one. */
  originalPrice?: number
  /** Whether the package contains a question bank. */
  isTiku?: boolean
  /** Number of lessons. */
  videoNum?: number
  /** Names of the package's tags, joined by commas. */
  tags?: string
  /** Whether the package contains printed matter, which is sent to an address. */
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
  /** Only for courses: the video account; see `SUB_ACCOUNT`. */
  platId?: number
  /** Only for banks: name of the subject. */
  className?: string
  /** Only for searches: their number. */
  count?: number
}

export interface PackageDetail {
  area: BuyArea & {
    /** HTML. */
    summary?: string
    /** Only for packages that a group of friends gets free: a short line (`keyword`) and a plain text (`description`). */
    keyword?: string
    description?: string
    tclassId: number
    tclassPaths?: string
    /** The classes of the package, from the category down to the subject. */
    classList?: { id: number }[]
    details?: PackageItem[]
  }
  /** Whether the user owns the package. */
  permission?: boolean
  /** The subject of the package's bank. */
  currentClassId?: number
  currentClassName?: string
  currentClassCode?: string
  examId?: number
  examName?: string
  /** The same classes as in `area`, with their names. */
  classList?: { id: number, name: string, shortName?: string }[]
}

export interface PackageCourse extends CourseItem {
  chapterList?: ChapterNode[]
}

/** The packages of one subject that have a certain tag. */
export interface TaggedPackages {
  tclassName: string
  price: number
  areaIds: number[]
}

export interface AreaDetail {
  area: BuyArea
  /** Other areas. `isKs` 1: to buy in place of this area; 0: to buy together with it. */
  comb?: (BuyArea & { isKs: number })[]
}

/** Price of a subject's bank for a number of days. */
export interface BankPrice {
  id: number
  days: number
  price: number
}

/** A partner's membership, which buyers of a bank for `matchDays` days get free. */
export interface JointMembership {
  id: number
  matchDays: number
  brand: string
  name: string
  imgSrc?: string
  faceValue?: number
}

/** The subjects of an exam and, if the request asks for them, the prices of their banks. */
export interface SubjectList {
  data: SubjectRow[]
  /** Prices by the subject's id. Subjects whose bank is not on sale are missing. */
  tikuAreaPrice?: Record<number, BankPrice[]>
  /** The periods in days that buyers can choose from, as JSON text of a list. */
  areaExpiryDays?: string
  uniteProductList?: JointMembership[]
}

/** For each group of users: the names of the rights, and whether the group has them. */
export type RightsByGroup = Partial<Record<'普通用户' | '限免用户', Record<string, boolean>>>

/** A page in the introduction to the banks. */
export interface IntroPage {
  name: string
  content?: string
  subTitle?: string
  imgUrl?: string
  /** The number under which visits to this page are recorded. */
  module?: number
}
