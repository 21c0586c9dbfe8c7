import type { SiteAreas } from '../areaBrand'

/** 题海舟 */
export const site1: SiteAreas = {
  bank: { homeAd: 'thz_thzapp_examIndexTopAdv' },
  course: { studentAd: 'thz_thzapp_courseIndexadv0822' },
  estimation: {},
  material: {},
  mine: {},
  ownBank: { recommendsComputer: true },
  package: {},
  paper: {},
  practice: {},
  promotion: {},
  search: {},
  shop: { offersAreasWith: ['Course'], introCode: 'thz_thzapp_introduce' },
}
