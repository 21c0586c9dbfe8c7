/*
 * Builds the menus and parameters as a tree of nodes, in which a node has a code and either
 * children or a JSON text. Small builders make flat entries with text values, then `menu` numbers
 * them and `record` serialises them. Lists that do not depend on the server's address are built
 * once, when the module loads, and `menuTree` adds the rest for the origin it gets. Several menus
 * share the same entry objects, so a variant is a spread copy; changing an entry in place would
 * change it in the other menus too. The recommendations are looked up in the bank menu, which
 * therefore has to be defined before them.
 */
import type { ConfigNode } from '@/api/appConfig'
import { encryptText } from '@/api/cipher'
import type { PaperMode } from '@/api/paper'
import { addresses } from '../addresses'
import { settings } from '../settings'

/** The fields of a menu entry or a set of parameters. The app decides which fields it reads. */
type Entry = Record<string, string>

/**
 * `page` and `practice` add this only if the caller passes no `more`. Any `more` replaces it as a
 * whole, so an entry with further fields has to spread `LOGIN` or `FREE` again, or it ends up
 * without `isLogin`.
 */
const LOGIN = { isLogin: '1' }
/**
 * `action` has no such default: an entry made without `more`, such as the one with the type
 * `CLEAR`, has no `isLogin` at all.
 */
const FREE = { isLogin: '0' }

/**
 * Turns each field into a pair, in the order in which the entry lists them: `{ url: '' }` becomes
 * `[{"congfigName":"url","value":""}]`. The variable's name is also the key in the output, so
 * renaming it changes the data that is sent.
 */
const jsonVal = (entry: Entry) =>
  JSON.stringify(Object.entries(entry).map(([congfigName, value]) => ({ congfigName, value })))

const record = (code: string, entry: Entry): ConfigNode => ({ code, jsonVal: jsonVal(entry) })

/**
 * The codes count from 1 by position, so the third entry of `my_top_menus` is `my_top_menus_3`.
 * Inserting, removing or moving an entry changes the codes of those after it.
 */
const menu = (code: string, entries: Entry[]): ConfigNode =>
  ({ code, children: entries.map((entry, at) => record(`${code}_${at + 1}`, entry)) })

/** An entry that opens a page. `picture` is a file in the app's own folder. */
const page = (name: string, url: string, picture: string, more: Entry = LOGIN): Entry =>
  ({ name, url, image: `/static/images/${picture}.png`, ...more })

/** An entry with an action, which its type names. */
const action = (name: string, type: string, more: Entry = {}): Entry => ({ name, type, ...more })

/**
 * The icon is used twice, as a field by which `recommendations` finds the entry and as the end of
 * the picture's name: `mryl` gives `/static/images/home/home_test_mryl.png`. `more` comes last, so
 * it can replace the type or the icon.
 */
const practice = (icon: string, name: string, url: string, more: Entry = LOGIN): Entry =>
  page(name, url, `home/home_test_${icon}`, { type: 'tiku', icon, ...more })

/**
 * The `Record` type demands an entry for every `PaperMode`. The order of the keys matters too,
 * since `bankMenu` takes the entries with `Object.values`. The last one uses `page` because its
 * picture is not named after its icon.
 */
const papers: Record<PaperMode, Entry> = {
  lnzt: practice('lnzt', '历年真题', '/sub/exam/main/paperList/paperList?pid=1', FREE),
  mnsj: practice('mnsj', '模拟试卷', '/sub/exam/main/paperList/paperList?pid=0', FREE),
  ytsj: page('押题试卷', '/sub/exam/main/paperList/paperList?pid=22', 'home/home_test_kqcc', { ...FREE, type: 'tiku', icon: 'ytsj', desc: '考前冲刺' }),
}

/**
 * This entry and the five after it are constants because more than one menu contains them.
 */
