import { areaBrand } from './areaBrand'
import { choicesEndAt } from './brandPages'
import { BrandPages, Pages } from './pages'

/** How the brands differ on the way to a bank and in it. */
export interface BankBrand {
  /** A tap on an exam chooses its first subject, without the list. */
  picksExamAtOnce: boolean
  catalogueAd?: string
  /** The button under the subjects; `keepsSource` when its page, too, leads back to the caller. */
  otherExam?: { text: string, url: string, keepsSource: boolean }
  /** Where each choice ends. */
  afterExam: string
  afterSubject: string
  afterRegion: string
  /** And where a study plan leads once it is saved. */
  afterPlan: string

  /** What the tab shows besides the practice; the materials go before the guides. */
  tabHasMaterials: boolean
  tabHasGuides: boolean
  recommendsCode: string

  /** The banner of the bank home. */
  homeAd?: string
  homeAdInMiniProgram?: string
  /** The mini-program offers to follow an exam only to who is logged in. */
  followNeedsLogin?: boolean
  /** Where the bank home's arrow leads. */
  homeBack: string
  /** A link to the bank home only chooses the subject, and goes on to the brand's own home. */
  linksLeadHome: boolean
  hasPhotoTile: boolean
}

const plain: BankBrand = {
  picksExamAtOnce: false,
  otherExam: { text: '选择其它考试', url: Pages.CATALOGUE, keepsSource: true },
  afterExam: Pages.BANK_HOME,
  ...choicesEndAt(Pages.BANK_HOME),
  tabHasMaterials: false,
  tabHasGuides: true,
  recommendsCode: 'jfc_xcx_homeMenu',
  homeBack: BrandPages.BANK_TAB,
  linksLeadHome: false,
  hasPhotoTile: true,
}

export const bankBrand = areaBrand('bank', plain)
