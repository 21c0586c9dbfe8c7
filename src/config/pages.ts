/*
 * Gathers the app's page addresses, so that other modules name a page by its key and a moved page
 * changes its address here. `Pages` holds complete addresses, while those in `BrandPages` contain
 * "-" and must go through `route` before they name a real page. Some keys are in both tables:
 * `BrandPages.BANK_TAB` is '/pages/-/main/index/index', and with "main" for "-" it equals
 * `Pages.BANK_TAB`. Choosing between the two therefore decides whether a brand's own page can
 * open. `paperList` builds on `Pages.PAPERS` and adds the number of a list as `pid`.
 */
import { addQuery } from '@/shell/address'

/** The pages that other pages open, named by their purpose. Each address is also the path of the page's file under src/. */
export const Pages = {
  // the tabs
  SEARCH_TAB: '/pages/main/souti/index/index',
  BANK_TAB: '/pages/main/main/index/index',
  COURSE_TAB: '/pages/main/course/index/index',
  MY_TAB: '/pages/main/my/index/index',

  // account
  LOGIN: '/sub/my_info/main/login/login',
  REGISTER: '/sub/my_info/main/register/register',
  FORGOT_PASSWORD: '/sub/my_info/main/forgotPsd/forgotPsd',
  PAYMENT_NUMBER_HELP: '/sub/my_info/main/checkNumber/checkNumber',
  ACCOUNT: '/sub/my_info/main/userInfo/userInfo',
  CHANGE_PASSWORD: '/sub/my_info/main/resetPwd/resetPwd',
  BIND_PHONE: '/sub/my_info/main/verification/verification',
  DELETE_ACCOUNT: '/sub/my_info/main/logout/logout',
  AVATARS: '/sub/my/main/setHeadImg/setHeadImg',
  COINS: '/sub/my_info/main/studyCoin/studyCoin',
  RECHARGES: '/sub/my_info/main/rechargeRecord/rechargeRecord',
  SPENDINGS: '/sub/my_info/main/comsumeRecord/comsumeRecord',
  ADDRESSES: '/sub/my_info/main/addressList/addressList',
  EDIT_ADDRESS: '/sub/my_info/main/addressEdit/addressEdit',
  PARCEL: '/sub/my_info/main/expressInfo/expressInfo',

  // search and AI
  TEXT_SEARCH: '/sub/souti/main/search/search',
  PHOTO_SEARCH: '/sub/souti/main/searchImg/searchSingle',
  EDIT_PHOTO_TEXT: '/sub/souti/main/searchImg/seachInput',
  COMBINED_SEARCH: '/sub/souti/main/searchAll/searchAll',
  FLOATING_SEARCH: '/sub/souti/main/set/set',
  FLOATING_SEARCH_HELP: '/sub/souti/main/setDesc/setDesc',
  FOUND_QUESTION: '/sub/souti/main/searchDetail/searchDetail',
  OUTSIDE_QUESTION: '/sub/souti/mochu_zk/detail/detail',
  SEARCH_RECORDS: '/sub/souti/main/searchRecord/searchRecord',
  ANSWER_RECORDS: '/sub/souti/main/answerRecord/answerRecord',
  SEARCH_CARDS: '/sub/souti/main/cardList/cardList',
  SEARCH_CARD: '/sub/souti/main/cardDetail/cardDetail',
  SEARCH_ACCOUNT: '/sub/souti/main/account/account',
  UPLOAD_QUESTIONS: '/sub/souti/main/uploadItem/uploadItem',
  AI_CHAT: '/sub/souti/main/searchAi/searchAi',
  AI_WEB_CHAT: '/sub/souti/main/searchAiApp/searchAiApp',
  AI_ANSWER: '/sub/souti/main/searchAiDetail/searchAiDetail',

  // purchase
  ORDER: '/sub/main/main/orderPay/orderPay',
  MEMBERSHIP: '/sub/main/main/orderPayNew/orderPayNew',
  PRODUCT: '/sub/main/main/vipBuy/vipBuy',
  CARD_SHOP: '/sub/souti/main/askMember/askMember',
  PACKAGES: '/sub/main/main/packageList/packageList',
  PACKAGE: '/sub/main/main/packageDet/packageDet',
  BANK_OFFERS: '/sub/exam/main/vipList/vipList',
  BANK_OFFER: '/sub/exam/main/vipInfo/vipInfo',

  // bank
  CATALOGUE: '/pages/main/exam/subjectAll/subjectAll',
  REGIONS: '/pages/main/exam/chooseArea/chooseArea',
  SUBJECTS: '/pages/main/exam/subChoose/subChoose',
  BANK_HOME: '/pages/main/exam/tkIndex/tkIndex',
  MY_BANKS: '/sub/main/main/switchQue/switchQue',

  // paper
  PAPERS: '/sub/exam/main/paperList/paperList',
  PAPER: '/sub/exam/main/paperDetail/paperDetail',
  TEST: '/sub/exam/main/test/test',
  REPORT: '/sub/exam/main/testReport/testReport',
  ANSWER_KEY: '/sub/exam/main/answerKey/answerKey',
  BANK_QUESTION: '/sub/exam/main/askInfo/askInfo',
  ESTIMATIONS: '/sub/exam/main/architectScore/architectScore',
  ESTIMATION: '/sub/exam/main/testGufen/testGufen',
  EXAM_ROOM: '/sub/exam/main/testOld/testNurse',
  EXAM_DESK: '/sub/exam/main/testOld/testWork',
  EXAM_ROOM_EXIT: '/sub/exam/main/testOld/blank',
  TEST_RECORDS: '/sub/my_exam/main/testRecord/testRecord',

  // practice
  SEQUENCE_ENTRY: '/sub/exam/main/practiseTest/practiseTest',
  SEQUENCE: '/sub/exam/main/test/test1',
  INTELLIGENT_PRACTICE: '/sub/exam/main/paperIntell/paperIntell',
  PRACTICE_RULE: '/sub/exam/main/paperList/rule',
  DAILY_PRACTICE: '/sub/exam/main/calendar/calendar',
  STUDY_PLAN: '/sub/exam/main/studyPlan/studyPlan',
  WRONG_QUESTIONS: '/sub/my_exam/main/wrongTopic/wrongTopic',
  MANAGE_WRONG_QUESTIONS: '/sub/my_exam/main/wrongManage/wrongManage',

  // own banks
  OWN_BANKS: '/sub/exam_person/main/personChoose/personChoose',
  NEW_BANK: '/sub/exam_person/main/perAdd/perAdd',
  OWN_QUESTIONS: '/sub/exam_person/main/perList/perList',
  EDIT_QUESTION: '/sub/exam_person/main/perEdit/perEdit',
  PASTE_QUESTIONS: '/sub/exam_person/main/perMore/perMore',
  UPLOAD_BANK: '/sub/exam_person/main/examUpload/examUpload',
  OWN_SEARCH: '/sub/exam_person/main/perSearch/perSearch',
  OWN_WRONG_QUESTIONS: '/sub/exam_person/main/perWrongTopic/perWrongTopic',
  MANUAL_IMPORT: '/sub/exam_person/main/vipManual/vipManual',

  // course
  COURSES: '/sub/course/main/courseList/courseList',
  COURSE: '/sub/course/main/detail/detail',
  COMBO: '/sub/course/main/package/package',
  BUY_COMBO: '/sub/course/main/buy/buy',
  COURSE_CLASSES: '/sub/course/main/classChoice/classChoice',
  COURSE_SEARCH: '/sub/course/main/searchList/searchList',
  MY_COURSES: '/sub/course/main/myCourse/myCourse',
  COURSE_NOTES: '/sub/course/main/myNote/myNote',
  DOWNLOADS: '/sub/course/main/downManage/downManage',
  OFFLINE_COURSES: '/sub/course/main/downList/downList',
  OFFLINE_PLAYER: '/sub/course/main/downPlay/downPlay',

  // material
  MATERIALS_HOME: '/pages/main/doc/index/index',
  MATERIALS: '/sub/doc/main/studyMaterial/studyMaterial',
  MATERIAL: '/sub/doc/main/handout/handout',
  READER: '/sub/doc/main/handoutDet/handoutDet',
  MY_MATERIALS: '/sub/doc/main/myProfile/myProfile',
  TEXT_MATERIAL: '/sub/doc/mochu_yw/detail/detail',
  POINT_MATERIALS: '/sub/doc/mochu_yw/list/list',
  MATERIAL_PACKAGE: '/sub/doc/mochu_yw/introduce/introduce',
  MATERIAL_GROUP: '/sub/doc/mochu_yw/group/group',
  GUIDES: '/sub/doc/main/guideList/guideList',
  GUIDE: '/sub/doc/main/guideDetail/guideDetail',
  GUIDE_ENTRANCE: '/sub/doc/main/guideEntran/guideEntran',

  // mine
  ORDERS: '/sub/my/main/myOrder/myOrder',
  COUPONS: '/sub/my/main/coupon/coupon',
  COLLECTIONS: '/sub/my/main/myCollect/myCollect',
  NOTES: '/sub/my/main/noteList/noteList',
  MESSAGE_GROUPS: '/sub/my/main/notice/notice',
  MESSAGES: '/sub/my/main/noticeList/noticeList',
  SETTINGS: '/sub/my/main/setUp/setUp',
  FEEDBACK: '/sub/my/main/feedback/feedback',
  CONTACT: '/sub/my/main/contact/contact',
  ABOUT: '/sub/my/main/about/about',
  PERSONAL_DATA_INTRO: '/sub/my/main/privacyCollect/privacyIntro',
  PERSONAL_DATA: '/sub/my/main/privacyCollect/privacyCollect',

  // promotion
  PROMOTION_LINK: '/pages/main/main/webtg/webtg',
  GROUP_PROGRESS: '/sub/main/main/group/group',
  GROUP_RESULT: '/sub/main/main/groupDetail/groupDetail',
  REFERRAL: '/sub/course/main/invite/invite',
  REFERRAL_RECORDS: '/sub/course/main/inviteList/inviteList',
  REBATES: '/sub/course/main/bill/bill',
  STUDY_GROUP: '/sub/my/main/inviteExam/inviteExam',
  STUDENT_OFFER: '/sub/main/main/studentApply/studentApply',
  CERTIFY_STUDENT: '/sub/main/main/attest/attest',
  THESIS_CHECK: '/sub/main/main/thesisCheck/thesisCheck',
  THESIS_REPORTS: '/sub/main/main/thesisReport/thesisReport',
}

