/*
 * Builds the menus and parameters that getMenus in appConfigHelper.ts returns while neither memory
 * nor storage holds remote ones. Small builder functions fill in the fields that entries of one
 * menu share, and the exported object is put together once, when the module loads. The exam menu
 * is derived from the index menu by name, so index has to be defined first. The plug-in settings
 * are encrypted here because readSpeech decrypts built-in and remote settings in the same way, and
 * it turns to these when the remote ones are missing or broken.
 */
import { AppConfig } from '@/api/appConfig'
import { encryptText } from '@/api/cipher'
import { siteOf } from '@/api/sites'
import { Pages, paperList } from '@/config/pages'
import { siteConfig } from '@/config/siteConfig'
import { addQuery } from '@/shell/address'
import type { AppMenus, MenuEntry } from '@/utils/comm/core/globalData'

/**
 * These values are read once, at load, so a later change to siteConfig does not reach the menus.
 * The plugKey must be the key that readSpeech decrypts with.
 */
const { appHost, appName, imgHost, kefuChannel, mobileSite, plugKey, siteId } = siteConfig

const SHARE_TEXT = `${appName} – 一个高效的付费问答平台，让你的问题得到精准的解答`

/**
 * The icon name also names the picture unless a fifth argument is given: the purchase entry has
 * the icon gmtk but the picture home_test_buy.png.
 */
const practice = (name: string, url: string, isLogin: string, icon: string, picture = icon): MenuEntry =>
  ({ name, url, isLogin, type: 'tiku', icon, image: `/static/images/home/home_test_${picture}.png` })

/**
 * The entry is spread last, so its fields win over the defaults: isLogin is '1' unless the entry
 * sets it, as the invitation to friends does with '0'.
 */
const mine = (picture: string, name: string, entry: MenuEntry): MenuEntry =>
  ({ name, isLogin: '1', image: `/static/images/my/my_${picture}.png`, ...entry })

/**
 * The position counts from 0 but the pictures count from 1, so position 0 gives course_meau1.png.
 * There is no default for isLogin here.
 */
const course = (name: string, entry: MenuEntry, at: number): MenuEntry =>
  ({ name, image: `/static/images/course/course_meau${at + 1}.png`, ...entry })

/**
 * The address is complete at load and carries just the protocolId, whereas protocolAddress in
 * appConfigHelper.ts adds the app and market ids on each call.
 */
const protocolList = (name: string, protocolId: number): MenuEntry =>
  ({ name, url: addQuery(appHost + AppConfig.GET_XIEYI, { protocolId }), isLogin: '0' })

/** Encrypts the settings of a plug-in, because they are also encrypted in the remote tree. */
const seal = (settings: object) => encryptText(JSON.stringify(settings), plugKey)

/**
 * The names double as keys for the exam menu below, so a renamed entry must be renamed there too.
 */
const index = [
  practice('购买题库', Pages.BANK_OFFERS, '1', 'gmtk', 'buy'),
  practice('考点练习', paperList('points'), '0', 'kdlx'),
  practice('历年真题', paperList('past'), '0', 'lnzt'),
  practice('模拟试卷', paperList('mock'), '0', 'mnsj'),
  practice('每日一练', Pages.DAILY_PRACTICE, '0', 'mryl'),
  practice('错题集', Pages.WRONG_QUESTIONS, '1', 'ctj'),
  practice('智能出题', Pages.INTELLIGENT_PRACTICE, '1', 'sxlx'),
  practice('考前冲刺', paperList('predicted'), '1', 'kqcc'),
  practice('收藏夹', `${Pages.COLLECTIONS}?busType=tk`, '1', 'scj'),
  practice('测试记录', Pages.TEST_RECORDS, '1', 'csjl'),
]

/**
 * Picks eight of the ten entries, in an order of its own. Each is a copy, so clearing the icon
 * leaves index untouched. A name that index lacks raises no error: it yields an entry without name
 * or address.
 */
const exam = ['考点练习', '历年真题', '模拟试卷', '购买题库', '每日一练', '错题集', '收藏夹', '测试记录']
  .map(name => ({ ...index.find(entry => entry.name === name), icon: undefined }))