const wrongQuestions = practice('ctj', '错题集', '/sub/my_exam/main/wrongTopic/wrongTopic')
const testRecords = practice('csjl', '测试记录', '/sub/my_exam/main/testRecord/testRecord')
const collected = practice('scj', '收藏夹', '/sub/my/main/myCollect/myCollect?busType=tk')
const mixedPaper = practice('znct', '智能出题', '/sub/exam/main/paperIntell/paperIntell')
const inOrder = practice('sxlx2', '顺序练习', '/sub/exam/main/practiseTest/practiseTest')
const byType = practice('txzl', '题型专练', '/sub/exam/main/specialTest/specialTest')

/**
 * `menuTree` puts this list under two codes, so a change here shows in both. In the last entry,
 * `image` has to follow the spread to replace the picture that `practice` derives from the icon.
 */
const bankMenu = [
  practice('mryl', '每日一练', '/sub/exam/main/calendar/calendar', { ...FREE, desc: '每天进步一点' }),
  practice('mzyc', '每周一测', '', { ...LOGIN, desc: '检验本周所学' }),
  practice('kdlx', '考点练习', '/sub/exam/main/paperList/paperList?pid=2', FREE),
  ...Object.values(papers),
  practice('rjdh', '人机对话', '/sub/exam/main/testOld/testNurse', { ...LOGIN, desc: '还原机考场景' }),
  inOrder,
  byType,
  mixedPaper,
  wrongQuestions,
  collected,
  testRecords,
  practice('tkbj', '题库笔记', '/sub/my/main/noteList/noteList?type=ShiTi'),
  page('我的试卷', '/sub/my_exam/main/myPaper/myPaper', 'home/home_test_lnzt', { ...LOGIN, type: 'tiku', icon: 'wdsj', desc: '单独解锁的试卷' }),
  { ...practice('gmtk', '购买题库', '/sub/exam/main/vipList/vipList'), image: '/static/images/home/home_test_buy.png', desc: '解锁全部练习' },
]

/** The recommendations on the tab of the banks: a card, then tiles. A tile is shown if the subject has the mode that its type names. */
export const recommendations = [
  { type: 'mryl', name: '每日一练', desc: '每天几道题，养成备考好习惯', btnText: '开始练习', url: '/sub/exam/main/calendar/calendar' },
  ...['lnzt', 'mnsj', 'mzyc', 'znct', 'ctj'].map((type) => {
    // Every type in the list above must be the icon of an entry in `bankMenu`. Otherwise `find`
    // returns undefined, and taking the fields from it throws while the module loads.
    const { name, url, isLogin } = bankMenu.find(({ icon }) => icon === type)!
    // Entries hold texts, but a recommendation holds a number: `'0'` becomes 0 for `lnzt`, and
    // `'1'` becomes 1 for `ctj`.
    return { type, name, url, isLogin: Number(isLogin) }
  }),
  { type: '', name: '全部练习', url: '/pages/main/exam/tkIndex/tkIndex' },
]

const myBanks = page('我的题库', '/sub/main/main/switchQue/switchQue', 'my/my_wdjc')

/** Opens downloaded lessons. No other entry works without a network. */
const offlineCourses = page('离线课程', '/sub/course/main/downList/downList', 'my/my_lxkc')
/**
 * The values of `settings.appPtType` for which `menuTree` leaves out `offlineCourses`. That entry
 * is the last of its menu, so the codes of the others stay the same without it.
 */
const WITHOUT_DOWNLOADS = ['stpt', 'tkptmj', 'tkxcx']

/** The entry for the same records in the user's own banks. Its type lets it open without an exam. */
const personal = (entry: Entry, url = entry.url) =>
  ({ ...entry, type: 'nomal', url: `${url}${url.includes('?') ? '&' : '?'}tikuType=1` })

/**
 * `personal` gives each of these addresses a query: the first ends in `?tikuType=1`, and the last
 * in `?busType=tk&tikuType=1`. `menuTree` relies on this when it appends `&isMyIndex=1` for the
 * menu `person_exam_menus`.
 */
const personalRecords = [
  personal(wrongQuestions, '/sub/exam_person/main/perWrongTopic/perWrongTopic'),
  personal(testRecords),
  personal(collected),
]

/**
 * The first and last entries have an empty `url` and are told apart by their type. It stands after
 * the spread because `practice` has already set the type to `tiku`.
 */
