import { ownPageOr } from '@/manifest'
import { BrandPages, Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

/** How the brands differ on the way to a bank and in it. */
export interface BankBrand {
  /** A tap on an exam chooses its first subject, without the list. */
  picksExamAtOnce: boolean
  /** Without an exam, the back key leads from the catalogue to a tab. */
  holdsBackKey: boolean
  catalogueAd?: string
  /** The subject list is always that of the stored major, of the stored exam, or of the configured one. */
  fixedExam?: 'major' | 'stored' | 'configured'
  /** The button under the subjects; `keepsSource` when its page, too, leads back to the caller. */
  otherExam?: { text: string, url: string, keepsSource: boolean }
  /** The region comes before everything else, and leads on to the schools or to the configured exam. */
  regionLeadsTo?: 'schools' | 'exam'
  /** Where each choice ends. */
  afterExam: string
  afterSubject: string
  afterRegion: string
  /** And where a study plan leads once it is saved. */
  afterPlan: string

  /** What the tab shows besides the practice. */
  tabExtra?: 'guides' | 'materials'
  recommendsCode: string

  /** The banner of the bank home. */
  homeAd?: string
  homeAdInMiniProgram?: string
  /** The mini-program does not ask who is logged out to follow an exam. */
  sparesStrangers?: boolean
  /** Where the bank home's arrow leads. */
  homeBack: string
  /** A link to the bank home only chooses the subject, and goes on to the brand's own home. */
  linksLeadHome: boolean
  hasPhotoTile: boolean
}

export const PLAIN_HOME = ownPageOr('/pages/main/exam/indexMj/indexMj', BrandPages.BANK_TAB)
export const SCHOOL_HOME = ownPageOr('/pages/mochu_zk/main/index/index', BrandPages.BANK_TAB)
export const MEDICAL_HOME = ownPageOr('/pages/mochu_yw/main/index/index', BrandPages.BANK_TAB)
export const SINGLE_EXAM_HOME = ownPageOr('/pages/jfctkmj/exam/index/index', BrandPages.BANK_TAB)
export const SUBJECT_HOME = ownPageOr('/pages/main/exam/index/index', Pages.BANK_HOME)
export const PLAIN_CATALOGUE = ownPageOr('/pages/main/exam/subjectAllMj/subjectAllMj', Pages.CATALOGUE)
export const SCHOOLS = ownPageOr('/pages/mochu_zk/exam/subjectAll/subjectAll', Pages.CATALOGUE)
const MEDICAL_CATALOGUE = ownPageOr('/pages/mochu_yw/exam/choose/choose', Pages.CATALOGUE)
/** Where the settings name no exam for a brand that has only one, an exam is chosen the common way. */
export const HAS_ONE_EXAM = siteConfig.examClassId > 0

const otherExam = (url: string, keepsSource: boolean) => ({ text: '选择其它考试', url, keepsSource })
const endsAt = (home: string) => ({ afterSubject: home, afterRegion: home, afterPlan: home })

const plain: BankBrand = {
  picksExamAtOnce: false,
  holdsBackKey: true,
  otherExam: otherExam(Pages.CATALOGUE, true),
  afterExam: Pages.BANK_HOME,
  ...endsAt(Pages.BANK_HOME),
  tabExtra: 'guides',
  recommendsCode: 'jfc_xcx_homeMenu',
  homeBack: BrandPages.BANK_TAB,
  linksLeadHome: false,
  hasPhotoTile: true,
}

const sites: Record<number, Partial<BankBrand>> = {
  1: { homeAd: 'thz_thzapp_examIndexTopAdv' },
  34: {
    picksExamAtOnce: true,
    catalogueAd: 'jfc_app_useradvice',
    afterExam: BrandPages.BANK_TAB,
    tabExtra: 'materials',
    homeAd: 'jfc_app_examIndexTopAdv913',
    homeAdInMiniProgram: 'jfc_xcx_examIndexTopAdv',
    sparesStrangers: true,
    linksLeadHome: true,
  },
  48: {
    fixedExam: 'major',
    otherExam: { text: '选择其它专业', url: SCHOOLS, keepsSource: false },
    regionLeadsTo: 'schools',
    afterExam: BrandPages.BANK_TAB,
    afterSubject: BrandPages.BANK_TAB,
    afterPlan: SCHOOL_HOME,
    homeBack: SCHOOL_HOME,
  },
  49: {
    ...HAS_ONE_EXAM && { fixedExam: 'configured', otherExam: undefined, regionLeadsTo: 'exam' },
    afterSubject: BrandPages.BANK_TAB,
    afterRegion: SCHOOL_HOME,
    afterPlan: SCHOOL_HOME,
    homeBack: SCHOOL_HOME,
  },
  50: {
    fixedExam: 'stored',
    otherExam: otherExam(MEDICAL_CATALOGUE, true),
    afterExam: BrandPages.BANK_TAB,
    afterSubject: BrandPages.BANK_TAB,
    afterPlan: MEDICAL_HOME,
    homeBack: MEDICAL_HOME,
  },
  53: { ...endsAt(PLAIN_HOME), otherExam: otherExam(PLAIN_CATALOGUE, false) },
}

const apps: Record<number, Partial<BankBrand>> = {
  166666: { afterSubject: BrandPages.BANK_TAB, afterRegion: Pages.BANK_TAB, afterPlan: SUBJECT_HOME },
  166736: { afterSubject: BrandPages.BANK_TAB, afterPlan: SUBJECT_HOME },
}

const forms: Record<string, Partial<BankBrand>> = {
  stpt: { tabExtra: undefined },
  tkpt: { holdsBackKey: false },
  tkptmj: { ...endsAt(PLAIN_HOME), holdsBackKey: false, otherExam: undefined },
  jfctkpt: { ...endsAt(SINGLE_EXAM_HOME), otherExam: undefined },
  tkxcx: {
    picksExamAtOnce: true,
    afterExam: BrandPages.BANK_TAB,
    afterSubject: BrandPages.BANK_TAB,
    tabExtra: 'materials',
    recommendsCode: 'jfc_xcx_thzTkHomeMenu',
    hasPhotoTile: false,
  },
}

const bankBrandOf = ({ siteId, appId = 0, appPtType = '', appPtNew }: BrandSettings): BankBrand => ({
  ...plain,
  ...apps[appId],
  ...forms[appPtType],
  ...appPtType === 'tkptmj' && appPtNew && endsAt(Pages.BANK_HOME),
  ...sites[siteId],
})

export const bankBrand = bankBrandOf(siteConfig)
