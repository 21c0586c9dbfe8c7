import { areaBrand } from './areaBrand'
import { Pages } from './pages'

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

export const promotionBrand = areaBrand('promotion', plain)
