import { ownPageOr } from '@/manifest'
import { Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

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

const ownTabOrHome = (tab: string) => ownPageOr(tab, Pages.MATERIALS_HOME)

const plain: MaterialBrand = {
  detailTitle: '知识集锦',
  describesBooks: false,
  sharesToUnlock: false,
  opensOwnTexts: false,
  groupRuleCode: 'mochu_mcyw_groupActivityRule',
  tracksGroupShares: false,
  keepsGuidesAsArticles: false,
}

const sites: Record<number, Partial<MaterialBrand>> = {
  34: { followCode: 'jfc_xcx_gzhQrcode' },
  50: {
    detailTitle: '资料详情',
    describesBooks: true,
    sharesToUnlock: true,
    opensOwnTexts: true,
    materialsTab: ownTabOrHome('/pages/mochu_yw/doc/index/index'),
    tracksGroupShares: true,
    keepsGuidesAsArticles: true,
  },
}

const apps: Record<number, Partial<MaterialBrand>> = {
  166736: {
    opensOwnTexts: true,
    materialsTab: ownTabOrHome('/pages/jfc_sg/doc/index/index'),
    groupRuleCode: 'jfc_xcx_sggroupActivityRule',
  },
}

const forms: Record<string, Partial<MaterialBrand>> = { tkxcx: { followCode: 'thz_xcx_gzhQrcode' } }

const materialBrandOf = ({ siteId, appId = 0, appPtType = '' }: BrandSettings): MaterialBrand =>
  ({ ...plain, ...forms[appPtType], ...apps[appId], ...sites[siteId] })

export const materialBrand = materialBrandOf(siteConfig)
