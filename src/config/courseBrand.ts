import { areaBrand } from './areaBrand'

/** The coloured head of the course tab. */
export interface BrandHead {
  /** The exam's name or the major's, and the catalogue that a tap on it opens. */
  name: 'sname' | 'mname'
  opens?: string
  hasRegion: boolean
  /** All subjects stand side by side, in place of the chosen one with its button. */
  hasSubjectStrip?: boolean
}

/** How the brands differ in their courses. */
export interface CourseBrand {
  head?: BrandHead
  /** The tab is about the user's own courses, not about what is on offer. */
  isStudyTab?: boolean
  /** The region must be chosen before the tab shows anything, as it must where exams go by it. */
  needsRegion?: boolean
  /** Whose courses the tab offers: the subject's, the brand's own selection, or the site's best and no others. */
  offers: 'subject' | 'brand' | 'site'
  shortcutsCode?: string
  studentAd?: string
  hidesSearchPackages?: boolean
  hidesPackageDiscounts?: boolean

  /** What the list holds: the subject's courses, the brand's own selection, or all of the exam at once. */
  list: 'subject' | 'brand' | 'exam'
  selectsByRegion?: boolean
  hidesRegionInList?: boolean
  /** A search stays within the configured exam, or within the user's. */
  searchesIn?: 'configured' | 'stored'
  searchesAllRegions?: boolean
  hotSearchCode?: string

  /** For the exams that the remote settings name, a lesson comes with materials and an exercise. */
  hasStudyTabs?: boolean
  /** Handouts are read on the course's page. */
  readsHandoutsInPlace?: boolean
  /** The corner of a course's page shares it, and its visits are counted. */
  promotesCourses?: boolean
  detailAd?: string
  buysOnProductPage?: boolean
  /** A tap on a locked lesson asks first, and then leads to the product page. */
  asksAtLockedLesson?: boolean
  showsCouponCard?: boolean
  /** Who has no coupon is offered one, in place of the price of customer service. */
  givesCoupon?: boolean
  /** Also the courses that come only with a package are asked about in the chat, not in WeChat. */
  consultsInChat?: boolean
  packagesBySubject?: boolean
}

const plain: CourseBrand = { offers: 'subject', list: 'subject', shortcutsCode: 'thz_header_class_green_config' }

export const courseBrand = areaBrand('course', plain)
