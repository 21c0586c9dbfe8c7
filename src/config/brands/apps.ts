import { ownPageOr } from '@/manifest'
import type { SomeAreas } from '../areaBrand'
import { SUBJECT_HOME } from '../brandPages'
import { BrandPages, Pages } from '../pages'
import { STUDY_HEAD } from './heads'

/** The differences of single apps, by their id. */
export const apps: Record<number, SomeAreas> = {
  166666: {
    bank: { afterSubject: BrandPages.BANK_TAB, afterRegion: Pages.BANK_TAB, afterPlan: SUBJECT_HOME },
    mine: { couponHome: 'brandWithExam' },
    ownBank: { afterChoice: BrandPages.BANK_TAB, asksForSubject: false },
    promotion: { teamHome: SUBJECT_HOME },
    search: { bankHome: SUBJECT_HOME },
  },
  166736: {
    bank: { afterSubject: BrandPages.BANK_TAB },
    course: { head: { ...STUDY_HEAD, hasRegion: false }, hidesPackageDiscounts: true, givesCoupon: true },
    material: {
      opensOwnTexts: true,
      materialsTab: ownPageOr('/pages/jfc_sg/doc/index/index', Pages.MATERIALS_HOME),
      groupRuleCode: 'jfc_xcx_sggroupActivityRule',
    },
    mine: {
      searchBox: 'cardHolders',
      offersSearchCard: false,
      ownTabBar: 'inMiniProgram',
      relaunchesTabs: false,
      hidesCardUntilLogin: false,
      hidesMenusUntilLogin: false,
      couponsToOffers: [6],
      couponHome: 'package',
    },
    ownBank: { afterChoice: BrandPages.BANK_TAB, asksForSubject: false },
    package: { hidesSalePrices: true, givesCoupon: true },
    paper: { listsAllYears: true, hasYearBar: false },
    practice: { hasExerciseTree: true },
    search: { chatHome: BrandPages.BANK_TAB, storedAnswerHome: BrandPages.MY_TAB },
    shop: { offersAreasWith: ['Paper', 'Course'], hasPackageCoupons: true, introSellsPackage: true },
  },
  166854: {
    course: { offers: 'site', studentAd: undefined, shortcutsCode: undefined, hidesSearchPackages: true },
    mine: { offersSearchCard: false },
    package: { givesCoupon: true, consultsInChat: true },
    shop: { hasPackageCoupons: true },
  },
}
