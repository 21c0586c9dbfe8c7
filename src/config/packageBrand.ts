import { areaBrand } from './areaBrand'
import { BrandPages } from './pages'

/** How the brands differ on the page of a study package. */
export interface PackageBrand {
  /** The corner shares the package, in place of opening customer service. */
  sharesPackage?: boolean
  /** Its courses lead to their own pages. */
  linksCourses: boolean
  /** The page shows the brand's banner, and the papers and points of the bank. */
  showsBank: boolean
  /** The tab to which a page without a package leads when it stands alone. */
  home: string
  /** Packages with this tag have only their introduction. */
  tagWithoutTabs?: string
  hidesSalePrices?: boolean

  /** Who has no coupon is offered one, in place of the price of customer service. */
  givesCoupon?: boolean
  /** The coupon stands on a card that counts down its time, and the footer has no sums. */
  showsCouponCard?: boolean
  /** Also packages with a coached course are asked about in the chat, not in WeChat. */
  consultsInChat?: boolean
  /** Tagged packages are bought subject by subject, and others on the product page unless they are shipped. */
  sellsBySubject?: boolean
  /** In the mini-program the buy button logs a stranger in with WeChat, and goes on. */
  logsInByOneTap?: boolean
  /** Where the owner of a tagged package studies it. */
  studyPage?: string
}

const plain: PackageBrand = { linksCourses: true, showsBank: true, home: BrandPages.BANK_TAB }

export const packageBrand = areaBrand('package', plain)
