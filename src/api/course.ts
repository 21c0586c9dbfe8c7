import type { CatalogueNode, ExamHit } from './bank'
import type { DateTimeObject, Flag, PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint, wholeEndpoint } from './endpoint'
import type { MaterialItem } from './material'
import type { CourseOrderRow, OrderToPay } from './orderLists'
import type { CreatedOrder, OrderCommon, OrderStatus } from './orders'
import type { DownloadAuths, PlayAuth } from './video'

/** The `platId` of the second video account. Courses of this account are sold only in study packages. */
export const SUB_ACCOUNT = 24

/** A course, as lists show it. */
export interface CourseItem {
  id: number
  name: string
  imgUrl?: string
  /** Numbers of lessons (`videoNum`) and of learners (`studyNum`). */
  videoNum?: number
  studyNum?: number
  feeType?: 'free' | 'pay'
  /** In yuan. */
  price?: number
  hasBuy?: boolean
  /** The video account of the course; see `SUB_ACCOUNT`. */
  platId?: number
  /** The first lesson that can be tried without a purchase. */
  tryPlayChapterId?: number
  /** Number of days for which a buyer can watch the course. */
  useDay?: number
}

/** A course, as its own page shows it. */
export interface CourseRecord extends CourseItem {
  /** HTML. */
  content?: string
  originalPrice?: number
  lecturerNames?: string
  /** The paths of the course's subjects, such as "-10-101-1011-", and the ids of its classes. Both are joined by commas. */
  tclassPaths?: string
  classPathIds?: string
  classifyList?: { id: number, code: string }[]
}

export interface CourseDetail {
  course: CourseRecord
  isBuy?: boolean
  /** When the user's right to the course ends, such as "2027-05-01 09:03:07". */
  expireTime?: string
  isFavorite?: boolean
  favoriteId?: number
  lastStudyChapterId?: number
  /** Whether the course is sold on another platform. */
  isOutPlat?: boolean
}

/** A chapter or a section of a course; one without children is a lesson. */
export interface ChapterNode {
  id: number
  name: string
  children?: this[] | null
  /** "Y": users can try the lesson without buying it. If `kefuTryPlay` is "Y" too, they first have to add customer service in WeChat. */
  tryPlay?: Flag
  kefuTryPlay?: Flag
  /** In seconds. */
  duration?: number
  /** `study`: the user has started this lesson. `lastStudy`: this is the lesson that the user started last. */
  study?: boolean
  lastStudy?: boolean
  /** Ids of the lesson's knowledge points, joined by commas. */
  loreIds?: string
}

/** A study material that belongs to a lesson. Only users who may watch the lesson get `materialUrl`. */
export interface LessonHandout extends MaterialItem {
  chapterId: number
  materialUrl?: string
}

export interface CourseFilter {
  /** Id of a category, an exam or a subject; empty for all. */
  tclassId?: number | string
  classCode?: string | null
  provinceCode?: string
  name?: string
  feeType?: string
  studentFree?: Flag
  /** Leaves out courses that are sold on other platforms (`excludeOutPlat`) or only in packages (`excludeYk`). */
  excludeOutPlat?: number
  excludeYk?: boolean
}

/** For brands with a fixed exam. These requests have other names for the page number and the page size. */
export interface BrandCourseQuery {
  page: number
  limit: number
  tclassId: number | string
  areaCode?: string
  feeType?: string
  name?: string
}

interface SubjectQuery {
  tclassId: number
  areaCode?: string
}

/** `tclassId2` is the exam and `tclassId3` the subject; 0 means none. */
interface ExamQuery {
  tclassId2: number
  tclassId3: number
  areaCode?: string
}

/** Several courses at one price, in yuan. */
export interface CourseCombo {
  id: number
  name: string
  imgUrl?: string
  courseNum: number
  videoNum: number
  price: number
}

export interface ComboDetail {
  combo?: CourseCombo & { content?: string, courseList: CourseItem[] }
  /** Whether the user owns the combo. */
  permision?: boolean
}

/** A class in the catalogue of courses or of combos. The class "全部" has no code. */
export interface CourseClass {
  name: string
  code: string | null
  childClass?: CourseClass[]
}

/** A course of the user. `learnProgress`: the share of its lessons that the user has started, in per cent. */
export interface StudiedCourse {
  courseId: number
  courseName: string
  imgUrl?: string
  learnProgress?: number
}

export type MyCourseItem =
  | { productType: 'KC', course: StudiedCourse }
  | { productType: 'TC', combo: CourseCombo & { userCourseList: StudiedCourse[] } }

export interface StudyOverview {
  lastStudy?: StudiedCourse & { lastChapterName: string }
  total?: number
}

export interface CourseNote {
  id: number
  content: string
  chapterName: string
  createTime: DateTimeObject
  courseId: number
  courseName: string
  imgUrl?: string
}

/** A package that ends soon, and the coupon for the package to buy next. Without `areaName`, no package ends soon. */
export interface ExpiringPackage {
  areaName?: string
  couponName?: string
  buyAreaId?: number
}

export interface CourseOrder extends OrderCommon {
  /** "KC": a course; "TC": a combo. */
  orderType: 'KC' | 'TC'
  productId: number
  /** Whether the page showed the price for certified students. Only single courses have such a price. */
  asStudent?: boolean
}

export interface CourseFavourite {
  productType: 'KC'
  resId: number
  type: 2
  /** The subject under which the favourite is listed; by default the subject of the course. */
  tclassId?: number | string
}

