/** Types for the ways to practise: knowledge points, weekly and daily tests, the study plan. */
import type { Flag } from './endpoint'

/** A knowledge point with the user's figures, which include all points below it. The tree has three levels. */
export interface LoreNode {
  loId: number
  loName: string
  /** Number of questions, and number of questions that the user has answered (`testcount`). */
  counts: number
  testcount?: number
  /** In per cent. */
  rightRate?: number
  /** "N": the user can practise the point only after a purchase. */
  isFree?: Flag
  /** "Y": the user can try this point without a purchase. The tree is unfolded down to it. */
  selfFree?: Flag
  /** The course and the lesson that teach this point. */
  courseId?: number
  chapterId?: number
  /** 1: there are study materials about the point. */
  materialFlag?: number
  /** The question at which the user continues to practise. */
  lastQuestionId?: number
  childLores?: LoreNode[]
}

export interface LoreQuery {
  /** Code of the subject. */
  code: string
  provinceCode?: string
  /** 1: the premium set. */
  isJingpin?: number
  /** 1: the reply also names the lessons and materials of the points. */
  courseOrMaterial?: 1
}

/** The choices for how many right answers remove a question from the wrong-question book; 0: it is never removed. */
export const REMOVAL_RULES = [0, 1, 3]

/** The questions from which an exercise is made. The request sends this value as `testType`. */
export const Category = { all: -1, open: 1, done: 2, wrong: 3 } as const

export interface PaperQuery {
  tclassId: number
  /** 2: past papers, 3: mock papers, 22: predicted ones. */
  paperType?: number
  provinceCode?: string
  pageNum: number
  size: number
  /** 1: the reply marks free papers. */
  ztfreeFlag?: 1
  /** 1: only papers of the computer exam room. */
  isRenji?: 1
}

/** A paper, as lists show it. */
export interface PaperItem {
  id: number
  paperName: string
  /** 0 for a paper without a year. */
  paperYear?: number
  /** Number of questions. */
  itemCount: number
  /** 1: free. */
  priceType: number
  /** In yuan. Above 0 if the paper is sold by itself. */
  price?: number
  /** For the computer exam room: number of people who sat the paper, stars (0 to 5), full marks, and 1 if the user owns it. */
  testCount?: number
  plevel?: number
  totalPoint?: number
  isBuy?: number
}

export interface PaperHit extends Pick<PaperItem, 'id' | 'paperName'> {
  /** Names of the category, the exam and the subject. */
  classPathNameList: string[]
}

export interface WeeklyTest {
  id: number
  /** Id of the subject. */
  classid: number
  /** Id of the test that the user handed in. */
  testId?: number
}

/** Ids of today's paper and of the test that the user handed in for it. Both are missing if the subject has no daily practice. */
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
  /** Day of the month. */
  day: number
  paperId?: number
  paperName?: string
  /** Whether the day's paper can be practised. */
  isDay?: boolean
  /** Id of the test that the user handed in for this day. */
  testId?: number
}

/** The user's plan for an exam. Dates have the form "2027-06-01". */
export interface ExamPlan {
  examId?: number
  /** The official date of the exam, if the service knows it. */
  sysExamDate?: string
  /** The user's plan, if there is one: its id, the exam's date, questions per day, and right answers in per cent. */
  planId?: number
  examDate?: string
  qcount?: number
  qrate?: number
  /** The questions that the user has answered today, and the right answers in per cent. */
  userAskCount?: number
  userAskRightRate?: number
  /** Time of day for studying, such as "20:30". `studyTimeSubscribe`: 1 if the user wants a reminder. */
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
  /** The right that the user needs, such as "imitateTest". */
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
