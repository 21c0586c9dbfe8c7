import { areaBrand } from './areaBrand'

/** The coloured head of the course tab. */
export interface BrandHead {
  /** The name in the head: the exam's or the major's. `opens` is the catalogue that a tap on the name opens. */
  name: 'sname' | 'mname'
  opens?: string
  hasRegion: boolean
  /** The head shows all subjects side by side, in place of the chosen subject with a button. */
  hasSubjectStrip?: boolean
}

/** How the brands differ in their courses. */
export interface CourseBrand {
  head?: BrandHead
  /** The tab shows the user's own courses, not the courses on sale. */
  isStudyTab?: boolean
  /** Users have to choose a region before the tab shows anything. Brands with `isRegionFirst` always require this. */
  needsRegion?: boolean
  /** The courses that the tab offers: those of the subject, the brand's own selection, or only the site's best courses. */
  offers: 'subject' | 'brand' | 'site'
  shortcutsCode?: string
  studentAd?: string
  hidesSearchPackages?: boolean
  hidesPackageDiscounts?: boolean

  /** The courses in the list: those of the subject, the brand's own selection, or all courses of the exam at once. */
  list: 'subject' | 'brand' | 'exam'
  selectsByRegion?: boolean
  hidesRegionInList?: boolean
  /** A search finds only courses of the exam in the settings ("configured") or of the user's exam ("stored"). */
  searchesIn?: 'configured' | 'stored'
  searchesAllRegions?: boolean
  hotSearchCode?: string

  /** For the exams that the remote settings name, the course page also shows a lesson's materials and exercise. */
  hasStudyTabs?: boolean
  /** Users read handouts on the course page itself. */
  readsHandoutsInPlace?: boolean
  /** The course page has a button to share the course, and its visits are counted. */
  promotesCourses?: boolean
  detailAd?: string
  buysOnProductPage?: boolean
  /** After a tap on a locked lesson, the app asks first, and then opens the product page. */
  asksAtLockedLesson?: boolean
  showsCouponCard?: boolean
  /** Users without a coupon are offered one, in place of the price from customer service. */
  givesCoupon?: boolean
  /** Questions about courses that are sold only in packages also go to the chat, not to WeChat. */
  consultsInChat?: boolean
  packagesBySubject?: boolean
}

const plain: CourseBrand = { offers: 'subject', list: 'subject', shortcutsCode: 'thz_header_class_green_config' }

export const courseBrand = areaBrand('course', plain)
