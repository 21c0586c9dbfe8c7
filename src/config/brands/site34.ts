import { ownPageOr } from '@/manifest'
import type { SiteAreas } from '../areaBrand'
import { BrandPages } from '../pages'
import { STUDY_HEAD } from './heads'

/** 锦帆册 */
export const site34: SiteAreas = {
  bank: {
    picksExamAtOnce: true,
    catalogueAd: 'jfc_app_useradvice',
    afterExam: BrandPages.BANK_TAB,
    tabHasMaterials: true,
    homeAd: 'jfc_app_examIndexTopAdv913',
    homeAdInMiniProgram: 'jfc_xcx_examIndexTopAdv',
    followNeedsLogin: true,
    linksLeadHome: true,
  },
  course: {
    head: STUDY_HEAD,
    isStudyTab: true,
    studentAd: 'jfc_app_courseIndexadv',
    hotSearchCode: 'jfc_app_courseHotSearch',
    promotesCourses: true,
    detailAd: 'jfc_app_courseDetailAd',
    asksAtLockedLesson: true,
    givesCoupon: true,
  },
  estimation: { listed: { id: 23252, name: '一级建造师' }, hasLogo: true, ad: 'jfc_xcx_architectScoreAdv' },
  material: { followCode: 'jfc_xcx_gzhQrcode' },
  mine: {
    studentAd: 'jfc_app_usercenteradv',
    packageTag: '考链学习包',
    ownTabBar: 'inMiniProgram',
    tabsFollow: 'ownCourses',
    relaunchesTabs: false,
    hidesMenusUntilLogin: true,
    mergesAccounts: true,
  },
  ownBank: { recommendsComputer: true, homeAds: { app: 'jfc_app_examIndexadv', miniProgram: 'jfc_xcx_examIndexadv' } },
  package: {
    sharesPackage: true,
    linksCourses: false,
    givesCoupon: true,
    logsInByOneTap: true,
    studyPage: ownPageOr('/sub/zhixue/jfc/index/index', BrandPages.BANK_TAB),
  },
  paper: { listsAllYears: true, offersReading: false, miniProgramNeedsLogin: true },
  practice: { hasExerciseTree: true, offersCoursesInMiniProgram: false },
  promotion: { reminderPage: 'pages/main/exam/tkIndex/tkIndex', hasLevelGame: true },
  search: {},
  shop: {
    cardPageAd: 'jfc_app_askMemberadv',
    offersAreasWith: ['Course'],
    prefersPackage: false,
    introCode: 'jfc_app_introduce',
    introModule: 50556,
  },
}
