import { areaBrand } from './areaBrand'

/** How the brands differ on the pages that sell. */
export interface ShopBrand {
  /** Banks are sold for a year, unless the service names other times. */
  sellsYearsOnly: boolean
  /** Orders of the product page tell the buyer's region, as all orders do where exams go by it. */
  offersTellRegion?: boolean
  /** Which courses are offered with a course: those of its class, of the chosen or the configured exam, or the popular ones. */
  addedCourses: 'class' | 'chosenExam' | 'configuredExam' | 'popular' | 'popularInRegion'
  hasServicePrice: boolean
  /** A search card has its second name in place of its count, and none is recommended. */
  hasPlainCards: boolean
  /** The ad over the cards, on the page that sells only them. */
  cardPageAd?: string

  /** A named area with one of these tags stands beside its like, not beside the dearer ones. */
  seriesTags: string[]
  /** Where no area is named, the first study package is chosen, not the cheapest offer. */
  prefersPackage: boolean
  /** The products beside which the areas that hold them are offered. */
  offersAreasWith: ('Paper' | 'Ebook' | 'Course')[]
  hasPackageCoupons: boolean
  /** Who has no coupon for an offer is given one. */
  handsOutCoupons: boolean
  showsOfferFigures: boolean
  namesOfferBank: boolean

  /** A bank of the list is bought by itself on the product page, without others beside it. */
  sellsListedBanks: boolean

  /** Code of the pages that introduce the banks, and the module under which a visit is counted. */
  introCode?: string
  introModule: number
  /** The introduction leads to the subject's package, not to the memberships. */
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
