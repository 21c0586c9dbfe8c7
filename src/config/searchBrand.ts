import { areaBrand } from './areaBrand'
import { BrandPages, Pages } from './pages'

/** What the combined search can look through. */
export type Catalogue = 'questions' | 'banks' | 'courses' | 'materials'

/** How the combined search and the AI differ between brands, by name. */
export interface SearchBrand {
  /** Those that it does look through. */
  catalogues: Catalogue[]
  /** What the empty box asks for, where that is no question. */
  prompt?: string
  /** Photo and voice are offered where one types, and in a bar below the hits. */
  hasMediaButtons: boolean
  hasBottomBar: boolean
  /** Only the courses of the brand's exam are found, or of the user's region too. */
  coursesByExam: boolean
  coursesByRegion: boolean
  /** A material that is rich text has a page of its own. */
  hasTextMaterials: boolean
  /** Where a bank that was found opens. */
  bankHome: string
  /** Where the chat leaves to when its page stands alone. */
  chatHome: string
  /** Where the home button under a stored AI answer leads, if not where that of the other search pages does. */
  storedAnswerHome?: string
  /** The ways to search stand around a question of the outside service. */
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