/** The menus and parameters that the app uses until it has reached its configuration host. */
export const defaultMenus: AppMenus = {
  index,
  exam,
  myTopMenus: [
    mine('wddd', '我的订单', { url: Pages.ORDERS }),
    mine('lxkf', '联系客服', { type: 'KEFU' }),
  ],
  mySoutiMenus: [
    mine('stkmx', '搜题卡明细', { url: Pages.SEARCH_CARDS, type: 'stmx' }),
    mine('stjl', '搜题记录', { url: Pages.SEARCH_RECORDS, type: 'nomal' }),
    mine('lcjl', '看答案记录', { url: Pages.ANSWER_RECORDS }),
    mine('sc', '收藏夹', { url: `${Pages.COLLECTIONS}?busType=ask` }),
  ],
  myExamMenus: [
    mine('wdjc', '我的题库', { url: Pages.MY_BANKS }),
    mine('ctj', '错题集', { url: Pages.WRONG_QUESTIONS, type: 'tiku' }),
    mine('csjl', '测试记录', { url: Pages.TEST_RECORDS, type: 'tiku' }),
    mine('sc', '收藏夹', { url: `${Pages.COLLECTIONS}?busType=tk` }),
  ],
  personExamMenus: [
    mine('ctj', '错题集', { url: `${Pages.OWN_WRONG_QUESTIONS}?tikuType=1`, type: 'tiku' }),
    mine('csjl', '测试记录', { url: `${Pages.TEST_RECORDS}?tikuType=1`, type: 'tiku' }),
    mine('sc', '收藏夹', { url: `${Pages.COLLECTIONS}?busType=tk&tikuType=1` }),
  ],
  myCourseMenus: [
    mine('wdkc', '课程学习', { url: Pages.MY_COURSES }),
    mine('wdbj', '我的笔记', { url: Pages.COURSE_NOTES, type: 'nomal' }),
  ],
  mySetMenus: [
    mine('yqhy', '邀请好友', { type: 'SHARE', isLogin: '0' }),
    mine('tsjb', '投诉&举报', { type: 'ILLEGAL', isLogin: '0' }),
    mine('seta', '设置', { url: Pages.SETTINGS, isLogin: '0' }),
  ],
  myset: [
    { name: '个人信息', url: Pages.ACCOUNT, isLogin: '1' },
    { name: '清除缓存', type: 'CLEAR' },
    { name: '当前版本', type: 'VERSION' },
    { name: '建议反馈', url: Pages.FEEDBACK, isLogin: '1' },
    { name: '关于题海舟题库', url: Pages.ABOUT, type: 'nomal', isLogin: '0' },
    { name: '服务协议', type: 'USER', isLogin: '3' },
    { name: '隐私政策', type: 'PRIVACY', isLogin: '0' },
    protocolList('个人信息收集清单', 2971),
    protocolList('第三方信息共享清单', 2972),
  ],
  course: [
    course('课程套餐', { url: Pages.PACKAGES }, 0),
    course('免费课程', { url: `${Pages.COURSES}?feeType=free` }, 1),
    course('课程学习', { url: Pages.MY_COURSES, isLogin: '1' }, 2),
    course('课程咨询', { type: 'KEFU' }, 3),
  ],
  plugs: {
    speech_rec: seal({ android: { language: 'zh-CN' }, ios: { language: 'zh-CN' } }),
    phone_rec: seal({}),
  },
  param: {
    isMustLogin: '0',
    tkUpload: Pages.UPLOAD_QUESTIONS,
    correctUrl: `${mobileSite}/userearnings/error_correct_jfc.aspx`,
    kefu: addQuery(`${mobileSite}/chatLink.htm`, { channelId: kefuChannel }),
    shareUrl: `${mobileSite}/`,
    shareTitle: SHARE_TEXT,
    shareSummary: SHARE_TEXT,
    shareImg: `${imgHost}/static/images${siteOf(siteId).logo}`,
    about: '',
    isShowWeixin: '1',
  },
}
