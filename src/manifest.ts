import type { BarLook, Manifest, PageRecord, TitleBar, WindowRecord } from '@/shell/manifest'

const APP_NAME = import.meta.env.VITE_APP_NAME
const MAIN_COLOR = '#177aea'

const BLUE_BAR: BarLook = { color: 'white', background: MAIN_COLOR }
const WHITE_BAR: BarLook = { color: 'black', background: '#FFFFFF' }
const DARK_BAR: BarLook = { color: 'white', background: '#1d2127' }

const video = (id: string, path: string): WindowRecord => ({ id, path, place: 'video' })
const overlay = (id: string, path: string): WindowRecord => ({ id, path, place: 'full' })

/** The phone's title bar for pages that only set a title. */
const plainBar = (title: string): TitleBar => ({ title, ...WHITE_BAR })

type PageLine = [name: string, title: string, options?: Omit<PageRecord, 'path' | 'title'>]

const pagesIn = (folder: string, pages: PageLine[]): PageRecord[] =>
  pages.map(([name, title, options]) => ({ path: `${folder}/${name}`, title, ...options }))

const pages: PageRecord[] = [
  ...pagesIn('/pages/main', [
    ['souti/index/index', '搜题'],
    ['main/index/index', '刷题', { pullDown: true }],
    ['course/index/index', '课程', { pullDown: true }],
    ['my/index/index', '我的', { pullDown: true }],
    ['comm/webload/webload', '网页'],
    ['comm/webload/webload_b', '网页', { titleBar: plainBar(APP_NAME) }],
    ['exam/subChoose/subChoose', '选择科目', { statusText: 'white' }],
    ['main/webtg/webtg', '活动推广'],
    ['doc/index/index', '学习资料', { pullDown: true }],
    ['exam/tkIndex/tkIndex', '题库首页', { statusText: 'white' }],
    ['exam/chooseArea/chooseArea', '选择地区', { statusText: 'white' }],
    ['exam/subjectAll/subjectAll', '全部考试', { pullDown: true, statusText: 'white' }],
  ]),
  ...pagesIn('/pages/souti', [
    ['searchDetails/searchDetails', '试题详情'],
  ]),
  ...pagesIn('/sub/course/main', [
    ['package/package', '课程套餐详情', { statusText: 'white' }],
    ['detail/detail', '课程详情', { noSwipeBack: true, statusText: 'white' }],
    ['courseList/courseList', '课程列表', { statusText: 'white' }],
    ['courseExamList/courseExamList', '考试课程', { statusText: 'white' }],
    ['classChoice/classChoice', '选择课程分类', { noBounce: true, statusText: 'white' }],
    ['searchList/searchList', '搜索课程', { statusText: 'white' }],
    ['buy/buy', '购买课程', { statusText: 'white' }],
    ['downList/downList', '离线课程', { noBounce: true }],
    ['downManage/downManage', '下载管理', { noBounce: true }],
    ['downPlay/downPlay', '离线播放', { noBounce: true, noSwipeBack: true }],
    ['myCourse/myCourse', '我的课程', { statusText: 'white' }],
    ['myNote/myNote', '我的笔记', { statusText: 'white' }],
    ['invite/invite', '推荐有礼'],
    ['inviteList/inviteList', '推荐记录'],
    ['bill/bill', '收益明细'],
  ]),
  ...pagesIn('/sub/doc/main', [
    ['myProfile/myProfile', '我的资料', { noBounce: true }],
    ['studyMaterial/studyMaterial', '学习资料'],
    ['studyList/studyList', '资料列表'],
    ['studyDetail/studyDetail', '资料详情'],
    ['handout/handout', '考点资料'],
    ['handoutDet/handoutDet', '阅读讲义', {
      statusText: 'white',
      windows: [video('subVideoHandotDet', '/sub/doc/main/handoutDet/subVideo')],
    }],
    ['guideDetail/guideDetail', '指南详情'],
    ['guideList/guideList', '考试指南'],
    ['guideEntran/guideEntran', '报考指南'],
  ]),
  ...pagesIn('/sub/doc/mochu_yw', [
    ['detail/detail', '资料详情'],
    ['list/list', '资料列表', { noBounce: true }],
    ['introduce/introduce', '资料介绍'],
    ['group/group', '助力领取'],
  ]),
  ...pagesIn('/sub/exam/main', [
    ['paperList/paperList', '试卷列表', { pullDown: true }],
    ['paperIntell/paperIntell', '智能出题'],
    ['calendar/calendar', '每日一练'],
    ['editQue/editQue', '编辑题库'],
    ['paperDetail/paperDetail', '试卷详情'],
    ['test/test', '答题', {
      noBounce: true,
      noSwipeBack: true,
      statusText: 'black',
      windows: [
        overlay('subSpeech', '/sub/exam/main/test/subSpeech/subSpeech'),
        video('subVideoTest', '/sub/exam/main/test/subVideo'),
      ],
    }],
    ['test/test1', '顺序练习', {
      noBounce: true,
      noSwipeBack: true,
      windows: [video('subVideoTest1', '/sub/exam/main/test/subVideo')],
    }],
    ['testReport/testReport', '测试报告'],
    ['search/search', '搜索考试和试卷'],
    ['answerKey/answerKey', '答案解析', {
      noBounce: true,
      windows: [video('subVideoAnswerKey', '/sub/exam/main/test/subVideo')],
    }],
    ['paperList/practise', '考点练习'],
    ['vipList/vipList', '购买题库'],
    ['vipInfo/vipInfo', '题库专区'],
    ['studyPlan/studyPlan', '学习计划'],
    ['askInfo/askInfo', '试题解析', {
      noBounce: true,
      windows: [video('subVideoAskInfo', '/sub/exam/main/test/subVideo')],
    }],
    ['paperList/rule', '练习设置'],
    ['specialTest/specialTest', '题型专练'],
    ['practiseTest/practiseTest', '顺序练习'],
    ['testGufen/testGufen', '在线估分', { noBounce: true, statusText: 'white' }],
    ['architectScore/architectScore', '估分列表', { noBounce: true }],
    ['testOld/testNurse', '人机对话考试', { landscape: true, statusText: 'white' }],
    ['testOld/testWork', '模拟考场', { landscape: true, statusText: 'white' }],
    ['testOld/blank', '考试中转', { statusText: 'white' }],
  ]),
  ...pagesIn('/sub/exam_person/main', [
    ['perWrongTopic/perWrongTopic', '个人题库错题集'],
    ['examUpload/examUpload', '上传题库'],
    ['perAdd/perAdd', '添加试题'],
    ['perMore/perMore', '批量导入'],
    ['perEdit/perEdit', '编辑试题'],
    ['perSearch/perSearch', '搜索试题'],
    ['perList/perList', '试题列表'],
    ['personChoose/personChoose', '选择个人题库'],
    ['vipManual/vipManual', '人工导题', {
      waitingBar: DARK_BAR,
      windows: [overlay('subVipManual', '/sub/exam_person/main/vipManual/subVipManual')],
    }],
  ]),
  ...pagesIn('/sub/main/main', [
    ['group/group', '拼团结果'],
    ['groupDetail/groupDetail', '拼团进度'],
    ['switchQue/switchQue', '我的题库', { statusText: 'black' }],
    ['vipBuy/vipBuy', '购买', {
      waitingBar: DARK_BAR,
      windows: [overlay('subVipBuy', '/sub/main/main/vipBuy/subVipBuy')],
    }],
    ['orderPay/orderPay', '确认订单'],
    ['orderPayNew/orderPayNew', '确认订单', {
      noBounce: true,
      windows: [overlay('subOrderPayNew', '/sub/main/main/orderPayNew/subOrderPayNew')],
    }],
    ['packageDet/packageDet', '学习包'],
    ['attest/attest', '认证大学生'],
    ['thesisCheck/thesisCheck', '论文查重'],
    ['studentApply/studentApply', '学生认证'],
    ['thesisReport/thesisReport', '查重报告'],
    ['packageList/packageList', '课程套餐', { statusText: 'black', waitingBar: WHITE_BAR }],
    ['introduce/introduce', '题库介绍', { statusText: 'white', waitingBar: DARK_BAR }],
  ]),
  ...pagesIn('/sub/my/main', [
    ['codeExchange/codeExchange', '兑换码'],
    ['myOrder/myOrder', '我的订单', {
      statusText: 'white',
      windows: [overlay('subMyOrder', '/sub/my/main/myOrder/subMyOrder')],
    }],
    ['coupon/coupon', '我的优惠券'],
    ['myCollect/myCollect', '我的收藏'],
    ['myCorrect/myCorrect', '我的纠错'],
    ['setUp/setUp', '设置'],
    ['feedback/feedback', '建议反馈'],
    ['about/about', '关于我们'],
    ['noteList/noteList', '我的笔记'],
    ['contact/contact', '联系客服'],
    ['privacySet/privacySet', '隐私设置'],
    ['privacyDetail/privacyDetail', '权限说明'],
    ['privacyCollect/privacyCollect', '个人信息收集清单'],
    ['privacyCollect/privacyIntro', '收集说明'],
    ['notice/notice', '消息'],
    ['noticeList/noticeList', '消息列表'],
    ['invite/invite', '邀请好友'],
    ['inviteExam/inviteExam', '学习小组'],
    ['invitedExam/invitedExam', '接受邀请'],
    ['setHeadImg/setHeadImg', '选择头像'],
  ]),
  ...pagesIn('/sub/my_exam/main', [
    ['wrongTopic/wrongTopic', '错题集'],
    ['wrongManage/wrongManage', '管理错题'],
    ['testRecord/testRecord', '测试记录'],
    ['myPaper/myPaper', '我的试卷'],
  ]),
  ...pagesIn('/sub/my_info/main', [
    ['login/login', '登录'],
    ['register/register', '注册'],
    ['userInfo/userInfo', '个人信息'],
    ['resetPwd/resetPwd', '修改密码'],
    ['verification/verification', '验证手机号'],
    ['logout/logout', '注销账号'],
    ['forgotPsd/forgotPsd', '找回密码'],
    ['checkNumber/checkNumber', '查看订单号'],
    ['setAvatar/setAvatar', '设置头像'],
    ['studyCoin/studyCoin', '学币'],
    ['rechargeRecord/rechargeRecord', '充值记录', {
      statusText: 'white',
      titleBar: {
        title: '充值记录',
        ...BLUE_BAR,
        button: { text: '消费记录', page: '/sub/my_info/main/comsumeRecord/comsumeRecord' },
      },
    }],
    ['comsumeRecord/comsumeRecord', '消费记录'],
    ['addressList/addressList', '收货地址'],
    ['addressEdit/addressEdit', '编辑地址'],
    ['expressInfo/expressInfo', '物流信息'],
  ]),
  ...pagesIn('/sub/souti/main', [
    ['search/search', '搜索试题'],
    ['searchImg/seachInput', '编辑内容', { titleBar: plainBar('编辑内容') }],
    ['set/set', '悬浮窗搜题'],
    ['setDesc/setDesc', '悬浮窗说明'],
    ['searchAll/searchAll', '综合搜索', { noBounce: true }],
    ['searchImg/searchSingle', '拍照搜题', {
      waitingBar: DARK_BAR,
      noBounce: true,
      windows: [overlay('subPhoto', '/sub/souti/main/searchImg/subPhoto')],
    }],
    ['useRecord/useRecord', '使用记录'],
    ['searchDetail/searchDetail', '试题详情'],
    ['askMember/askMember', '购买搜题卡'],
    ['account/account', '搜题账号'],
    ['cardList/cardList', '搜题卡明细'],
    ['cardDetail/cardDetail', '搜题卡详情'],
    ['answerRecord/answerRecord', '看答案记录', { statusText: 'black' }],
    ['wantFeed/wantFeed', '我要反馈'],
    ['uploadItem/uploadItem', '上传试题'],
    ['searchRecord/searchRecord', '搜题记录', { statusText: 'black' }],
    ['searchAi/searchAi', 'AI 搜题', { noBounce: true }],
    ['searchAiApp/searchAiApp', 'AI 答疑'],
    ['searchAiDetail/searchAiDetail', 'AI 解答', { noBounce: true }],
  ]),
  ...pagesIn('/sub/souti/mochu_zk', [
    ['detail/detail', '试题详情'],
  ]),
]

