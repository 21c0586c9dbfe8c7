import type { Site, SiteId } from '@/api/sites'
import { siteOf } from '@/api/sites'
import { differencesOf } from './brandRule'
import { BrandPages, Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

/**
 * The features of a brand, by name: pages read these fields, never a site id. Fields for a single area are in
 * the area's `…Brand.ts`, with their values for each brand in `brands/`, so the first page needn't load them.
 */
export interface Brand extends Site {
  /**
   * How users choose their subjects on brands that don't show the common catalogue of exams: by school and major in their
   * region; by region only, because all users take the exam in the settings; or by an exam and its tag.
   */
  examsBy?: 'school' | 'region' | 'tag'
  /** The brand's own login page. If this build lacks it, `route.getLoginPage` returns the common one. */
  loginPage: string
  /** The page to which users return from the account pages. Like the login page, it can be the brand's own. */
  myTab: string
  /** The home of the question banks. It can be the brand's own, too. */
  examHome: string
  /** The title that many pages show in place of their own. */
  pageTitle?: string
  /** On Android, the app tries the carrier's one-key login before it opens the login page. */
  hasOneKeyLogin: boolean
  oneKeyColor: string
  /** Printed codes may name pages of the brand's other builds. The app then opens its own page for the same purpose. */
  findsScannedPages: boolean
  /** The logo above the slogan on the search tab. Without it, the tab shows `logo` beside the brand's name. */
  sloganLogo?: string
  /** The picture of users who have not set one. With `hasStockAvatars`, they get a stock picture, chosen by their id. */
  avatar: string
  hasStockAvatars: boolean
  /** Pages that sell offer to bind a phone (`offersPhone`) or to find a lost account (`offersLostAccount`). */
  offersPhone: boolean
  offersLostAccount: boolean
  /** The account form shows the logo in place of a greeting. */
  hasLogoOverForm: boolean
  /** Only the link "密码登录" opens the account form. "configured": the remote settings decide whether the link is shown. */
  passwordLink?: 'always' | 'configured'
  /** Users who log in without a phone number have to bind one next. */
  bindsPhone: boolean
  /** Users can download the lessons of a course. */
  offersDownloads: boolean
  stopsDownloadsOffWifi: boolean
  /** The tab bar appears again by itself after the user's consent. */
  showsTabBarAgain: boolean
  /** Customer service is a page in the brand's own mini-program. */
  hasContactMiniProgram: boolean
  /** Code under which the service keeps the system parameters; empty if there are none. */
  sysConfigCode: string
  /** A folder with pages of the brand. The app looks there before it looks in the common folder. */
  routeFolder?: string
  /** Question banks are sold as packages on the product page, not as memberships. */
  sellsPackages: boolean
  /** Packages contain video courses besides question banks. */
  packagesHaveCourses: boolean
  /** Search cards are sold on their own page, not on the order page. */
  hasCardPage: boolean
  /** Users can also ask an AI, if the remote settings allow it. */
  hasAiSearch: boolean
  /** The app starts on the search tab, so this tab looks for updates and loads the menus. */
  startsOnSearch: boolean
  hasSearchHead: boolean
  /** Users open the search tab from the brand's own home. The tab has a bar with a way back, and its visits are counted. */
  searchTabLeadsBack: boolean
  /** Code of the page that takes feedback about a question. */
  feedbackCode: 'KEFU' | 'TEACH'
  /** The height of the floating feedback button on the search tab, in rpx. */
  feedbackHeight: number
  /** In the mini-program, logged-out users can't search by photo or voice, and see no answers. */
  hidesSearchUntilLogin: boolean
  /** The page that the home button of the search pages opens. */
  searchHome: string
  /** The page that opens when the user leaves the camera and there is no page below it. */
  photoSearchHome: string
  /** Below a hit of the photo search, the app offers the packages that contain the question. */
  offersPackagesWithPhoto: boolean
  /** The colour of the switch for the floating window. */
  switchColor: string
  /** Code of the text that explains how to use search cards. */
  cardNotesCode: string
  /** Knowledge points have their own premium package. */
  hasPremiumPoints: boolean
  /** The app offers no courses, unless the remote settings show the course tab. */
  hidesCourses: boolean
  hidesCoursesInMiniProgram: boolean
  freeQuestionCounts: number[]
  /** Code of the cards that explain a purchase; empty if the brand uses the plain dialog. */
  payTipCode: string
  /** These cards are orange, not blue. */
  hasWarmPayTips: boolean
  hasShareTip: boolean
  /** Before users hand in a test, they choose whether unanswered questions count as wrong. */
  asksForErrorSet: boolean
  /** Users can continue any exercise later, not only the exercise of a lesson. */
  resumesExercises: boolean
  /** When users repeat the exercise of a lesson from its record, the service makes a new exercise. */
  renewsLessonExercises: boolean
  /** The daily practice is the same in all regions. */
  practisesNationwide: boolean
  /** After reciting a paper to its end, users are asked to answer it as a test. */
  offersTestAfterReciting: boolean
  /** Answers have a commentary by the brand, and a video. */
  hasCommentary: boolean
  /** During a test, users without a membership see what a membership offers. */
  promotesInTests: boolean
  /** The app shows only ads for the user's exam, and records taps on ads. */
  adsByExam: boolean
  knowsStudents: boolean
  /** The coupon that product pages offer, if any. With `isPicture`, only users who can still claim the coupon see it. */
  couponOffer?: { code: string, isPicture: boolean }
  hasTrialBanner: boolean
  hasLimitPrompt: boolean
}

const plain: Omit<Brand, keyof Site> = {
  loginPage: Pages.LOGIN,
  myTab: Pages.MY_TAB,
  examHome: Pages.BANK_TAB,
  hasOneKeyLogin: false,
  oneKeyColor: '#FE3336',
  findsScannedPages: false,
  avatar: '/my/my_headlaogin.png',
  hasStockAvatars: false,
  offersPhone: true,
  offersLostAccount: true,
  hasLogoOverForm: false,
  bindsPhone: false,
  offersDownloads: true,
  stopsDownloadsOffWifi: true,
  showsTabBarAgain: true,
  hasContactMiniProgram: false,
  sysConfigCode: '',
  sellsPackages: false,
  packagesHaveCourses: false,
  hasCardPage: false,
  hasAiSearch: false,
  startsOnSearch: true,
  hasSearchHead: true,
  searchTabLeadsBack: false,
  feedbackCode: 'KEFU',
  feedbackHeight: 40,
  hidesSearchUntilLogin: false,
  searchHome: BrandPages.SEARCH_TAB,
  photoSearchHome: BrandPages.SEARCH_TAB,
  offersPackagesWithPhoto: false,
  switchColor: '#2BBB61',
  cardNotesCode: 'thz_ask_member_config',
  hasPremiumPoints: false,
  hidesCourses: false,
  hidesCoursesInMiniProgram: false,
  freeQuestionCounts: [5],
  payTipCode: '',
  hasWarmPayTips: false,
  hasShareTip: false,
  asksForErrorSet: true,
  resumesExercises: true,
  renewsLessonExercises: false,
  practisesNationwide: false,
  offersTestAfterReciting: false,
  hasCommentary: false,
  promotesInTests: false,
  adsByExam: false,
  knowsStudents: false,
  hasTrialBanner: false,
  hasLimitPrompt: true,
}

const SCHOOL_LOGIN = '/sub/my_info/mochu_zk/phoneLogin/phoneLogin'
const SCHOOL_HOME = '/pages/mochu_zk/main/index/index'
const PLAIN_HOME = '/pages/main/exam/indexMj/indexMj'
const BANK_LOGO = '/my/login_logo_tk.png'

/** The homes of site 1, by the code that the service has for this app. */
const CLIENT_HOMES: Record<string, string> = { 10014: '/pages/thz/main/index/index', 229: '/pages/thztk/main/index/index' }

const SLOGAN_LOGO = '/home/so_logo.png'

const sites: Record<SiteId, Partial<Brand>> = {
  1: {
    sloganLogo: SLOGAN_LOGO,
    sysConfigCode: 'thz_thzapp_sysconfig',
    examHome: CLIENT_HOMES[siteConfig.appInfo.versions[0].appId] ?? Pages.BANK_TAB,
    hasAiSearch: true,
  },
  34: {
    sloganLogo: SLOGAN_LOGO,
    hidesSearchUntilLogin: true,
    pageTitle: '锦帆册APP',
    findsScannedPages: true,
    hidesCoursesInMiniProgram: true,
    hasStockAvatars: true,
    offersLostAccount: false,
    bindsPhone: true,
    sysConfigCode: 'jfc_app_sysconfig',
    hasAiSearch: true,
    offersPackagesWithPhoto: true,
    cardNotesCode: 'jfc_ask_member_config',
    payTipCode: 'jfc_app_payTip',
    hasWarmPayTips: true,
    promotesInTests: true,
    knowsStudents: true,
    hasTrialBanner: true,
  },
  48: {
    examsBy: 'school',
    practisesNationwide: true,
    loginPage: SCHOOL_LOGIN,
    examHome: SCHOOL_HOME,
    hasOneKeyLogin: true,
    hasLogoOverForm: true,
    sysConfigCode: 'mochu_mczk_app_sysconfig',
    hasCommentary: true,
    hasLimitPrompt: false,
  },
  49: {
    examsBy: 'region',
    loginPage: SCHOOL_LOGIN,
    examHome: SCHOOL_HOME,
    hasOneKeyLogin: true,
    hasLogoOverForm: true,
    sysConfigCode: 'mochu_mczsb_app_sysconfig',
    routeFolder: 'mochu_zk',
    hasCommentary: true,
    hasLimitPrompt: false,
  },
  50: {
    examHome: '/pages/mochu_yw/main/index/index',
    examsBy: 'tag',
    offersPhone: false,
    hasLogoOverForm: true,
    hasOneKeyLogin: true,
    oneKeyColor: '#0253A6',
    searchTabLeadsBack: true,
    feedbackCode: 'TEACH',
    passwordLink: 'configured',
    bindsPhone: true,
    stopsDownloadsOffWifi: false,
    showsTabBarAgain: false,
    sysConfigCode: 'mochu_mcyw_app_sysconfig',
    sellsPackages: true,
    hasCardPage: true,
    hasPremiumPoints: true,
    payTipCode: 'mochu_mcyw_payTip',
    hasShareTip: true,
    asksForErrorSet: false,
    resumesExercises: false,
    renewsLessonExercises: true,
    offersTestAfterReciting: true,
    hasCommentary: true,
    adsByExam: true,
    couponOffer: { code: 'mochu_mcyw_YhqAd', isPicture: false },
  },
  53: {
    sloganLogo: '/my/logo_mckj.png',
    examHome: PLAIN_HOME,
    hasContactMiniProgram: true,
    sellsPackages: true,
    hasLimitPrompt: false,
  },
}

const forms: Record<string, Partial<Brand>> = {
  stpt: { offersDownloads: false },
  tkpt: { startsOnSearch: false },
  tkptmj: { examHome: PLAIN_HOME, startsOnSearch: false, hasSearchHead: false, offersDownloads: false },
  tkxcx: { startsOnSearch: false, offersDownloads: false, hidesCourses: true, myTab: '/pages/thztk_xcx/my/index/index' },
  jfctkpt: { examHome: '/pages/jfctkmj/exam/index/index', startsOnSearch: false, feedbackHeight: 230 },
}

const newHomes: Record<string, Partial<Brand>> = { tkptmj: { examHome: '/pages/thztkmj/main/index/index' } }

const apps: Record<number, Partial<Brand>> = {
  166666: { couponOffer: { code: 'jfc_app_YhqAd', isPicture: true } },
  166736: {
    examHome: '/pages/jfc_sg/main/index/index',
    logo: BANK_LOGO,
    passwordLink: 'always',
    bindsPhone: true,
    sellsPackages: true,
    packagesHaveCourses: true,
    searchHome: BrandPages.BANK_TAB,
    photoSearchHome: BrandPages.BANK_TAB,
    freeQuestionCounts: [5, 10, 20, 30],
    couponOffer: { code: 'jfc_shegongYhqAd', isPicture: true },
  },
  166854: { avatar: '/my/my_headlaogin_kj.png', couponOffer: { code: 'mochu_mckj_YhqAd', isPicture: false } },
}

const names: Record<string, Partial<Brand>> = {
  题海舟题库: { logo: BANK_LOGO, searchHome: BrandPages.MY_TAB },
  题海舟找答案: { switchColor: '#177aea' },
  锦帆册: { switchColor: '#FF9101' },
}

export function brandOf(settings: BrandSettings): Brand {
  const differences = differencesOf<Partial<Brand>>({ sites, forms, newHomes, apps, names }, settings)
  const brand: Brand = Object.assign({}, plain, siteOf(settings.siteId), ...differences)
  const lacksExam = brand.examsBy === 'region' && !siteConfig.examClassId
  return { ...brand, examsBy: lacksExam ? undefined : brand.examsBy } // without an exam in the settings, users choose one
}

export const brand = brandOf(siteConfig)

/** Users, and all links, first choose the region. The exam then follows from the school, or is the same for all. */
export const isRegionFirst = () => brand.examsBy === 'school' || brand.examsBy === 'region'
