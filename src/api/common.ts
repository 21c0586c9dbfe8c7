import type { Fields } from './endpoint'
import { endpoint } from './endpoint'

export interface SubjectRow {
  id: number
  code: string
  name: string
  shortName: string
  classPath: string
  xcounts: number
  isCollege?: number
  /** Questions by region; the whole country counts under "quanguo". */
  jsonProvinceXcounts?: Record<string, number>
}

/** Favourites, ad content by code, feedback, class trees, server configuration by code. */
export const Common = {
  ADD: endpoint<{ questionId: number, resId: number, resName: string, type: '1' }>('common/favorite/add'),
  CANCEL: endpoint('common/favorite/cancel'),
  CLEAR: endpoint('common/favorite/clear'),
  LIST: endpoint('common/favorite/list'),
  GET_BY_CODE: endpoint<string, unknown>('common/ad/getByCode'),
  FEEDBACK_SUBMIT: endpoint('common/feedBack/submit'),
  GET_CLASS: endpoint<{ tclassId: number | string, lv: number } & Fields, { data?: SubjectRow[] }>('exam/common/getSearchTClassTree'),
  GET_CLASS_TREE: endpoint('exam/common/getTClassTree'),
  GET_CONFIG_BY_CODE: endpoint('exam/common/getConfigByCode'),
  FAVORITE_TCLASS_TAB: endpoint('common/favorite/favoriteTclassTab'),
  GET_TCLASS_BY_CODE: endpoint('/exam/common/getTClassByCode'),
}
