import { AppConfig } from '@/api/appConfig'
import { encryptText } from '@/api/cipher'
import { siteConfig } from '@/config/siteConfig'
import { addQuery } from '@/shell/address'
import type { AppMenus, MenuEntry } from '@/utils/comm/core/globalData'

const { appHost, appName, imgHost, kefuChannel, mobileSite, plugKey } = siteConfig

const SHARE_TEXT = `${appName} – 一个高效的付费问答平台，让你的问题得到精准的解答`

const practice = (name: string, url: string, isLogin: string, icon: string, picture = icon): MenuEntry =>
  ({ name, url, isLogin, type: 'tiku', icon, image: `/static/images/home/home_test_${picture}.png` })

const mine = (picture: string, name: string, entry: MenuEntry): MenuEntry =>
  ({ name, isLogin: '1', image: `/static/images/my/my_${picture}.png`, ...entry })

const course = (name: string, entry: MenuEntry, at: number): MenuEntry =>
  ({ name, image: `/static/images/course/course_meau${at + 1}.png`, ...entry })

const protocolList = (name: string, protocolId: number): MenuEntry =>
  ({ name, url: addQuery(appHost + AppConfig.GET_XIEYI, { protocolId }), isLogin: '0' })

/** Settings of plug-ins travel enciphered, here as in the remote tree. */
const seal = (settings: object) => encryptText(JSON.stringify(settings), plugKey)

const index = [
  practice('购买题库', '/sub/exam/main/vipList/vipList', '1', 'gmtk', 'buy'),
  practice('考点练习', '/sub/exam/main/paperList/paperList?pid=2', '0', 'kdlx'),
  practice('历年真题', '/sub/exam/main/paperList/paperList?pid=1', '0', 'lnzt'),
  practice('模拟试卷', '/sub/exam/main/paperList/paperList?pid=0', '0', 'mnsj'),
  practice('每日一练', '/sub/exam/main/calendar/calendar', '0', 'mryl'),
  practice('错题集', '/sub/my_exam/main/wrongTopic/wrongTopic', '1', 'ctj'),
  practice('智能出题', '/sub/exam/main/paperList/paperList?pid=4', '1', 'sxlx'),
  practice('考前冲刺', '/sub/exam/main/paperList/paperList?pid=5', '1', 'kqcc'),
  practice('收藏夹', '/sub/my/main/myCollect/myCollect?busType=tk', '1', 'scj'),
  practice('测试记录', '/sub/my_exam/main/testRecord/testRecord', '1', 'csjl'),
]

const exam = ['考点练习', '历年真题', '模拟试卷', '购买题库', '每日一练', '错题集', '收藏夹', '测试记录']
  .map(name => ({ ...index.find(entry => entry.name === name), icon: undefined }))

/** The menus and parameters of an app that has not reached its configuration host yet. */
export const defaultMenus: AppMenus = {
  index,
  exam,
  myTopMenus: [
    mine('wddd', '我的订单', { url: '/sub/my/main/myOrder/myOrder' }),
    mine('lxkf', '联系客服', { type: 'KEFU' }),
  ],
  mySoutiMenus: [
    mine('stkmx', '搜题卡明细', { url: '/sub/souti/main/cardList/cardList', type: 'stmx' }),
    mine('stjl', '搜题记录', { url: '/sub/souti/main/searchRecord/searchRecord', type: 'nomal' }),
    mine('lcjl', '看答案记录', { url: '/sub/souti/main/answerRecord/answerRecord' }),
    mine('sc', '收藏夹', { url: '/sub/my/main/myCollect/myCollect?busType=ask' }),
  ],
  myExamMenus: [
    mine('wdjc', '我的题库', { url: '/sub/main/main/switchQue/switchQue' }),
    mine('ctj', '错题集', { url: '/sub/my_exam/main/wrongTopic/wrongTopic', type: 'tiku' }),
    mine('csjl', '测试记录', { url: '/sub/my_exam/main/testRecord/testRecord', type: 'tiku' }),
    mine('sc', '收藏夹', { url: '/sub/my/main/myCollect/myCollect?busType=tk' }),
  ],
  personExamMenus: [
    mine('ctj', '错题集', { url: '/sub/exam_person/main/perWrongTopic/perWrongTopic?tikuType=1', type: 'tiku' }),
    mine('csjl', '测试记录', { url: '/sub/my_exam/main/testRecord/testRecord?tikuType=1', type: 'tiku' }),
    mine('sc', '收藏夹', { url: '/sub/my/main/myCollect/myCollect?busType=tk&tikuType=1' }),
  ],
  myCourseMenus: [
    mine('wdkc', '课程学习', { url: '/sub/course/main/myCourse/myCourse' }),
    mine('wdbj', '我的笔记', { url: '/sub/course/main/myNote/myNote', type: 'nomal' }),
  ],
  mySetMenus: [
    mine('yqhy', '邀请好友', { type: 'SHARE', isLogin: '0' }),
    mine('tsjb', '投诉&举报', { type: 'ILLEGAL', isLogin: '0' }),
    mine('seta', '设置', { url: '/sub/my/main/setUp/setUp', isLogin: '0' }),
  ],
  myset: [
    { name: '个人信息', url: '/sub/my_info/main/userInfo/userInfo', isLogin: '1' },
    { name: '清除缓存', type: 'CLEAR' },
    { name: '当前版本', type: 'VERSION' },
    { name: '建议反馈', url: '/sub/my/main/feedback/feedback', isLogin: '1' },
    { name: '关于题海舟题库', url: '/sub/my/main/about/about', type: 'nomal', isLogin: '0' },
    { name: '服务协议', type: 'USER', isLogin: '3' },
    { name: '隐私政策', type: 'PRIVACY', isLogin: '0' },
    protocolList('个人信息收集清单', 2971),
    protocolList('第三方信息共享清单', 2972),
  ],
  course: [
    course('课程套餐', { url: '/sub/main/main/packageList/packageList' }, 0),
    course('免费课程', { url: '/sub/course/main/courseList/courseList?feeType=free' }, 1),
    course('课程学习', { url: '/sub/course/main/myCourse/myCourse', isLogin: '1' }, 2),
    course('课程咨询', { type: 'KEFU' }, 3),
  ],
  plugs: {
    speech_rec: seal({ android: { language: 'zh-CN' }, ios: { language: 'zh-CN' } }),
    phone_rec: seal({}),
  },
  param: {
    isMustLogin: '0',
    tkUpload: '/sub/souti/main/uploadItem/uploadItem',
    correctUrl: `${mobileSite}/userearnings/error_correct_jfc.aspx`,
    kefu: addQuery(`${mobileSite}/chatLink.htm`, { channelId: kefuChannel }),
    shareUrl: `${mobileSite}/`,
    shareTitle: SHARE_TEXT,
    shareSummary: SHARE_TEXT,
    shareImg: `${imgHost}/static/images/my/login_logo.png`,
    about: '',
    isShowWeixin: '1',
  },
}
