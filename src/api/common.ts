import type { SubjectList } from './areas'
import type { CourseFavourite } from './course'
import type { Fields } from './endpoint'
import { endpoint, listEndpoint, rowsEndpoint } from './endpoint'
import type { FavouriteQuery, Favourites, KeptClass } from './kept'

export interface SubjectRow {
  id: number
  code: string
  name: string
  shortName: string
  classPath: string
  xcounts: number
  /** How many mock papers it has, and how many questions on its knowledge points. */
  mcounts?: number
  lcounts?: number
  isCollege?: number
  /** What the subject was called before. */
  historyName?: string
  /** Questions by region; the whole country counts under "quanguo". */
  jsonProvinceXcounts?: Record<string, number>
}

/** The exam or subject that has a code. An exam's `examName` is empty. */
export type NamedClass = Pick<SubjectRow, 'id' | 'name' | 'classPath'> & { examName: string }

/** An ad of the list that the service keeps under an ad code. Every field may be missing. */
export interface Ad {
  imgUrl?: string
  url?: string
  /** What a tap does: "wxgzh", "student", "login" and "subchoose"; anything else opens the mini-program or the address. */
  type?: string
  /** A WeChat mini-program and its page. */
  wxCode?: string
  wxPath?: string
  /** Under which its taps are recorded. */
  fid?: number | string
  /** Under which the app remembers that the user closed it. */
  adKey?: string | number
  /** Draws the mark "广告 ×", which closes it. */
  isAdMark?: number | boolean
  /** For how many days it stays closed; one by default. */
  closeday?: number | string
  /** The phones that it is for: "ad" Android, "ios", "all". */
  dev?: string
  /** The exams that it is for. */
  sid?: number[] | number | string
  sname?: string
  /** 1 switches on what the app draws by itself under the ad's code. */
  isOpen?: number
  /** "question": the level game. */
  activity?: string
  tips?: string
  txt?: string
  txt2?: string
  redtxt?: string
  rednum?: number | string
}

/** Favourites, ad content by code, feedback, class trees, server configuration by code. */
export const Common = {
  ADD: endpoint<{ questionId: number, resId: number | string, resName: string, type: '1' } | CourseFavourite>('common/favorite/add'),
  CANCEL: endpoint<{ id: number, type: number }>('common/favorite/cancel'),
  CLEAR: endpoint('common/favorite/clear'),
  LIST: endpoint<FavouriteQuery, Favourites>('common/favorite/list'),
  GET_BY_CODE: endpoint<string, unknown>('common/ad/getByCode'),
  FEEDBACK_SUBMIT: endpoint('common/feedBack/submit'),
  GET_CLASS: rowsEndpoint<{ tclassId: number | string, lv: number } & Fields, SubjectList>('exam/common/getSearchTClassTree'),
  GET_CLASS_TREE: endpoint('exam/common/getTClassTree'),
  GET_CONFIG_BY_CODE: endpoint<{ code: string }, { configJson: string }>('exam/common/getConfigByCode'),
  FAVORITE_TCLASS_TAB: listEndpoint<Record<string, never>, KeptClass>('common/favorite/favoriteTclassTab'),
  GET_TCLASS_BY_CODE: endpoint<{ code: string }, NamedClass>('/exam/common/getTClassByCode'),
}
