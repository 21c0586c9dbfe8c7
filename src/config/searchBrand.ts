import { areaBrand } from './areaBrand'
import { BrandPages, Pages } from './pages'

/** The catalogues in which the combined search can look. */
export type Catalogue = 'questions' | 'banks' | 'courses' | 'materials'

/** How the brands differ in the combined search and in the AI. */
export interface SearchBrand {
  /** The catalogues in which this brand's search looks. */
  catalogues: Catalogue[]
  /** The text in the empty search box, if the search is not for questions. */
  prompt?: string
  /** Search by photo and by voice is offered in the search box (`hasMediaButtons`) and in a bar below the hits. */
  hasMediaButtons: boolean
  hasBottomBar: boolean
  /** The search finds only courses of the exam in the settings, or also only courses for the user's region. */
  coursesByExam: boolean
  coursesByRegion: boolean
  /** Materials that are texts open on their own page. */
  hasTextMaterials: boolean
  /** The page that opens for a bank that the search has found. */
  bankHome: string
  /** The page that opens when the user leaves the chat and there is no page below it. */
  chatHome: string
  /** The page that the home button below a stored AI answer opens, if it is not `searchHome`. */
  storedAnswerHome?: string
  /** The page of an outside question also offers the ways to search. */
  framesOutsideQuestion: boolean
}

const plain: SearchBrand = {
  catalogues: ['questions', 'banks', 'courses'],
  hasMediaButtons: true,
  hasBottomBar: true,
  coursesByExam: false,
  coursesByRegion: false,
  hasTextMaterials: false,
  bankHome: Pages.BANK_HOME,
  chatHome: BrandPages.SEARCH_TAB,
  framesOutsideQuestion: false,
}

export const searchBrand = areaBrand('search', plain)
