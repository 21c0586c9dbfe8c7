import { areaBrand } from './areaBrand'
import { choicesEndAt } from './brandPages'
import { BrandPages, Pages } from './pages'

/** How the brands differ in choosing a question bank, and in the bank itself. */
export interface BankBrand {
  /** A tap on an exam chooses the exam's first subject, without showing the list of subjects. */
  picksExamAtOnce: boolean
  catalogueAd?: string
  /** The button below the list of subjects. `keepsSource`: after a choice on its page, users return to the page that asked for an exam. */
  otherExam?: { text: string, url: string, keepsSource: boolean }
  /** The page that opens after the choice of an exam, a subject or a region. */
  afterExam: string
  afterSubject: string
  afterRegion: string
  /** The page that opens after a study plan was saved. */
  afterPlan: string

  /** The sections that the tab 刷题 shows below the practice: materials, then guides. */
  tabHasMaterials: boolean
  tabHasGuides: boolean
  recommendsCode: string

  /** Code of the ad on the home of a bank. */
  homeAd?: string
  homeAdInMiniProgram?: string
  /** In the mini-program, only logged-in users are asked to follow an exam. */
  followNeedsLogin?: boolean
  /** The page to which the back arrow on the home of a bank leads. */
  homeBack: string
  /** A link to the home of a bank only chooses the subject, and then opens the brand's own home. */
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