/** The numbers of the lists on the page `PAPERS`, as its address has them. */
export const PaperList = { mock: 0, past: 1, points: 2, predicted: 22, computer: 23 } as const
/**
 * The type shares its name with the object but stands for the numbers, 0 | 1 | 2 | 22 | 23, while
 * `paperList` takes the names, such as 'past' for `pid` 1. It follows the object, so a new entry
 * there extends both. This depends on `as const`: without it the type would widen to `number` and
 * accept any value. Since `mock` is 0, test for a missing list with a comparison to undefined, not
 * by truthiness. In `paperList` the extra fields are spread after `pid`, so a `pid` among them
 * would replace the number of the named list.
 */
export type PaperList = typeof PaperList[keyof typeof PaperList]

/** The address of a list, by the list's name. */
export const paperList = (name: keyof typeof PaperList, fields: Parameters<typeof addQuery>[1] = {}) =>
  addQuery(Pages.PAPERS, { pid: PaperList[name], ...fields })

/** Pages that a brand can replace. `route` puts the brand's folder in place of "-", or else the common folder. */
export const BrandPages = {
  SEARCH_TAB: '/pages/-/souti/index/index',
  BANK_TAB: '/pages/-/main/index/index',
  COURSE_TAB: '/pages/-/course/index/index',
  MY_TAB: '/pages/-/my/index/index',
  EXAM_HOME: '/pages/-/exam/index/index',
  MATERIALS_HOME: '/pages/-/doc/index/index',
  GUIDES_HOME: '/pages/-/guide/index/index',
  AI_HOME: '/pages/-/zhixue/index/index',
  COURSES: '/sub/course/-/courseList/courseList',
}
