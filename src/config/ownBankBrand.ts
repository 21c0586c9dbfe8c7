import { areaBrand } from './areaBrand'
import { BrandPages, Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

/** How the brands differ in the banks that users make, and in the list of all the user's banks. */
export interface OwnBankBrand {
  searchTitle: string
  /** The search in an own bank also offers the camera and the search in all questions. */
  offersOtherSearches: boolean
  recommendsComputer: boolean
  /** After the choice of an own bank, the category of the previous exam stays chosen. */
  keepsCategory: boolean
  chooserOffersUpload: boolean
  /** The page that opens after the editor, if the edited bank is not the chosen one. */
  afterEditing: string
  homeAds?: { app: string, miniProgram: string }

  /** The lists of banks that the page shows. "always": the list is shown even if it is empty and others are not. */
  lists: { bought: true | 'always', core?: boolean, own?: boolean, followed?: boolean, fixed?: boolean }
  afterChoice: string
  /** If the choice of a bank leaves the subject open, users see the list of subjects first. */
  asksForSubject: boolean
  /** The page that the back arrow opens for users who were sent here to choose an exam and have none. Without it: the page below. */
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
