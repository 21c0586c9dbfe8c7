import { areaBrand } from './areaBrand'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

export type OrderTab = 'tk' | 'ask' | 'zl' | 'kc' | 'yxb'

export type CollectionKind = 'ask' | 'tk' | 'kc' | 'zl' | 'jy' | 'mj'

/** How the brands differ in the tab 我的 and its pages. */
export interface MineBrand {
  /** The user's card has a picture as background, and courses are listed before question banks. */
  putsCoursesFirst: boolean
  /** The users who see the box "我的搜题". */
  searchBox?: 'everybody' | 'cardHolders'
  offersSearchCard: boolean
  offersMembership: boolean
  /** Beside the user's name there is a mark for owners of a bank, and no mark for a phone number. */
  marksMembers: boolean
  hasOwnBanks: boolean
  studentAd?: string
  /** Tag of the study package whose owners get additional menu entries. */
  packageTag?: string
  /** When the tab draws its own tab bar. */
  ownTabBar?: 'always' | 'inMiniProgram'
  /** The data on which the tabs in this bar depend. */
  tabsFollow?: 'exam' | 'subjectCourses' | 'ownCourses'
  /** A tap on this tab bar loads the chosen tab again. */
  relaunchesTabs: boolean
  /** In the mini-program, logged-out users don't see the card with name and picture, or the menus. */
  hidesCardUntilLogin: boolean
  hidesMenusUntilLogin: boolean
  /** Code of the picture with which users find customer service in WeChat. */
  contactCode?: string
  /** Users can find a lost account by one of its payments. */
  recoversByPayment: boolean
  /** Binding a phone that belongs to another account merges both accounts. Users have to bind a phone right after the login. */
  mergesAccounts: boolean
  /** The name of the coins in the row that explains them, if it is not the brand's `coinName`. */
  explainedCoin?: string
  /** The tabs of the order list. The first one is open at the start; with `isFixed` even if a link names another one. */
  orderTabs: { tabs: OrderTab[], isFixed?: boolean }
  /** The order list has a link to the addresses, and each order shows its exam and subject. */
  hasOrderDetails: boolean
  collectionKinds: CollectionKind[]
  /** Collected materials that are texts open on the page for texts. */
  hasTextPage: boolean
  /** The coupon list shows only coupons for this kind of product. */
  couponKind?: number
  /** Coupons for these kinds of products open the first offer of the subject. */
  couponsToOffers: number[]
  /**
   * The page for a coupon that has no page of its own: the subject's home; the brand's home, for all users or only for users
   * with an exam; or the subject's package (for users without a subject, the brand's home).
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
