import { areaBrand } from './areaBrand'

/** How the brands differ in their study materials and guides. */
export interface MaterialBrand {
  detailTitle: string
  /** The page of a book has a tab with the description, beside the contents. */
  describesBooks: boolean
  /** Users have to share a free material before they can open it. */
  sharesToUnlock: boolean
  /** In the list of the user's own materials, too, texts open on the page for texts. */
  opensOwnTexts: boolean
  /** The brand's own tab of materials, which the page of a text links to. */
  materialsTab?: string
  /** Code of the ad with the picture that leads to the brand's WeChat account. */
  followCode?: string
  groupRuleCode: string
  /** Invitations to a group name a promotion channel. */
  tracksGroupShares: boolean
  /** The guides are articles on the brand's website. */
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
