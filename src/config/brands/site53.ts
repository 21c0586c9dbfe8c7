import type { SiteAreas } from '../areaBrand'
import { choicesEndAt, PLAIN_CATALOGUE, PLAIN_HOME } from '../brandPages'
import { BrandPages } from '../pages'
import { EXAM_HEAD } from './heads'

/** 墨川会计 */
export const site53: SiteAreas = {
  bank: { ...choicesEndAt(PLAIN_HOME), otherExam: { text: '选择其它考试', url: PLAIN_CATALOGUE, keepsSource: false } },
  course: { offers: 'brand', list: 'brand', shortcutsCode: undefined, head: EXAM_HEAD, needsRegion: true, hidesRegionInList: true },
  estimation: {},
  material: {},
  mine: {
    putsCoursesFirst: true,
    searchBox: 'cardHolders',
    offersMembership: true,
    hasOwnBanks: false,
    ownTabBar: 'always',
    contactCode: 'mochu_mckj_kefuQRcode',
    explainedCoin: '学币',
    couponHome: 'brand',
  },
  ownBank: { afterChoice: PLAIN_HOME, asksForSubject: false },
  package: { showsBank: false, home: BrandPages.COURSE_TAB },
  paper: {},
  practice: {},
  promotion: {},
  search: {},
  shop: { offersTellRegion: true, showsOfferFigures: false },
}