const personalMenu = [
  { ...practice('pzst', '拍照搜题', ''), type: 'photo', desc: '只搜本题库' },
  practice('wzst', '文字搜题', '/sub/exam_person/main/perSearch/perSearch', { ...LOGIN, desc: '只搜本题库' }),
  inOrder,
  byType,
  mixedPaper,
  ...personalRecords,
  { ...practice('tksz', '题库设置', ''), type: 'tikuset', desc: '改名、添加试题' },
]

/**
 * A function and not a constant, because the last link needs the `config` address, which is known
 * only once `menuTree` has the origin.
 */
const settingsMenu = (config: string) => [
  { name: '个人信息', url: '/sub/my_info/main/userInfo/userInfo', ...LOGIN },
  { name: '设置头像', url: '/sub/my/main/setHeadImg/setHeadImg', ...LOGIN },
  action('接收消息通知', 'notice', LOGIN),
  action('接收优惠活动通知', 'mknotice', LOGIN),
  action('允许使用移动网络下载', 'wifi'),
  action('清除缓存', 'CLEAR'),
  action('当前版本', 'VERSION'),
  { name: '权限设置', url: '/sub/my/main/privacySet/privacySet', ...FREE },
  { name: '相机权限说明', url: '/sub/my/main/privacyDetail/privacyDetail?id=2', ...FREE },
  { name: '建议反馈', url: '/sub/my/main/feedback/feedback', ...LOGIN },
  { name: `关于${settings.appName}`, url: '/sub/my/main/about/about', ...FREE },
  action('服务协议', 'USER', { isLogin: '3' }),
  action('隐私政策', 'PRIVACY', FREE),
  action('个人信息收集清单', 'PERSONAL_INFO', FREE),
  { name: '第三方信息共享清单', url: `${config}/api/config/showProtocol?protocolId=2972`, ...FREE },
]

const SHARE_TEXT = `${settings.appName} – 一个高效的付费问答平台，让你的问题得到精准的解答`

