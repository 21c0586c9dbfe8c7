import { areaBrand } from './areaBrand'
import { Pages } from './pages'

/** How the brands differ in the pages before and after a test. */
export interface PaperBrand {
  /** The first tab of the past papers shows the papers of all years. */
  listsAllYears: boolean
  hasYearBar: boolean
  /** Further fields of the requests for the lists of years and of papers. */
  yearFields?: { isHeji: 1 }
  listFields?: { ztfreeFlag: 1 }

  /** The offers on the page of a paper, besides other papers. */
  offersPackages: boolean
  offersReading: boolean
  offersDownload: boolean
  /** In the mini-program, logged-out users can't start a paper. To collect a paper, they log in with WeChat. */
  miniProgramNeedsLogin: boolean
  materialsPage: string
  /** The page that opens materials that are texts. */
  textMaterialPage: string

  reviewIcon?: string

}

export interface EstimationBrand {
  /** The papers in the list: of a fixed exam, or of the user's exam. Without a value: of the user's subject. */
  listed?: { id: number, name: string } | 'exam'
  /** Exams that the page shows under one name, with a switch between them. */
  examsUnderOneName?: { name: string, exams: { id: number, name: string }[] }
  /** The banner shows the brand's logo. */
  hasLogo?: boolean
  ad?: string
  noticesCode: (classId: number) => string
  /** Logged-out users log in with WeChat, not on the login page. */
  logsInByWeChat: boolean
  /** The brand's own page for score estimation, in place of a test. Empty if this build lacks the page. */
  ownPage?: string
  /** The page that leads to the brand's channel and to its group of candidates. */
  contactPage?: string
  /** A link can start a group of friends who help each other. */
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
