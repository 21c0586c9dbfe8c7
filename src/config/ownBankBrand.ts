import { MEDICAL_HOME, PLAIN_HOME, SCHOOL_HOME, SINGLE_EXAM_HOME } from './bankBrand'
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
  /** How a bought bank is chosen: with its term and its region, by its path alone, or by what its order says. */
  choosesBought: 'checked' | 'byPath' | 'bySchool' | 'byRegion'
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
  choosesBought: 'checked',
  afterChoice: Pages.BANK_HOME,
  asksForSubject: true,
  homeWithoutExam: BrandPages.BANK_TAB,
}

const school: Partial<OwnBankBrand> = {
  keepsCategory: true,
  chooserOffersUpload: true,
  afterEditing: Pages.MY_BANKS,
  lists: { bought: true, own: true },
  homeWithoutExam: undefined,
}

const endsAt = (afterChoice: string) => ({ afterChoice, asksForSubject: false })

const sites: Record<number, Partial<OwnBankBrand>> = {
  1: { recommendsComputer: true },
  34: { recommendsComputer: true, homeAds: { app: 'jfc_app_examIndexadv', miniProgram: 'jfc_xcx_examIndexadv' } },
  48: { ...school, ...endsAt(SCHOOL_HOME), choosesBought: 'bySchool' },
  49: { ...school, ...endsAt(SCHOOL_HOME), choosesBought: 'byRegion', offersOtherSearches: false },
  50: { ...school, ...endsAt(MEDICAL_HOME), choosesBought: 'byPath', lists: { bought: true, core: true, own: true } },
  53: endsAt(PLAIN_HOME),
}

const apps: Record<number, Partial<OwnBankBrand>> = { 166666: endsAt(BrandPages.BANK_TAB), 166736: endsAt(BrandPages.BANK_TAB) }

const forms: Record<string, Partial<OwnBankBrand>> = {
  tkptmj: { offersOtherSearches: false, lists: { bought: 'always', own: false }, afterChoice: PLAIN_HOME },
  jfctkpt: { lists: { bought: true, fixed: true }, afterChoice: SINGLE_EXAM_HOME, homeWithoutExam: SINGLE_EXAM_HOME },
}

export const ownBankBrandOf = ({ siteId, appId = 0, appPtType = '', appPtNew }: BrandSettings): OwnBankBrand => ({
  ...plain,
  ...forms[appPtType],
  ...appPtType === 'tkptmj' && appPtNew && { lists: { bought: 'always', own: true }, afterChoice: Pages.BANK_HOME },
  ...apps[appId],
  ...sites[siteId],
})

export const ownBankBrand = ownBankBrandOf(siteConfig)
