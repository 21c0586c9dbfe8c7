import { areaBrand } from './areaBrand'
import { BrandPages } from './pages'

/** How the brands differ on the page of a study package. */
export interface PackageBrand {
  /** The button in the title bar shares the package. Otherwise it opens customer service. */
  sharesPackage?: boolean
  /** A tap on a course in the package opens the page of the course. */
  linksCourses: boolean
  /** The page shows the brand's banner, and the papers and knowledge points of the bank. */
  showsBank: boolean
  /** The tab that opens if the package is missing and there is no page below. */
  home: string
  /** Packages with this tag show only their introduction, without tabs. */
  tagWithoutTabs?: string
  hidesSalePrices?: boolean

  /** Users without a coupon are offered one, in place of the price from customer service. */
  givesCoupon?: boolean
  /** The coupon is shown on a card that counts down its time, and the footer shows no sums. */
  showsCouponCard?: boolean
  /** Questions about packages with a coached course also go to the chat, not to WeChat. */
  consultsInChat?: boolean
  /** Users buy single subjects of tagged packages. Other packages are sold on the product page, except printed ones on Android. */
  sellsBySubject?: boolean
  /** In the mini-program, the buy button logs users in with WeChat and then continues with the purchase. */
  logsInByOneTap?: boolean
  /** The page on which owners of a tagged package study. */
  studyPage?: string
}

const plain: PackageBrand = { linksCourses: true, showsBank: true, home: BrandPages.BANK_TAB }

export const packageBrand = areaBrand('package', plain)
