import { ownPageOr } from '@/manifest'
import { Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

/** How the brands differ before a paper is sat and after it. */
export interface PaperBrand {
  /** The past papers of all years come first, under a tab of their own. */
  listsAllYears: boolean
  hasYearBar: boolean
  /** What the lists of years and of papers are asked besides. */
  yearFields?: { isHeji: 1 }
  listFields?: { ztfreeFlag: 1 }

  /** What a paper's page offers besides other papers. */
  offersPackages: boolean
  offersReading: boolean
  offersDownload: boolean
  /** In the mini-program who is logged out can't start a paper, and collects one by way of WeChat. */
  guardsMiniProgram: boolean
  materialsPage: string
  /** Opens a material that is a text. */
  textMaterialPage: string

  reviewIcon?: string

  estimation: EstimationBrand
}

export interface EstimationBrand {
  /** Whose papers are listed: a fixed class, or the user's exam; otherwise their subject. */
  listed?: { id: number, name: string } | 'exam'
  /** Exams that are listed under one name, with a switch between them. */
  twins?: { name: string, exams: { id: number, name: string }[] }
  /** The brand's logo stands on the banner. */
  hasLogo?: boolean
  ad?: string
  noticesCode: (classId: number) => string
  /** Who is logged out is taken to WeChat, not to the login page. */
  logsInByWeChat: boolean
  /** The brand estimates on a page of its own, not in a test; empty in a build that lacks the page. */
  ownPage?: string
  /** Leads to the brand's channel and to its group of candidates. */
  contactPage?: string
  /** A link may start the help of friends. */
  startsHelp: boolean
}

const estimation: EstimationBrand = { noticesCode: () => 'jfc_exam_architectScore_config', logsInByWeChat: true, startsHelp: false }

const plain: PaperBrand = {
  listsAllYears: false,
  hasYearBar: true,
  offersPackages: false,
  offersReading: true,
  offersDownload: false,
  guardsMiniProgram: false,
  materialsPage: Pages.MATERIALS,
  textMaterialPage: Pages.MATERIAL,
  estimation,
}

const school: Partial<PaperBrand> = { offersPackages: true }

const sites: Record<number, Partial<PaperBrand>> = {
  34: {
    listsAllYears: true,
    offersReading: false,
    guardsMiniProgram: true,
    estimation: { ...estimation, listed: { id: 23252, name: '一级建造师' }, hasLogo: true, ad: 'jfc_xcx_architectScoreAdv' },
  },
  48: school,
  49: school,
  50: {
    listsAllYears: true,
    yearFields: { isHeji: 1 },
    listFields: { ztfreeFlag: 1 },
    offersPackages: true,
    offersDownload: true,
    materialsPage: ownPageOr('/pages/mochu_yw/doc/index/index', Pages.MATERIALS),
    textMaterialPage: ownPageOr(Pages.TEXT_MATERIAL, Pages.MATERIAL),
    reviewIcon: '/zhixue/report_btn_icon.png',
    estimation: {
      listed: 'exam',
      twins: { name: '护考', exams: [{ id: 31169, name: '护理学初级（师）' }, { id: 31187, name: '护士执业资格' }] },
      ad: 'mochu_mcyw_xcx_onlineScore',
      noticesCode: classId => `onlineScore_config_${classId}`,
      logsInByWeChat: false,
      ownPage: ownPageOr('/sub/exam/mochu_yw/testGufen/testGufen', ''),
      contactPage: ownPageOr('/sub/exam/mochu_yw/teachAdd/teachAdd', Pages.CONTACT),
      startsHelp: true,
    },
  },
}

const apps: Record<number, Partial<PaperBrand>> = { 166736: { listsAllYears: true, hasYearBar: false } }

const paperBrandOf = ({ siteId, appId = 0 }: BrandSettings): PaperBrand =>
  ({ ...plain, ...apps[appId], ...sites[siteId] })

export const paperBrand = paperBrandOf(siteConfig)
