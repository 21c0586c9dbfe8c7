import { areaBrand } from './areaBrand'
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
  hidesCardUntilLogin: boolean
  hidesMenusUntilLogin: boolean
  /** Code of the picture by which WeChat finds customer service. */
  contactCode?: string
  /** An account can be found by one of its payments. */
  recoversByPayment: boolean
  /** A phone that another account has leads to a merge, and who has just logged in has to bind one. */
  mergesAccounts: boolean
  /** What the row that explains the coins calls them, if not by their name. */
  explainedCoin?: string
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
  hidesCardUntilLogin: false,
  hidesMenusUntilLogin: false,
  recoversByPayment: true,
  mergesAccounts: false,
  orderTabs: { tabs: ['tk', 'ask', 'zl', 'kc', 'yxb'] },
  hasOrderDetails: true,
  collectionKinds: ['ask', 'tk', 'kc', 'zl'],
  hasTextPage: false,
  couponsToOffers: [],
  couponHome: 'subject',
}

export const mineBrandOf = (settings: BrandSettings) => areaBrand('mine', plain, settings)

export const mineBrand = mineBrandOf(siteConfig)
