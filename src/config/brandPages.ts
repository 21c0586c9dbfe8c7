/*
 * Settles at load time which address each brand-specific home or catalogue has in this build, so
 * the brand tables can use the constants as plain strings. Homes mostly fall back to the brand's
 * bank tab, and catalogues to the common catalogue.
 */
import { ownPageOr } from '@/manifest'
import { BrandPages, Pages } from './pages'

/** Pages that only some brands have, each with the common page that replaces it if this build lacks it. */
export const PLAIN_HOME = ownPageOr('/pages/main/exam/indexMj/indexMj', BrandPages.BANK_TAB)
export const SCHOOL_HOME = ownPageOr('/pages/mochu_zk/main/index/index', BrandPages.BANK_TAB)
export const MEDICAL_HOME = ownPageOr('/pages/mochu_yw/main/index/index', BrandPages.BANK_TAB)
export const SINGLE_EXAM_HOME = ownPageOr('/pages/jfctkmj/exam/index/index', BrandPages.BANK_TAB)
/**
 * Falls back to the fixed home of the bank, not to a tab whose address still holds "-".
 */
export const SUBJECT_HOME = ownPageOr('/pages/main/exam/index/index', Pages.BANK_HOME)
export const PLAIN_CATALOGUE = ownPageOr('/pages/main/exam/subjectAllMj/subjectAllMj', Pages.CATALOGUE)
export const SCHOOLS = ownPageOr('/pages/mochu_zk/exam/subjectAll/subjectAll', Pages.CATALOGUE)
export const MEDICAL_CATALOGUE = ownPageOr('/pages/mochu_yw/exam/choose/choose', Pages.CATALOGUE)

/**
 * Leaves `afterExam` unset. Fields written after the spread win over these three.
 */
export const choicesEndAt = (home: string) => ({ afterSubject: home, afterRegion: home, afterPlan: home })
