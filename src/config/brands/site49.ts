import type { SiteAreas } from '../areaBrand'
import { SCHOOL_HOME } from '../brandPages'
import { siteConfig } from '../siteConfig'
import { EXAM_HEAD } from './heads'
import { schools } from './schools'

/** This site has only one exam. If the settings don't name it, users choose an exam in the common catalogue. */
const HAS_ONE_EXAM = siteConfig.examClassId > 0

/** 墨川专升本 */
export const site49: SiteAreas = {
  ...schools,
  bank: { ...schools.bank, afterRegion: SCHOOL_HOME },
  course: {
    ...schools.course,
    head: HAS_ONE_EXAM ? { name: 'sname', hasRegion: true } : EXAM_HEAD,
    studentAd: 'mochu_mczsb_courseIndexAd',
    selectsByRegion: true,
  },
  mine: {
    ...schools.mine,
    searchBox: 'cardHolders',
    offersSearchCard: false,
    studentAd: 'mochu_mczsb_personalCenterlAd',
    contactCode: 'mochu_mczsb_kefuQRcode',
  },
  ownBank: { ...schools.ownBank, offersOtherSearches: false },
  search: {
    ...schools.search,
    catalogues: ['courses', 'materials'],
    prompt: '请输入或粘贴课程、资料名称',
    hasMediaButtons: false,
    coursesByRegion: true,
  },
  shop: { ...schools.shop, addedCourses: 'popularInRegion' },
}
