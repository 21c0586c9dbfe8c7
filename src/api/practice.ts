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
  /** "Y": it is there to be tried, so the tree opens down to it. */
  selfFree?: Flag
  /** The lesson that teaches it. */
  courseId?: number
  chapterId?: number
  /** 1: there are study materials on it. */
  materialFlag?: number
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
  /** 1: the points name their lessons and materials. */
  courseOrMaterial?: 1
}

/** After how many right answers a question leaves the wrong-question book; 0: never. */
export const REMOVAL_RULES = [0, 1, 3]

/** Which questions an exercise is drawn from; its request names this `testType`. */
export const Category = { all: -1, open: 1, done: 2, wrong: 3 } as const

export interface PaperQuery {
  tclassId: number
  /** 2: past papers, 3: mock papers, 22: predicted ones. */
  paperType?: number
  provinceCode?: string
  pageNum: number
  size: number
  /** 1: the free papers say so. */
  ztfreeFlag?: 1
  /** 1: those of the computer exam room. */
  isRenji?: 1
}

/** A paper, as lists show it. */
export interface PaperItem {
  id: number
  paperName: string
  /** 0 where it is of no year. */
  paperYear?: number
  /** Its questions. */
  itemCount: number
  /** 1: free. */
  priceType: number
  /** In yuan; above 0 where it is sold by itself. */
  price?: number
  /** In the exam room: how many people have sat it, its stars from 0 to 5, its full marks, and 1 if the user has it. */
  testCount?: number
  plevel?: number
  totalPoint?: number
  isBuy?: number
}

export interface PaperHit extends Pick<PaperItem, 'id' | 'paperName'> {
  /** Category, exam and subject. */
  classPathNameList: string[]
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

export interface MonthQuery {
  year: number
  /** From 1 to 12. */
  month: number
  classId: number
  provinceCode?: string
}

/** A day of the practice calendar. */
export interface SignDay {
  /** Of its month. */
  day: number
  paperId?: number
  paperName?: string
  /** Its paper can be practised. */
  isDay?: boolean
  /** The test that the user has handed in for it. */
  testId?: number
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
  /** When the user studies, such as "20:30"; and 1 if they are to be reminded. */
  studyTime?: string
  studyTimeSubscribe?: number
}

export interface PlanDraft extends Required<Pick<ExamPlan, 'examId' | 'examDate' | 'studyTime' | 'qcount' | 'qrate'>> {
  subjectId: number
  isSubscribe: number
  appid: 'app'
}

export interface PermissionQuestion {
  tclassId: number | string
  /** Which kind of practice or analysis, such as "imitateTest". */
  authType: string
  ignoreFree?: 1
  mode?: 'zt' | 'bt2'
  authId?: number | string
}

export interface PracticeMode {
  code: string
  free: boolean
  limit: boolean
}
