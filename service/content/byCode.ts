/*
 * Gathers the content that pages request by code into one flat record, so a lookup needs no site
 * id. `contentOfSites` is built once at load, whereas the ads are built on each call because they
 * depend on `home`. `contentByCode` merges the sites first, then the ads, then the popups; on an
 * equal code the later one wins. The hot searches look up their exams at load, so removing one of
 * those ids from the catalogue makes this module fail to load.
 */
import type { SiteId } from '@/api/sites'
import { adsByCode } from './ads'
import { recommendedQuestions } from './aiAnswers'
import { classById } from './catalogue'
import { couponOffers, GROUP_COUPON } from './coupons'
import { examRoomRules } from './examRoom'
import { pasteExplanation, uploadExplanation } from './imports'
import { introPages } from './introduction'
import { ACTIVITY_RULE } from './materials/activities'
import { recommendations } from './menus'
import { payTips } from './payTips'
import { popupsByCode } from './popups'
import { activityPlan, howToApply } from './students'
import { thesisFaq } from './thesis'
import { REFERRAL_RULE } from './promotions'

/**
 * Several sites serve this very object, while sites 1 and 50 spread it into a larger one. A field
 * added here therefore reaches the settings of every site that uses it, and changing the object at
 * run time would affect several codes at once.
 */
const INVITATION_SCENES = { shareSceneId: 1, shareExamSceneId: 2 }

/**
 * `introduce` is a single HTML string with one paragraph per line, joined without a separator. The
 * numbers are part of the texts, so a line inserted in the middle means renumbering the rest.
 */
const EXCHANGE_TEXTS = {
  placeholder: '请输入兑换码，如 ABCD-1234-EFGH',
  introduce: [
    '1. 兑换码可兑换题库、课程或搜题卡，每个兑换码只能使用一次。',
    '2. 题库兑换码需要选择一个科目，兑换后不能更换。',
    '3. 有效期从兑换时开始计算；已开通的题库和课程自动顺延。',
    '4. 兑换遇到问题，请在“我的”页面联系客服。',
  ].map(line => `<p>${line}</p>`).join(''),
}

/** All other content that the pages of each site request by code: lists, records or texts. */
const contentOfSites: Record<SiteId, Record<string, unknown>> = {
  1: {
    thz_thzapp_sysconfig: { ...INVITATION_SCENES, orderPayTitle: '同考试的其他科目' },
    thz_thzapp_introduce: introPages,
    thz_pcairecommend: recommendedQuestions,
  },
  34: {
    jfc_app_sysconfig: INVITATION_SCENES,
    jfc_app_courseHotSearch: [101, 201, 301, 401].map(sid => ({ sid, sname: classById(sid)!.shortName })),
    jfc_app_introduce: introPages,
    jfc_app_uploadExplanationJson: uploadExplanation,
    jfc_app_uploadExplanation: pasteExplanation,
    jfc_app_exchangeTxt: EXCHANGE_TEXTS,
    jfc_xcx_homeMenu: recommendations,
    jfc_xcx_thzTkHomeMenu: recommendations,
    jfc_xcx_tikuCoupon: { isShowCoupon: true, couponId: GROUP_COUPON, desc: '领取后', unit: '天内有效' },
    jfc_app_payTip: payTips,
    jfc_inviteAd: { imgUrl: '/service/pictures/ad-referral-float.svg', isOpen: 1 },
    jfc_cashRule: REFERRAL_RULE,
    jfc_app_activityplan: activityPlan,
    jfc_app_attest: howToApply,
    jfc_app_papercheckques: thesisFaq,
    jfc_app_YhqAd: couponOffers,
    jfc_shegongYhqAd: couponOffers,
    jfc_xcx_sggroupActivityRule: ACTIVITY_RULE,
  },
  48: {
    mochu_mczk_app_sysconfig: INVITATION_SCENES,
  },
  49: {
    mochu_mczsb_app_sysconfig: INVITATION_SCENES,
  },
  50: {
    mochu_mcyw_app_sysconfig: { ...INVITATION_SCENES, sids: [101] },
    mochu_mcyw_aiExamId: [305],
    mochu_mcyw_payTip: payTips,
    mochu_mcyw_testNurseConfig: examRoomRules,
    mochu_mcyw_YhqAd: couponOffers,
    mochu_mcyw_groupActivityRule: ACTIVITY_RULE,
  },
  53: {
    mochu_mckj_YhqAd: couponOffers,
  },
}

/** All content by its code, with the ads. A code that is missing has no content. */
export const contentByCode = (home: string): Record<string, unknown> =>
  Object.assign({}, ...Object.values(contentOfSites), adsByCode(home), popupsByCode)
