import { areaBrand } from './areaBrand'
import { Pages } from './pages'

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
  miniProgramNeedsLogin: boolean
  materialsPage: string
  /** Opens a material that is a text. */
  textMaterialPage: string

  reviewIcon?: string

}

export interface EstimationBrand {
  /** Whose papers are listed: a fixed class, or the user's exam; otherwise their subject. */
  listed?: { id: number, name: string } | 'exam'
  /** Exams that are listed under one name, with a switch between them. */
  examsUnderOneName?: { name: string, exams: { id: number, name: string }[] }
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

const plain: PaperBrand = {
  listsAllYears: false,
  hasYearBar: true,
  offersPackages: false,
  offersReading: true,
  offersDownload: false,
  miniProgramNeedsLogin: false,
  materialsPage: Pages.MATERIALS,
  textMaterialPage: Pages.MATERIAL,
}

export const paperBrand = areaBrand('paper', plain)

export const estimationBrand = areaBrand('estimation', {
  noticesCode: () => 'jfc_exam_architectScore_config',
  logsInByWeChat: true,
  startsHelp: false,
})
