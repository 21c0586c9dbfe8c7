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
  /** Numbers of mock papers (`mcounts`) and of questions on knowledge points (`lcounts`). */
  mcounts?: number
  lcounts?: number
  isCollege?: number
  /** The subject's former name. */
  historyName?: string
  /** Number of questions by region. The key for the whole country is "quanguo". */
  jsonProvinceXcounts?: Record<string, number>
}

/** The exam or subject with a certain code. For an exam, `examName` is empty. */
export type NamedClass = Pick<SubjectRow, 'id' | 'name' | 'classPath'> & { examName: string }

/** One ad of the list that the service returns for an ad code. Every field may be missing. */
export interface Ad {
  imgUrl?: string
  url?: string
  /** The action of a tap: "wxgzh", "student", "login" or "subchoose". Any other value opens the mini-program or the address. */
  type?: string
  /** A WeChat mini-program and its page. */
  wxCode?: string
  wxPath?: string
  /** The id under which taps on the ad are recorded. */
  fid?: number | string
  /** The key under which the app remembers that the user closed the ad. */
  adKey?: string | number
  /** Whether the ad shows the mark "广告 ×", with which the user closes the ad. */
  isAdMark?: number | boolean
  /** Number of days for which a closed ad is not shown again; 1 by default. */
  closeday?: number | string
  /** The phones that show the ad: "ad" for Android, "ios", or "all". */
  dev?: string
  /** Ids of the exams for which the ad is shown. */
  sid?: number[] | number | string
  sname?: string
  /** 1: the app shows its own banner in place of an ad. */
  isOpen?: number
  /** "question": an ad for the level game. */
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
