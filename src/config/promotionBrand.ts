import { ownPageOr } from '@/manifest'
import { BANK_HOME } from './bankBrand'
import type { SiteConfig } from './siteConfig'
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

const REMINDER_PAGES: Record<number, string> = {
  34: 'pages/main/exam/tkIndex/tkIndex',
  48: 'pages/mochu_zk/main/index/index',
  49: 'pages/mochu_zk/main/index/index',
  50: 'pages/mochu_yw/main/index/index',
}

const promotionBrandOf = ({ siteId, appId, appPtType }: Pick<SiteConfig, 'siteId' | 'appId' | 'appPtType'>): PromotionBrand => ({
  sharesTeamAsWebPage: appPtType === 'tkptmj',
  teamHome: appId === 166666 ? ownPageOr('/pages/main/exam/index/index', BANK_HOME) : BANK_HOME,
  reminderPage: appPtType === 'jfctkpt' ? 'pages/jfctkmj/exam/index/index' : REMINDER_PAGES[siteId] ?? 'pages/-/main/index/index',
  hasLevelGame: siteId === 34,
})

export const promotionBrand = promotionBrandOf(siteConfig)