const tab = (page: string, text: string, picture: string) => ({
  page,
  text,
  icon: `/static/images/tabbar/tabbar_${picture}_a.png`,
  selectedIcon: `/static/images/tabbar/tabbar_${picture}_b.png`,
})

/** All pages, tabs and windows of the app, in order. Routes, tabs and windows are made from this list alone. */
export const manifest: Manifest = {
  appName: APP_NAME,
  entry: '/pages/main/souti/index/index',
  pages,
  waitingBar: BLUE_BAR,
  tabBar: {
    color: '#999999',
    selectedColor: MAIN_COLOR,
    background: '#ffffff',
    items: [
      tab('/pages/main/souti/index/index', '搜题', 'search'),
      tab('/pages/main/main/index/index', '刷题', 'bank'),
      tab('/pages/main/course/index/index', '课程', 'course'),
      tab('/pages/main/my/index/index', '我的', 'my'),
    ],
  },
  preload: {
    page: '/pages/main/souti/index/index',
    next: [
      '/sub/souti/main/search/search',
      '/sub/souti/main/searchImg/searchSingle',
      '/pages/main/main/index/index',
      '/pages/main/course/index/index',
      '/pages/main/my/index/index',
    ],
    folders: ['/sub/exam/', '/sub/souti/', '/sub/my/', '/sub/main/'],
  },
}

/** The brand's own page, or the common page if this build does not have the brand's own: without a login or a home, users would be stuck. */
export const ownPageOr = (own: string, common: string) => manifest.pages.some(({ path }) => path === own) ? own : common