/** Courses and combos, course orders, notes, downloads, video play authorisation. */
export const Course = {
  CHAPTER_LIST: listEndpoint<{ courseId: number }, ChapterNode>('kc/course/chapterList'),
  DETAIL: wholeEndpoint<{ id: number | string }, CourseDetail>('kc/course/detail', 'course'),
  GET_COURSE_LIST: pagedEndpoint<PageQuery & CourseFilter, CourseItem>('kc/course/getCourseList'),
  GET_HOT_COURSE: endpoint('kc/course/getHotCourse'),
  RECOM_COURSE_DATA: endpoint('kc/course/getInterestRecomCourseData'),
  SEARCH: endpoint('kc/course/search'),
  COMBO_DETAIL: endpoint<{ id: number | string }, ComboDetail>('kc/combo/detail'),
  GET_COMBON_LIST: pagedEndpoint<PageQuery & { classCode?: string | null }, CourseCombo>('kc/combo/getCombonList'),
  GET_HOT_COMBO: endpoint('kc/combo/getHotCombo'),
  GET_SUB_CLASS_TREE: listEndpoint<{ parentCode: string, type: string, studentFree?: Flag }, CourseClass>('kc/common/getSubClassTree'),
  HOT_SEARCH: endpoint('kc/common/hotSearch'),
  CREATE: endpoint<CourseOrder, CreatedOrder>('kc/order/create'),
  INFO: endpoint<{ orderId: string }, OrderStatus>('kc/order/info'),
  ADD_DOWNLOAD: endpoint('kc/user/addDownload'),
  ADD_NOTE: endpoint<{ chapterId: number, content: string, tclassId?: number | string }, number>('kc/user/addNote'),
  CHAPTE_RNOTES: listEndpoint<{ chapterId: number }, CourseNote>('kc/user/chapterNotes'),
  DEL_NOTE: endpoint<{ noteId: number }, boolean>('kc/user/delNote'),
  NOTE_LIST: pagedEndpoint<PageQuery & { tclassId?: number, courseId?: number, courseName?: string }, CourseNote>('kc/user/noteList'),
  ORDER_LIST: pagedEndpoint<PageQuery & { statusType: 1 }, CourseOrderRow>('kc/user/orderList'),
  PLAY_AUTH: endpoint<{ chapterId: number, youke: Flag }, PlayAuth>('kc/vod/playAuth'),
  COURSE_LIST: pagedEndpoint<Record<string, never>, MyCourseItem, StudyOverview>('kc/user/courseList'),
  COURSE_LIST_BY_PARAM: endpoint<{ examId: number, tclassId: number }, { datas: { course: StudiedCourse }[] }>('/kc/user/courseListByParam'),
  ADDSTUDY: endpoint<{ chapterId: number }, boolean>('kc/user/addStudy'),
  GET_CLASSIFY_BY_ID: endpoint<{ classId: string }, CourseClass>('kc/common/getClassifyById'),
  GET_COURSE_LIST_BY_TIKU_EXAM_SUBJECT_ID: listEndpoint<ExamQuery, CourseItem>('kc/course/getCourseListByTikuExamSubjectId'),
  GET_COURSE_COUNT_BY_TIKU_CLASS_ID: endpoint<SubjectQuery, number>('/kc/course/getCourseCountByTikuClassId'),
  GET_INDEX_CHAPTER_LIST: endpoint('kc/index/getIndexChapterList'),
  PLAY_BLW_AUTHS: endpoint<{ courseId: number }, DownloadAuths>('kc/vod/playBLWAuths'),
  GET_HOT_COURSE_MC: pagedEndpoint<BrandCourseQuery, CourseItem>('kc/course/getHotCourseMc'),
  GET_INTEREST_RECOM_COURSE_DATA_MC: pagedEndpoint<BrandCourseQuery, CourseItem>('kc/course/getInterestRecomCourseDataMc'),
  NOTE_LIST_TCLASS_TAB: listEndpoint<Record<string, never>, { id: number, className: string }>('kc/user/noteListTclassTab'),
  CONTINUE_PAY: endpoint<OrderToPay, CreatedOrder>('kc/order/continuePay'),
  MATERIAL_LIST: listEndpoint<{ courseId: number }, LessonHandout>('kc/course/materialList'),
  GET_IS_ADD_KEFU_WEIXIN: endpoint<Record<string, never>, Flag>('kc/user/getIsAddKefuWeixin'),
  COURSE_NUM: endpoint<Record<string, never>, number>('kc/user/courseNum'),
  GET_COURSE_DATA_BY_CLASS_IDS: endpoint('kc/course/getCourseDataByClassIds'),
  GET_JINGPIN_COURSE: listEndpoint<SubjectQuery, CourseItem>('kc/course/getJingpinCourse'),
  GET_TCLASS_RELATE_COURSES: listEndpoint<SubjectQuery, CourseItem>('kc/course/getTclassRelateCourses'),
  GET_TIKU_CLASS_BY_PID: listEndpoint<{ pid: number }, CatalogueNode>('kc/course/getTikuClassByPid'),
  SEARCH_TIKU_CLASS: listEndpoint<{ keyword: string }, CatalogueNode>('kc/course/searchTikuClass'),
  SEARCH_TIKU_EXAM: listEndpoint<{ keyword: string, isTag?: number }, ExamHit>('kc/course/searchTikuExam'),
  GET_SITE_JINGPIN_COURSE: listEndpoint<SubjectQuery, CourseItem>('kc/course/getSiteJingpinCourse'),
  GET_LIVE_PLAYBACK_COURSE_LIST: endpoint('kc/course/getLivePlaybackCourseList'),
  GET_EFFECTIVE_COURSES: endpoint('kc/course/getEffectiveCourses'),
  GET_EXAM_COURSE_LIST: listEndpoint<ExamQuery, CourseItem>('kc/course/getExamCourseList'),
  NOT_ELIST: pagedEndpoint<PageQuery & { courseId: number, courseName?: string }, CourseNote>('kc/user/noteList'),
}
