import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

export type OrderTab = 'tk' | 'ask' | 'zl' | 'kc' | 'yxb'

export type CollectionKind = 'ask' | 'tk' | 'kc' | 'zl' | 'jy' | 'mj'

/** How the brands differ in the user's own corner. */
export interface MineBrand {
  /** The user's card lies on a picture, and the courses come before the banks. */
  putsCoursesFirst: boolean
  /** For whom the box "我的搜题" is there. */
  searchBox?: 'everybody' | 'cardHolders'
  offersSearchCard: boolean
  offersMembership: boolean
  /** Beside the name stands the mark of a bank's member, and none for the phone. */
  marksMembers: boolean
  hasOwnBanks: boolean
  studentAd?: string
  /** Tag of the study package whose holders get menu entries of their own. */
  packageTag?: string
  /** Where the tab draws a tab bar of its own. */
  ownTabBar?: 'always' | 'inMiniProgram'
  /** What decides on the tabs of that bar. */
  tabsFollow?: 'exam' | 'subjectCourses' | 'ownCourses'
  /** A tap on that bar starts the tab anew. */
  relaunchesTabs: boolean
  /** What the mini-program keeps from who is logged out. */
  hidesFromStrangers: { card: boolean, menus: boolean }
  /** Code of the picture by which WeChat finds customer service. */
  contactCode?: string
  /** An account can be found by one of its payments. */
  recoversByPayment: boolean
  /** A phone that another account has leads to a merge, and who has just logged in has to bind one. */
  mergesAccounts: boolean
  /** What the row that explains the coins calls them. */
  explainedCoin: string
  /** The first is where the orders open; with `isFixed` whatever their link asks for. */
  orderTabs: { tabs: OrderTab[], isFixed?: boolean }
  /** The orders lead to the addresses, and each names its exam and subject. */
  hasOrderDetails: boolean
  collectionKinds: CollectionKind[]
  /** A material that is a text opens on the brand's own page. */
  hasTextPage: boolean
  /** Only coupons for this kind of product are listed. */
  couponKind?: number
  /** Coupons for these kinds of products lead to the subject's first offer. */
  couponsToOffers: number[]
  /**
   * Where a coupon leads that has no page of its own: to the subject's home, to the brand's (always, or for who has an
   * exam), or to the subject's package and else the brand's home.
   */
  couponHome: 'subject' | 'brand' | 'brandWithExam' | 'package'
}

const plain: MineBrand = {
  putsCoursesFirst: false,
  searchBox: 'everybody',
  offersSearchCard: true,
  offersMembership: false,
  marksMembers: false,
  hasOwnBanks: true,
  studentAd: 'thz_thzapp_usercenteradv',
  relaunchesTabs: true,
  hidesFromStrangers: { card: false, menus: false },
  recoversByPayment: true,
  mergesAccounts: false,
  explainedCoin: '学币',
  orderTabs: { tabs: ['tk', 'ask', 'zl', 'kc', 'yxb'] },
  hasOrderDetails: true,
  collectionKinds: ['ask', 'tk', 'kc', 'zl'],
  hasTextPage: false,
  couponsToOffers: [],
  couponHome: 'subject',
}

const school = (code: string): Partial<MineBrand> => ({
  putsCoursesFirst: true,
  searchBox: undefined,
  studentAd: `mochu_${code}_personalCenterlAd`,
  contactCode: `mochu_${code}_kefuQRcode`,
  recoversByPayment: false,
  explainedCoin: '墨川币',
  couponHome: 'brand',
})

const sites: Record<number, Partial<MineBrand>> = {
  34: {
    studentAd: 'jfc_app_usercenteradv',
    packageTag: '考链学习包',
    ownTabBar: 'inMiniProgram',
    tabsFollow: 'ownCourses',
    mergesAccounts: true,
    explainedCoin: '锦币',
  },
  48: { ...school('mczk'), searchBox: 'everybody' },
  49: { ...school('mczsb'), offersSearchCard: false, orderTabs: { tabs: ['tk', 'zl', 'kc', 'yxb'] } },
  50: {
    ...school('mcyw'),
    searchBox: 'cardHolders',
    offersSearchCard: false,
    offersMembership: true,
    marksMembers: true,
    ownTabBar: 'always',
    tabsFollow: 'exam',
    mergesAccounts: true,
    explainedCoin: 'diz',
    hasOrderDetails: false,
    collectionKinds: [...plain.collectionKinds, 'jy', 'mj'],
    hasTextPage: true,
    couponsToOffers: [6, 12],
  },
  53: {
    ...school('mckj'),
    offersMembership: true,
    hasOwnBanks: false,
    studentAd: plain.studentAd,
    ownTabBar: 'always',
    recoversByPayment: true,
    explainedCoin: plain.explainedCoin,
  },
}

const apps: Record<number, Partial<MineBrand>> = {
  166666: { couponHome: 'brandWithExam' },
  166736: {
    offersSearchCard: false,
    searchBox: 'cardHolders',
    ownTabBar: 'inMiniProgram',
    tabsFollow: 'ownCourses',
    couponsToOffers: [6],
    couponHome: 'package',
  },
  166854: { offersSearchCard: false },
}

const forms: Record<string, Partial<MineBrand>> = {
  tkptmj: { hasOwnBanks: false, studentAd: undefined, couponHome: 'brand' },
  jfctkpt: { hasOwnBanks: false },
  tkxcx: {
    ownTabBar: 'inMiniProgram',
    tabsFollow: 'ownCourses',
    orderTabs: { tabs: ['tk', 'kc', 'yxb'], isFixed: true },
    collectionKinds: ['tk'],
    couponKind: 6,
  },
}

export const mineBrandOf = ({ siteId, appId = 0, appPtType = '' }: BrandSettings): MineBrand => ({
  ...plain,
  ...apps[appId],
  ...sites[siteId],
  ...forms[appPtType],
  ...siteId === 34 && appPtType === 'jfctkpt' && { tabsFollow: 'subjectCourses' },
  ...(siteId === 34 || siteId === 50 || appId === 166736) && { relaunchesTabs: false },
  ...appId !== 166736 && { hidesFromStrangers: { card: appPtType === 'jfctkpt', menus: siteId === 34 } },
})

export const mineBrand = mineBrandOf(siteConfig)
