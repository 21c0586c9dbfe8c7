import { areaBrand } from './areaBrand'
import { Pages } from './pages'

/** How the brands differ in invitations, groups and promotion links. */
export interface PromotionBrand {
  /** Study groups are shared as a web page, not as a card of the mini-program. */
  sharesTeamAsWebPage: boolean
  /** The page that opens after a user has joined the study group of a subject. */
  teamHome: string
  /** The page that opens from the reminder about a group of buyers. */
  reminderPage: string
  /** A link to the core questions opens the level game instead. */
  hasLevelGame: boolean
}

const plain: PromotionBrand = {
  sharesTeamAsWebPage: false,
  teamHome: Pages.BANK_HOME,
  reminderPage: 'pages/-/main/index/index',
  hasLevelGame: false,
}

export const promotionBrand = areaBrand('promotion', plain)
