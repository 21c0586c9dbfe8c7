import { areaBrand } from './areaBrand'
import { BrandPages, Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

/** How the brands differ in the banks that users make, and in the list of all their banks. */
export interface OwnBankBrand {
  searchTitle: string
  /** The search in an own bank offers the camera, and the search of all questions. */
  offersOtherSearches: boolean
  recommendsComputer: boolean
  /** An own bank stays in the category of the exam before it. */
  keepsCategory: boolean
  chooserOffersUpload: boolean
  /** Where the editor leads when its bank is not the current one. */
  afterEditing: string
  homeAds?: { app: string, miniProgram: string }

  /** Which lists the user's banks stand in; "always": also when it is empty beside others. */
  lists: { bought: true | 'always', core?: boolean, own?: boolean, followed?: boolean, fixed?: boolean }
  afterChoice: string
  /** Where the subject is open, the list of subjects comes first. */
  asksForSubject: boolean
  /** Where the arrow leads who was sent for an exam and has chosen none; missing where it simply goes back. */
  homeWithoutExam?: string
}

const plain: OwnBankBrand = {
  searchTitle: '锦帆册',
  offersOtherSearches: true,
  recommendsComputer: false,
  keepsCategory: false,
  chooserOffersUpload: false,
  afterEditing: BrandPages.BANK_TAB,
  lists: { bought: true, own: true, followed: true },
  afterChoice: Pages.BANK_HOME,
  asksForSubject: true,
  homeWithoutExam: BrandPages.BANK_TAB,
}

export const ownBankBrandOf = (settings: BrandSettings) => areaBrand('ownBank', plain, settings)

export const ownBankBrand = ownBankBrandOf(siteConfig)
