import type { SomeAreas } from '../areaBrand'
import { choicesEndAt, PLAIN_HOME, SINGLE_EXAM_HOME } from '../brandPages'
import { BrandPages, Pages } from '../pages'

/** The differences that depend on the form of the app, on any site. */
export const forms: Record<string, SomeAreas> = {
  stpt: { bank: { tabHasGuides: false } },
  tkptmj: {
    bank: { ...choicesEndAt(PLAIN_HOME), otherExam: undefined },
    course: { studentAd: 'thz_thzapp_courseIndexadv506', searchesIn: 'stored', packagesBySubject: true },
    mine: { hasOwnBanks: false, studentAd: undefined, couponHome: 'brand' },
    ownBank: { offersOtherSearches: false, lists: { bought: 'always', own: false }, afterChoice: PLAIN_HOME },
    promotion: { sharesTeamAsWebPage: true },
    shop: { addedCourses: 'chosenExam', hasServicePrice: false },
  },
  tkxcx: {
    bank: {
      picksExamAtOnce: true,
      afterExam: BrandPages.BANK_TAB,
      afterSubject: BrandPages.BANK_TAB,
      tabHasMaterials: true,
      recommendsCode: 'jfc_xcx_thzTkHomeMenu',
      hasPhotoTile: false,
    },
    course: { studentAd: undefined },
    material: { followCode: 'thz_xcx_gzhQrcode' },
    mine: {
      ownTabBar: 'inMiniProgram',
      tabsFollow: 'ownCourses',
      orderTabs: { tabs: ['tk', 'kc', 'yxb'], isFixed: true },
      collectionKinds: ['tk'],
      couponKind: 6,
    },
    search: { hasMediaButtons: false },
  },
  jfctkpt: {
    bank: { ...choicesEndAt(SINGLE_EXAM_HOME), otherExam: undefined },
    course: { list: 'exam', searchesIn: 'stored', hotSearchCode: undefined },
    mine: { hasOwnBanks: false, tabsFollow: 'subjectCourses', hidesCardUntilLogin: true },
    ownBank: { lists: { bought: true, fixed: true }, afterChoice: SINGLE_EXAM_HOME, homeWithoutExam: SINGLE_EXAM_HOME },
    promotion: { reminderPage: 'pages/jfctkmj/exam/index/index' },
    shop: { addedCourses: 'chosenExam' },
  },
}

/** Further differences of a form that has its new home. */
export const newHomes: Record<string, SomeAreas> = {
  tkptmj: {
    bank: choicesEndAt(Pages.BANK_HOME),
    ownBank: { lists: { bought: 'always', own: true }, afterChoice: Pages.BANK_HOME },
  },
}
