/** The records of the ways to practise: knowledge points, weekly and daily tests, the study plan. */
import type { Flag } from './endpoint'

/** A knowledge point with the user's figures. The tree has three levels, and a point counts all below it. */
export interface LoreNode {
  loId: number
  loName: string
  /** Questions, and how many of them the user has answered. */
  counts: number
  testcount?: number
  /** In per cent. */
  rightRate?: number
  /** "N": the user can't practise it without a purchase. */
  isFree?: Flag
  /** Where the practice goes on. */
  lastQuestionId?: number
  childLores?: LoreNode[]
}

export interface LoreQuery {
  /** Of the subject. */
  code: string
  provinceCode?: string
  /** 1: the premium set. */
  isJingpin?: number
}

export interface PaperQuery {
  tclassId: number
  /** 2: past papers, 3: mock papers, 22: predicted ones. */
  paperType: number
  provinceCode?: string
  pageNum: number
  size: number
  /** 1: the free papers say so. */
  ztfreeFlag?: 1
}

/** A paper, as lists show it. */
export interface PaperItem {
  id: number
  paperName: string
  /** Its questions. */
  itemCount: number
  /** 1: free. */
  priceType: number
  /** In yuan; above 0 where it is sold by itself. */
  price?: number
}

export interface WeeklyTest {
  id: number
  /** Its subject. */
  classid: number
  /** The test that the user has handed in. */
  testId?: number
}

/** Today's paper, and the test that the user has handed in for it. A subject without daily practice has neither. */
export interface DailyPractice {
  dayPaperId?: number
  dayTestId?: number
}

/** Dates read "2027-06-01". */
export interface ExamPlan {
  examId?: number
  /** When the exam is held, as far as the service knows. */
  sysExamDate?: string
  /** The user has made a plan: their date, questions a day, and accuracy in per cent. */
  planId?: number
  examDate?: string
  qcount?: number
  qrate?: number
  /** The same for today. */
  userAskCount?: number
  userAskRightRate?: number
}
