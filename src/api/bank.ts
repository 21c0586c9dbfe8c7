/** Types for finding a question bank: the catalogue of exams, regions, followed exams, and the figures of a subject. */
import type { DateTimeObject } from './endpoint'

/** A category of the catalogue, or an exam in it. */
export interface CatalogueNode {
  id: number
  name: string
  shortName?: string
  /** The first letter of an exam's name, "A" to "Z". */
  remark?: string
  isCollege?: number
  /** Whether the catalogue marks an exam as popular. */
  isHot?: boolean
  classPath?: string
  /** Only for subjects: order in the exam, code, path, and the number of questions by region, as JSON text. */
  sort?: number
  tclassCode?: string
  tclassPath?: string
  jsonProvinceXcounts?: string
  /** Set if a search found a subject of this exam: the id of the subject. */
  thirdId?: number
  /** Only in the result of a search: the exams that were found. */
  children?: CatalogueNode[]
}

/** A suggestion while the user types the name of an exam. */
export interface ExamHit {
  /** 2: neither an exam nor a subject. */
  resultType: number
  /** 2: an exam, 3: a subject. */
  level?: number
  /** Name of the exam, or names of the exam and the subject with "-" between them. */
  showName: string
  /** Ids of the category, the exam and the subject. `thirdId` is 0 for an exam. */
  firstId?: number
  secondId?: number
  thirdId?: number
  /** The same as `secondId`. */
  examId?: number
}

export interface AttendedExam {
  /** Id of this record, not of the exam. */
  id: number
  tclassId: number
  tclassName: string
  isTop: number
  /** The subject that the user practised last, and the time, such as "2026-01-05T09:03:00". */
  testClass?: number
  testTime?: string
}

/** The buyer's region, school and major, on brands that sell banks by region or by school. */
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
  /** Id of the subject, or of the exam if all its subjects were bought. */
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

/** Numbers of questions and papers in a bank, and of the things that the user has done there. */
export interface SubjectCounts {
  /** Name of the subject. Missing for a personal bank. */
  className?: string
  /** Numbers of questions, past papers, mock papers and knowledge points, in this order. */
  xcounts?: number
  zcounts?: number
  mcounts?: number
  lcounts?: number
  /** Numbers of wrong questions, collected questions, tests and notes, in this order. */
  errorCounts?: number
  collectCounts?: number
  testCounts?: number
  bjcounts?: number
  /** Numbers of daily and weekly tests that were handed in. */
  signCount?: number
  weekCount?: number
  /** Number of knowledge points that were practised. */
  loreCount?: number
  /** Numbers of questions that were answered in mixed papers, in sequence practice, and by question type. */
  aiCount?: number
  sequenceCount?: number
  typeCount?: number
}

/** An exam, with its category, that a search for exams and papers has found. */
export interface ExamTag {
  id: number
  className: string
  parentId: number
  parentName: string
}

/** A category, exam or subject, with its place in the tree of exams. */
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
  /** Only for an exam, on brands that have tags. */
  tagList?: { id: number, name: string }[]
}

export interface RegionItem {
  id: number
  areaCode: string
  shortName: string
  name: string
}

export interface OfferedRegions {
  /** Name of the exam or subject in the request. */
  name: string
  otherData?: {
    districts: { areaName?: string, provinces: RegionItem[] }[]
    /** The phone's region, which the service finds by the IP address. */
    ipDistrict?: RegionItem
  }
}