/** The tree of menus and parameters under the code "app_comm_info". */
export function menuTree(origin: string): ConfigNode {
  const { home, customerService, errorReport, config, pictures } = addresses(origin)
  // The values of an entry are texts, so the settings of a plug-in are serialised and encrypted
  // into a single one. An empty object is sealed as well: `phone_rec` holds the encrypted form of
  // `{}`, not an empty text.
  const seal = (plugIn: object) => encryptText(JSON.stringify(plugIn), settings.plugKey)
  return {
    code: 'app_comm_info',
    children: [
      menu('app_index_top_menus', [practice('pzst', '拍照搜题', '/sub/souti/main/searchImg/searchSingle', FREE)]),
      menu('app_index_menus', bankMenu),
      menu('app_person_index_menus', personalMenu),
      menu('app_exam_index', bankMenu),
      menu('my_top_menus', [
        page('我的订单', '/sub/my/main/myOrder/myOrder', 'my/my_wddd'),
        page('优惠券', '/sub/my/main/coupon/coupon', 'my/mvip_hb'),
        page('我的收藏', '/sub/my/main/myCollect/myCollect?isMyIndex=1', 'my/my_sc'),
        { ...page('联系客服', '', 'my/my_lxkf'), type: 'KEFU' },
      ]),
      menu('my_souti_menus', [
        page('搜题卡明细', '/sub/souti/main/cardList/cardList', 'my/my_stkmx', { ...LOGIN, type: 'stmx' }),
        page('搜题记录', '/sub/souti/main/searchRecord/searchRecord', 'my/my_stjl'),
        page('看答案记录', '/sub/souti/main/answerRecord/answerRecord', 'my/my_lcjl'),
        page('收藏夹', '/sub/my/main/myCollect/myCollect?busType=ask', 'my/my_sc'),
      ]),
      menu('my_exam_menus', [
        myBanks,
        wrongQuestions,
        testRecords,
        collected,
        page('题库笔记', '/sub/my/main/noteList/noteList?type=ShiTi&isMyIndex=1', 'home/home_test_tkbj'),
        page('我的纠错', '/sub/my/main/myCorrect/myCorrect', 'my/my_tsjb'),
      ]),
      menu('person_exam_menus', [
        myBanks,
        page('上传题库', '/sub/exam_person/main/perAdd/perAdd', 'home/home_up'),
        ...personalRecords.map(entry => ({ ...entry, url: `${entry.url}&isMyIndex=1` })),
      ]),
      menu('my_course_menus', [
        page('课程学习', '/sub/course/main/myCourse/myCourse', 'my/my_wdkc'),
        page('我的笔记', '/sub/course/main/myNote/myNote', 'my/my_wdbj'),
        ...WITHOUT_DOWNLOADS.includes(settings.appPtType) ? [] : [offlineCourses],
      ]),
      menu('my_xxzl_menus', [
        page('我的资料', '/sub/doc/main/myProfile/myProfile', 'home/home_test_lnzt'),
        page('资料笔记', '/sub/my/main/noteList/noteList?type=Ebook&isMyIndex=1', 'my/my_wdbj'),
        page('考链学习包', '/sub/course/main/myCourse/myCourse', 'course/course_meau1', { ...LOGIN, type: 'kl_xxb' }),
      ]),
      menu('my_util_tool', [
        page('论文查重', '/sub/main/main/thesisCheck/thesisCheck', 'home/paper_tips_icon'),
        page('兑换码', '/sub/my/main/codeExchange/codeExchange', 'exam/append_vip'),
        page('综合搜索', '/sub/souti/main/searchAll/searchAll', 'my/my_stjl', FREE),
        page('AI搜题', '/sub/souti/main/searchAi/searchAi', 'souti/ai_figure', FREE),
        page('上传试题', '/sub/souti/main/uploadItem/uploadItem', 'home/mjfc_paper_file', FREE),
        page('我要反馈', '/sub/souti/main/wantFeed/wantFeed', 'my/my_xbsm', FREE),
        page('题库拼团', '/sub/main/main/vipBuy/vipBuy?group=1', 'group/menu_group', { ...FREE, type: 'tiku' }),
        page('学习小组', '/sub/my/main/inviteExam/inviteExam?pageSource=Exam', 'group/menu_team'),
        page('推荐有礼', '/sub/course/main/invite/invite', 'group/menu_referral'),
      ]),
      menu('my_set_menus', [
        { ...page('邀请好友', '', 'my/my_yqhy', FREE), type: 'SHARE' },
        { ...page('投诉&举报', '', 'my/my_tsjb', FREE), type: 'ILLEGAL' },
        page('设置', '/sub/my/main/setUp/setUp', 'my/my_seta', FREE),
      ]),
      menu('app_my_setup', settingsMenu(config)),
      menu('app_course_index', [
        page('课程套餐', '/sub/main/main/packageList/packageList', 'course/course_meau1', FREE),
        page('免费课程', '/sub/course/main/courseList/courseList?feeType=free', 'course/course_meau2', FREE),
        page('课程学习', '/sub/course/main/myCourse/myCourse', 'course/course_meau3'),
        { ...page('课程咨询', '', 'course/course_meau4', FREE), type: 'KEFU' },
      ]),
      record('app_plug_info', {
        speech_rec: seal({ android: { language: 'zh-CN' }, ios: { language: 'zh-CN' } }),
        phone_rec: seal({}),
      }),
      record('app_param', {
        isMustLogin: '0',
        isShowWeixin: '1',
        isTouristLogin: '1',
        touristLoginTxt: '快捷登录',
        isShowAccoutLogin: '1',
        isShowPhoneLogin: '1',
        isShowCourseTabBar: '1',
        isShowAI: '1',
        tkUpload: '/sub/souti/main/uploadItem/uploadItem',
        correctUrl: errorReport,
        kefu: customerService,
        jfckefu: customerService,
        shareUrl: home,
        shareTitle: SHARE_TEXT,
        shareSummary: SHARE_TEXT,
        shareImg: `${pictures}${settings.site.logo}`,
        about: `${settings.appName}汇集建筑、财会、医药和教师等职业考试的试题与解析。<br/>搜题、刷题、听课，一个应用就够了。`,
      }),
    ],
  }
}
