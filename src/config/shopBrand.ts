import { areaBrand } from './areaBrand'

/** How the brands differ in the pages that sell. */
export interface ShopBrand {
  /** Banks are sold for a year, unless the service names other periods. */
  sellsYearsOnly: boolean
  /** Orders on the product page name the buyer's region. On brands with `isRegionFirst`, all orders do. */
  offersTellRegion?: boolean
  /** The courses that are offered with a course: those of its class, of an exam, or the popular ones. */
  addedCourses: 'class' | 'chosenExam' | 'configuredExam' | 'popular' | 'popularInRegion'
  hasServicePrice: boolean
  /** Search cards show their second name in place of the number of searches, and no card is recommended. */
  hasPlainCards: boolean
  /** Code of the ad above the cards, on the page that sells only search cards. */
  cardPageAd?: string

  /** An area with one of these tags is offered with other areas of the same tag, not with more expensive areas. */
  seriesTags: string[]
  /** If the address names no area, the first study package is chosen, not the cheapest offer. */
  prefersPackage: boolean
  /** Users who buy one of these kinds of products are also offered the areas that contain it. */
  offersAreasWith: ('Paper' | 'Ebook' | 'Course')[]
  hasPackageCoupons: boolean
  /** Users who have no coupon for an offer get one. */
  handsOutCoupons: boolean
  showsOfferFigures: boolean
  namesOfferBank: boolean

  /** A bank in the list of offers is bought on the product page, without other offers. */
  sellsListedBanks: boolean

  /** Code of the pages that introduce the banks. `introModule` is the number under which visits to them are recorded. */
  introCode?: string
  introModule: number
  /** The introduction opens the subject's package, not the memberships. */
  introSellsPackage: boolean
}

const plain: ShopBrand = {
  sellsYearsOnly: false,
  addedCourses: 'class',
  hasServicePrice: true,
  hasPlainCards: false,
  seriesTags: [],
  prefersPackage: true,
  offersAreasWith: ['Paper', 'Course'],
  hasPackageCoupons: false,
  handsOutCoupons: false,
  showsOfferFigures: true,
  namesOfferBank: true,
  sellsListedBanks: false,
  introModule: 50570,
  introSellsPackage: false,
}

export const shopBrand = areaBrand('shop', plain)
