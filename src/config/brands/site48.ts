import type { SiteAreas } from '../areaBrand'
import { SCHOOLS } from '../brandPages'
import { BrandPages } from '../pages'
import { schools } from './schools'

/** 墨川自考 */
export const site48: SiteAreas = {
  ...schools,
  bank: {
    ...schools.bank,
    otherExam: { text: '选择其它专业', url: SCHOOLS, keepsSource: false },
    afterExam: BrandPages.BANK_TAB,
  },
  course: {
    ...schools.course,
    head: { name: 'mname', opens: `${SCHOOLS}?sourcePage=courseIndex`, hasRegion: true },
    studentAd: 'mochu_mczk_courseIndexAd',
    hidesRegionInList: true,
    searchesAllRegions: true,
  },
  mine: { ...schools.mine, studentAd: 'mochu_mczk_personalCenterlAd', contactCode: 'mochu_mczk_kefuQRcode' },
  search: { ...schools.search, catalogues: ['questions', 'courses', 'materials'], framesOutsideQuestion: true },
  shop: { ...schools.shop, addedCourses: 'popular' },
}
