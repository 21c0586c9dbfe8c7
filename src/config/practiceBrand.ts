import type { SiteConfig } from './siteConfig'
import { siteConfig } from './siteConfig'

/** How the brands differ in the ways to practise. It stands apart from `brand`, which the start has to load. */
export interface PracticeBrand {
  /** The knowledge points have the plain tree that hosts the rule of their exercises. */
  hasExerciseTree: boolean
  /** Practice goes through a whole set, question by question. No papers are put together, so nothing points to a rule. */
  goesOneByOne: boolean
  /** The user says whether their written answer was right. */
  marksOwnAnswers: boolean
  /** Who has answered a whole set is praised and led on to this page. */
  afterWholeSet?: string
  /** The rule dialog sells the bank the way its refusals do, not on the membership page. */
  sellsBankInRule: boolean
  /** A chosen chip is filled, not tinted. */
  hasFilledChips: boolean
}

const plain: PracticeBrand = {
  hasExerciseTree: false,
  goesOneByOne: false,
  marksOwnAnswers: false,
  sellsBankInRule: false,
  hasFilledChips: false,
}

const sites: Record<number, Partial<PracticeBrand>> = {
  34: { hasExerciseTree: true },
  50: {
    hasExerciseTree: true,
    goesOneByOne: true,
    marksOwnAnswers: true,
    afterWholeSet: '/pages/mochu_yw/main/index/index',
    sellsBankInRule: true,
    hasFilledChips: true,
  },
}

const apps: Record<number, Partial<PracticeBrand>> = {
  166736: { hasExerciseTree: true, sellsBankInRule: true },
  166854: { sellsBankInRule: true },
}

const practiceBrandOf = ({ siteId, appId = 0 }: SiteConfig): PracticeBrand => ({ ...plain, ...apps[appId], ...sites[siteId] })

export const practiceBrand = practiceBrandOf(siteConfig)
