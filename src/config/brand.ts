import type { SiteId } from './brandRule'
import { differencesOf } from './brandRule'
import { BrandPages, Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

/**
 * What a brand can do and how it differs, by name: pages ask these, never a site id. What only one area asks stands in
 * that area's `…Brand.ts`, and how the brands answer it in `brands/`, which the start need not load.
 */
export interface Brand {
  /** In front of ad slots and content codes; a brand without one has no slots. */
  adCode: string
  coinName: string
  /** The exam is fixed for all users; its id is a setting. */
  hasFixedExam: boolean
  /** Class trees are asked for by school. */
  classesBySchool: boolean
  /** Class trees and materials are asked for by region. */
  classesByRegion: boolean
  /** A link names the region itself; elsewhere it follows from the link's exam. */
  linksNameRegion: boolean
  /** An exam class carries a tag. */
  classesByTag: boolean
  /** Without a chosen region the record is empty, not "全国"; `forgets` when the user clears it. */
  region: { isEmptyAtFirst: boolean, forgets: boolean }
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
  /** What stands at the head of the search tab: the logo over a slogan, or the logo with the name beside it. */
  searchHead?: 'slogan' | 'name'
  sloganLogo: string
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
  /** The coupon that product pages offer; missing where none is offered. */
  couponOffer?: { code: string, checksFirst: boolean }
  hasTrialBanner: boolean
  hasLimitPrompt: boolean
}

const plain: Omit<Brand, keyof OwnWords> = {
  hasFixedExam: false,
  classesBySchool: false,
  classesByRegion: false,
  linksNameRegion: false,
  classesByTag: false,
  region: { isEmptyAtFirst: false, forgets: false },
  loginPage: Pages.LOGIN,
  myTab: Pages.MY_TAB,
  examHome: Pages.BANK_TAB,
  hasOneKeyLogin: false,
  oneKeyColor: '#FE3336',
  findsScannedPages: false,
  logo: '/my/login_logo.png',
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
  searchHead: 'slogan',
  sloganLogo: '/home/so_logo.png',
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

/** What no site can go without. */
type OwnWords = Pick<Brand, 'adCode' | 'coinName'>

const sites: Record<SiteId, Partial<Brand> & OwnWords> = {
  1: {
    adCode: 'thz',
    coinName: '学币',
    sysConfigCode: 'thz_thzapp_sysconfig',
    examHome: CLIENT_HOMES[siteConfig.appInfo.versions[0].appId] ?? Pages.BANK_TAB,
    hasAiSearch: true,
  },
  34: {
    hidesSearchUntilLogin: true,
    adCode: 'jfc',
    coinName: '锦币',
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
    adCode: 'mochu_mczk',
    logo: '/my/logo_mczk.png',
    coinName: '墨川币',
    hasFixedExam: true,
    classesBySchool: true,
    linksNameRegion: true,
    practisesNationwide: true,
    region: { isEmptyAtFirst: true, forgets: true },
    loginPage: SCHOOL_LOGIN,
    examHome: SCHOOL_HOME,
    hasOneKeyLogin: true,
    searchHead: 'name',
    hasLogoOverForm: true,
    sysConfigCode: 'mochu_mczk_app_sysconfig',
    hasCommentary: true,
    hasLimitPrompt: false,
  },
  49: {
    adCode: 'mochu_mczsb',
    logo: '/my/logo_mczsb.png',
    coinName: '墨川币',
    hasFixedExam: true,
    classesByRegion: true,
    linksNameRegion: true,
    region: { isEmptyAtFirst: true, forgets: true },
    loginPage: SCHOOL_LOGIN,
    examHome: SCHOOL_HOME,
    hasOneKeyLogin: true,
    searchHead: 'name',
    hasLogoOverForm: true,
    sysConfigCode: 'mochu_mczsb_app_sysconfig',
    routeFolder: 'mochu_zk',
    hasCommentary: true,
    hasLimitPrompt: false,
  },
  50: {
    adCode: 'mochu_mcyw',
    logo: '/my/logo_mcyw.png',
    coinName: 'diz',
    examHome: '/pages/mochu_yw/main/index/index',
    classesByTag: true,
    region: { isEmptyAtFirst: false, forgets: true },
    offersPhone: false,
    hasLogoOverForm: true,
    hasOneKeyLogin: true,
    searchHead: 'name',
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
    couponOffer: { code: 'mochu_mcyw_YhqAd', checksFirst: false },
  },
  53: {
    adCode: 'mckj',
    logo: '/my/logo_mckj.png',
    sloganLogo: '/my/logo_mckj.png',
    coinName: '墨川币',
    examHome: PLAIN_HOME,
    hasContactMiniProgram: true,
    sellsPackages: true,
    hasLimitPrompt: false,
  },
}

const forms: Record<string, Partial<Brand>> = {
  stpt: { offersDownloads: false },
  tkpt: { startsOnSearch: false },
  tkptmj: { examHome: PLAIN_HOME, startsOnSearch: false, searchHead: undefined, offersDownloads: false },
  tkxcx: { startsOnSearch: false, offersDownloads: false, hidesCourses: true, myTab: '/pages/thztk_xcx/my/index/index' },
  jfctkpt: { examHome: '/pages/jfctkmj/exam/index/index', startsOnSearch: false, feedbackHeight: 230 },
}

const newHomes: Record<string, Partial<Brand>> = { tkptmj: { examHome: '/pages/thztkmj/main/index/index' } }

const apps: Record<number, Partial<Brand>> = {
  166666: { couponOffer: { code: 'jfc_app_YhqAd', checksFirst: true } },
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
    couponOffer: { code: 'jfc_shegongYhqAd', checksFirst: true },
  },
  166854: { avatar: '/my/my_headlaogin_kj.png', couponOffer: { code: 'mochu_mckj_YhqAd', checksFirst: false } },
}

const names: Record<string, Partial<Brand>> = {
  题海舟题库: { logo: BANK_LOGO, searchHome: BrandPages.MY_TAB },
  题海舟找答案: { switchColor: '#177aea' },
  锦帆册: { switchColor: '#FF9101' },
}

export const brandOf = (settings: BrandSettings): Brand =>
  Object.assign({}, plain, ...differencesOf<Partial<Brand>>({ sites, forms, newHomes, apps, names }, settings))

export const brand = brandOf(siteConfig)
