import type { SiteAreas } from '../areaBrand'
import { SCHOOL_HOME } from '../brandPages'
import { BrandPages, Pages } from '../pages'

/** The differences that both sites for students of a school share. */
export const schools: SiteAreas = {
  bank: { afterSubject: BrandPages.BANK_TAB, afterPlan: SCHOOL_HOME, homeBack: SCHOOL_HOME },
  course: { offers: 'brand', list: 'brand', shortcutsCode: undefined, searchesIn: 'configured', consultsInChat: true },
  estimation: {},
  material: {},
  mine: { putsCoursesFirst: true, recoversByPayment: false, couponHome: 'brand' },
  ownBank: {
    keepsCategory: true,
    chooserOffersUpload: true,
    afterEditing: Pages.MY_BANKS,
    lists: { bought: true, own: true },
    afterChoice: SCHOOL_HOME,
    asksForSubject: false,
    homeWithoutExam: undefined,
  },
  package: { showsBank: false, home: BrandPages.COURSE_TAB, consultsInChat: true },
  paper: { offersPackages: true },
  practice: {},
  promotion: { reminderPage: 'pages/mochu_zk/main/index/index' },
  search: { hasBottomBar: false, coursesByExam: true },
  shop: { sellsYearsOnly: true, showsOfferFigures: false },
}
