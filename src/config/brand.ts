import type { Site, SiteId } from '@/api/sites'
import { siteOf } from '@/api/sites'
import { differencesOf } from './brandRule'
import { BrandPages, Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

/**
 * What a brand can do and how it differs, by name: pages ask these, never a site id. What only one area asks stands in
 * that area's `…Brand.ts`, and how the brands answer it in `brands/`, which the start need not load.
 */
export interface Brand extends Site {
  /**
   * How users come to their subjects, where they don't choose from the exams of all: by the major at a school of their
   * region, by the region alone, since all take the exam that the settings name, or by an exam with its tag.
   */
  examsBy?: 'school' | 'region' | 'tag'
  /** The brand's own, which this build may lack: `route.getLoginPage` knows. */
  loginPage: string
  /** Where the ways through an account end; like the login page, it may be the brand's own. */
  myTab: string
  /** The same for where its question banks start. */
  examHome: string
  /** Stands over many pages, in place of their own titles. */
  pageTitle?: string
  /** On Android the carrier's one-key login is tried before the login page. */
  hasOneKeyLogin: boolean
  oneKeyColor: string
  /** Its printed codes may name pages of its other builds. */
  findsScannedPages: boolean
  logo: string
  /** Stands over the slogan on the search tab; a brand without it has its logo there, beside its name. */
  sloganLogo?: string
  /** Who has no picture gets this one, or one of the stock by their id. */
  avatar: string
  hasStockAvatars: boolean
  /** Who buys is offered to bind a phone, or to find a lost account. */
  offersPhone: boolean
  offersLostAccount: boolean
  /** The logo stands over the account form too, in place of a greeting. */
  hasLogoOverForm: boolean
  /** The account form opens from a link "密码登录" alone, never by itself; "configured": if the remote settings want the link. */
  passwordLink?: 'always' | 'configured'
  /** Who logs in without a phone number binds one next. */
  bindsPhone: boolean
  /** The lessons of a course can be downloaded. */
  offersDownloads: boolean
  stopsDownloadsOffWifi: boolean
  /** The tab bar comes back by itself after the consent. */
  showsTabBarAgain: boolean
  /** Customer service is a page of the brand's own mini-program. */
  hasContactMiniProgram: boolean
  /** Code of the system parameters; empty where there are none. */
  sysConfigCode: string
  /** A second folder in which brand routes are looked for. */
  routeFolder?: string
  /** Banks are sold as packages on the product page, not as memberships. */
  sellsPackages: boolean
  /** A package brings video courses besides its banks. */
  packagesHaveCourses: boolean
  /** Search cards are sold on a page of their own, not on the order page. */
  hasCardPage: boolean
  /** Questions can go to an AI too, once the remote settings switch it on. */
  hasAiSearch: boolean
  /** The search tab is where the app starts: it asks for the update and the menus. */
  startsOnSearch: boolean
  hasSearchHead: boolean
  /** The search tab is reached from the brand's own home; it has a bar that leads back, and its visits are counted. */
  searchTabLeadsBack: boolean
  /** Code of the page that takes feedback on a question. */
  feedbackCode: 'KEFU' | 'TEACH'
  /** How high the search tab's feedback button floats, in rpx. */
  feedbackHeight: number
  /** The mini-program keeps photo, voice and answers from who is logged out. */
  hidesSearchUntilLogin: boolean
  /** Where the home button of the search pages leads. */
  searchHome: string
  /** Where the camera leaves to when its page stands alone. */
  photoSearchHome: string
  /** Under a hit of the photo search stand the packages that hold the question. */
  offersPackagesWithPhoto: boolean
  /** Of the floating window's switch. */
  switchColor: string
  /** Code of the notes on the use of search cards. */
  cardNotesCode: string
  /** Knowledge points have a premium package of their own. */
  hasPremiumPoints: boolean
  /** Nothing offers a course until the remote settings show the course tab. */
  hidesCourses: boolean
  hidesCoursesInMiniProgram: boolean
  freeQuestionCounts: number[]
  /** Code of the cards that explain a purchase; empty where the plain dialog serves. */
  payTipCode: string
  /** Those cards are orange, not blue. */
  hasWarmPayTips: boolean
  hasShareTip: boolean
  /** Before a submit the user chooses whether open questions count as wrong. */
  asksForErrorSet: boolean
  /** Any exercise can be left to be continued later, not only that of a lesson. */
  resumesExercises: boolean
  /** The exercise of a lesson is put together anew when its record is taken again. */
  renewsLessonExercises: boolean
  /** The daily practice is the same in every region. */
  practisesNationwide: boolean
  /** Who has recited a paper to its end is challenged to answer it. */
  offersTestAfterReciting: boolean
  /** Answers come with the brand's commentary and a video. */
  hasCommentary: boolean
  /** Those who practise without a membership are shown what it brings. */
  promotesInTests: boolean
  /** Ads are filtered by exam, and their taps are logged. */
  adsByExam: boolean
  knowsStudents: boolean
  /** The coupon that product pages offer; missing where none is offered. A picture is shown only to who can have it. */
  couponOffer?: { code: string, isPicture: boolean }
  hasTrialBanner: boolean
  hasLimitPrompt: boolean
}

const plain: Omit<Brand, keyof Site | 'logo'> = {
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

/** The homes of site 1, by the code under which the service knows the client. */
const CLIENT_HOMES: Record<string, string> = { 10014: '/pages/thz/main/index/index', 229: '/pages/thztk/main/index/index' }

const SEARCH_LOGOS = { logo: '/my/login_logo.png', sloganLogo: '/home/so_logo.png' }

const sites: Record<SiteId, Partial<Brand> & Pick<Brand, 'logo'>> = {
  1: {
    ...SEARCH_LOGOS,
    sysConfigCode: 'thz_thzapp_sysconfig',
    examHome: CLIENT_HOMES[siteConfig.appInfo.versions[0].appId] ?? Pages.BANK_TAB,
    hasAiSearch: true,
  },
  34: {
    ...SEARCH_LOGOS,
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
    logo: '/my/logo_mczk.png',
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
    logo: '/my/logo_mczsb.png',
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
    logo: '/my/logo_mcyw.png',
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
    logo: '/my/logo_mckj.png',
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
  return { ...brand, examsBy: lacksExam ? undefined : brand.examsBy } // then everybody chooses one
}

export const brand = brandOf(siteConfig)

/** Users name their region before anything else, and so does every link. Then the exam is settled, by its school or for all. */
export const isRegionFirst = () => brand.examsBy === 'school' || brand.examsBy === 'region'
