import { SUBJECT_HOME } from './bankBrand'
import { Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

/** How the brands differ in invitations, groups and promotion links. */
export interface PromotionBrand {
  /** A study group is shared as a web page, not as a card of the mini-program. */
  sharesTeamAsWebPage: boolean
  /** Where somebody goes who has joined the study group of a subject. */
  teamHome: string
  /** What the reminder of a group of buyers opens. */
  reminderPage: string
  /** A link to the core questions leads to the level game instead. */
  hasLevelGame: boolean
}

const plain: PromotionBrand = {
  sharesTeamAsWebPage: false,
  teamHome: Pages.BANK_HOME,
  reminderPage: 'pages/-/main/index/index',
  hasLevelGame: false,
}

const school: Partial<PromotionBrand> = { reminderPage: 'pages/mochu_zk/main/index/index' }

const sites: Record<number, Partial<PromotionBrand>> = {
  34: { reminderPage: 'pages/main/exam/tkIndex/tkIndex', hasLevelGame: true },
  48: school,
  49: school,
  50: { reminderPage: 'pages/mochu_yw/main/index/index' },
}

const apps: Record<number, Partial<PromotionBrand>> = {
  166666: { teamHome: SUBJECT_HOME },
}

const forms: Record<string, Partial<PromotionBrand>> = {
  tkptmj: { sharesTeamAsWebPage: true },
  jfctkpt: { reminderPage: 'pages/jfctkmj/exam/index/index' },
}

const promotionBrandOf = ({ siteId, appId = 0, appPtType = '' }: BrandSettings): PromotionBrand =>
  ({ ...plain, ...apps[appId], ...sites[siteId], ...forms[appPtType] })

export const promotionBrand = promotionBrandOf(siteConfig)
