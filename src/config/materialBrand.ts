import { areaBrand } from './areaBrand'

/** How the brands differ in their study materials and guides. */
export interface MaterialBrand {
  detailTitle: string
  /** A book's description has a tab beside its catalogue. */
  describesBooks: boolean
  /** A free material opens once the user has shared it. */
  sharesToUnlock: boolean
  /** Among the user's own materials too, a text opens on the page for texts. */
  opensOwnTexts: boolean
  /** The brand's own tab of materials, to which related ones lead on. */
  materialsTab?: string
  /** Code of the ad whose picture leads to the brand's WeChat account. */
  followCode?: string
  groupRuleCode: string
  /** Invitations to a group carry a promotion channel. */
  tracksGroupShares: boolean
  /** Guides are articles of the brand's site. */
  keepsGuidesAsArticles: boolean
}

const plain: MaterialBrand = {
  detailTitle: '知识集锦',
  describesBooks: false,
  sharesToUnlock: false,
  opensOwnTexts: false,
  groupRuleCode: 'mochu_mcyw_groupActivityRule',
  tracksGroupShares: false,
  keepsGuidesAsArticles: false,
}

export const materialBrand = areaBrand('material', plain)
