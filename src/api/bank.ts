/** The records of the way to a bank: catalogue, regions, followed exams, and the figures of a subject. */
import type { DateTimeObject } from './endpoint'

/** A category of the catalogue, or an exam in it. */
export interface CatalogueNode {
  id: number
  name: string
  shortName?: string
  /** An exam's initial, "A" to "Z". */
  remark?: string
  isCollege?: number
  /** Of an exam: the catalogue points it out. */
  isHot?: boolean
  classPath?: string
  /** Of a subject: its place in the exam, its code and path, and as JSON its questions by region. */
  sort?: number
  tclassCode?: string
  tclassPath?: string
  jsonProvinceXcounts?: string
  /** The node stands for this subject of the exam. */
  thirdId?: number
  /** Only in the result of a search: the exams that were found. */
  children?: CatalogueNode[]
}

/** What is offered while the user types the name of an exam. */
export interface ExamHit {
  /** 2: neither an exam nor a subject. */
  resultType: number
  /** 2: an exam, 3: a subject. */
  level?: number
  /** The exam's name, and behind a "-" the subject's. */
  showName: string
  /** Category, exam and subject; the last is 0 for an exam. */
  firstId?: number
  secondId?: number
  thirdId?: number
  /** The exam once more. */
  examId?: number
}

export interface AttendedExam {
  /** Of the record, not of the exam. */
  id: number
  tclassId: number
  tclassName: string
  isTop: number
  /** The subject that was practised last, and when: "2026-01-05T09:03:00". */
  testClass?: number
  testTime?: string
}

/** Where and for what something was bought, on brands whose banks go by region or by school. */
export interface OrderPlace {
  provinceId?: number
  provinceCode?: string
  provinceName?: string
  schoolId?: number
  majorId?: number
  majorName?: string
}

export interface BoughtBank {
  id: number
  /** The subject, or its whole exam. */
  tclassId: number
  tclassName: string
  tclassPath?: string
  classPath?: string
  isExpire: number
  endTime: DateTimeObject
  orderExt?: OrderPlace
}

export interface CountsQuery {
  tclassId: number
  /** The whole country is "quanguo" here; empty for a personal bank. */
  provinceCode: string
  tikuType: 'system' | 'person'
}

/** What a bank holds, and what the user has done in it. */
export interface SubjectCounts {
  /** Of a subject; a personal bank has none here. */
  className?: string
  /** Questions, past papers, mock papers and knowledge points. */
  xcounts?: number
  zcounts?: number
  mcounts?: number
  lcounts?: number
  /** Wrong questions, collected questions, tests and notes. */
  errorCounts?: number
  collectCounts?: number
  testCounts?: number
  bjcounts?: number
  /** Daily and weekly tests that were handed in. */
  signCount?: number
  weekCount?: number
  /** Knowledge points that were practised. */
  loreCount?: number
  /** Questions answered in mixed papers, in order, and by type. */
  aiCount?: number
  sequenceCount?: number
  typeCount?: number
}

/** An exam that the search of exams and papers has found, with its category. */
export interface ExamTag {
  id: number
  className: string
  parentId: number
  parentName: string
}

/** A place in the tree of exams. */
export interface ClassNode {
  id: number
  parentId: number
  /** 1: category, 2: exam, 3: subject. */
  tclassLv: number
  tclassCode?: string
  /** The ids from the category down, such as "-10-101-1011-". */
  tclassPath: string
}

/** A step on the way down to a subject: category, exam, subject. */
export interface PathNode {
  id: number
  name: string
  shortName?: string
  /** Of an exam, on brands that have tags. */
  tagList?: { id: number, name: string }[]
}

export interface RegionItem {
  id: number
  areaCode: string
  shortName: string
  name: string
}

export interface OfferedRegions {
  /** Name of the exam or subject that was asked about. */
  name: string
  otherData?: {
    districts: { areaName?: string, provinces: RegionItem[] }[]
    /** Where the service places the phone by its address. */
    ipDistrict?: RegionItem
  }
}
