/*
 * Builds the ads that pages request by code. `ad` fills in the defaults of a closable ad, the
 * shared ads are made once when the module loads, and `adsOfSites` places them under the codes of
 * each site. `adsByCode` then drops the site level and returns one flat record. `home` is handed
 * through because one ad links to it.
 */
import type { Ad } from '@/api/common'
import type { SiteId } from '@/api/sites'

/** A banner or the floating picture, drawn in `pictures`. After the user has closed it, it is not shown for a week. */
const ad = (picture: string, txt: string, more: Ad): Ad =>
  ({ imgUrl: `/service/pictures/ad-${picture}.svg`, txt, adKey: picture, isAdMark: 1, closeday: 7, ...more })

/**
 * Becomes an ad with the picture `/service/pictures/ad-ai.svg`, `adKey` "ai" and `closeday` 7. The
 * key stays the same under each code that reuses the constant. `more` is spread last in `ad`, so
 * an entry can also replace a default.
 */
const askAi = ad('ai', 'AI 答疑', { url: '/sub/souti/main/searchAiApp/searchAiApp' })
const mockPapers = ad('mock', '全真模拟卷', { type: 'login', url: '/sub/exam/main/paperList/paperList?pid=0' })
const freeCourses = ad('courses', '免费课程', { url: '/sub/course/main/courseList/courseList?feeType=free' })
const teacherBank = ad('teacher', '教师资格证题库', { type: 'subchoose', sid: [401], sname: '教师资格（中学）' })
/**
 * The floating picture of site 53 reads its `url` from here, so a new address changes both.
 */
const invite = ad('invite', '邀请好友', { type: 'login', url: '/sub/my/main/invite/invite' })
/**
 * One placement copies this ad to add `tips`. Setting them here would show them under the other
 * codes too.
 */
const student = ad('student', '学生认证', { type: 'student' })

/**
 * Written without `ad`, so the two QR codes carry no `adKey` and no `closeday`.
 */
const contactCode: Ad = { imgUrl: '/service/site/contact.png', txt: '客服二维码' }
const followCode: Ad = { imgUrl: '/service/site/follow.png', txt: '公众号二维码' }

/** The ads of each site by their code. */
const adsOfSites = (home: string): Record<SiteId, Record<string, Ad[]>> => ({
  1: {
    thz_thzapp_usercenteradv: [askAi, invite, student],
    thz_thzapp_courseIndexadv0822: [freeCourses, student],
    thz_thzapp_courseIndexadv506: [freeCourses],
    thz_thzapp_examIndexTopAdv: [mockPapers],
    thz_xcx_gzhQrcode: [followCode],
    thz_testReport: [askAi],
    thz_testRecord: [mockPapers],
    thz_myCollect: [ad('daily', '每日考点', { type: 'wxgzh', url: home })],
  },
  34: {
    jfc_app_usercenteradv: [student, invite],
    jfc_app_courseIndexadv: [student, freeCourses],
    jfc_app_courseDetailAd: [{ ...student, tips: '在校生认证，购课享折扣' }],
    jfc_testAdGuide: [{ isOpen: 1 }],
    jfc_app_askMemberadv: [{ txt: '刷题搜题包送', rednum: 500, txt2: '次搜题', redtxt: '去看看', url: '/sub/main/main/orderPayNew/orderPayNew?orderType=Package' }],
    jfc_app_groupadv: [invite],
    jfc_paperTest: [askAi],
    jfc_paperTestBottom: [freeCourses],
    jfc_practiseTest: [mockPapers],
    jfc_specialTest: [mockPapers],
    jfc_paperIntell: [askAi],
    jfc_calendar: [invite],
    jfc_xcx_architectScoreAdv: [freeCourses],
    jfc_app_examIndexTopAdv913: [mockPapers],
    jfc_xcx_examIndexTopAdv: [mockPapers],
    jfc_app_examIndexadv: [askAi],
    jfc_xcx_examIndexadv: [invite],
    jfc_app_useradvice: [teacherBank],
    jfc_examIndexTopAdv0730: [mockPapers, teacherBank, askAi],
    jfc_xcx_gzhQrcode: [followCode],
  },
  48: {
    mochu_mczk_personalCenterlAd: [invite],
    mochu_mczk_courseIndexAd: [freeCourses],
    mochu_mczk_kefuQRcode: [contactCode],
  },
  49: {
    mochu_mczsb_personalCenterlAd: [invite],
    mochu_mczsb_courseIndexAd: [freeCourses],
    mochu_mczsb_kefuQRcode: [contactCode],
  },
  50: {
    mochu_mcyw_personalCenterlAd: [invite],
    mochu_mcyw_xcx_onlineScore: [freeCourses],
    mochu_mcyw_kefuQRcode: [contactCode],
  },
  53: {
    mckj_communalFloat: [{ imgUrl: '/my/my_yqhy.png', txt: '邀请好友', adKey: 'float', type: 'login', url: invite.url }],
    mochu_mckj_kefuQRcode: [contactCode],
  },
})

/**
 * Codes have to differ across sites: if two sites used the same one, the later site's list would
 * replace the earlier one.
 */
export const adsByCode = (home: string): Record<string, Ad[]> => Object.assign({}, ...Object.values(adsOfSites(home)))
