import type { PrivacyCatalogue, PrivacyItem } from '@/api/appConfig'
import { Pages } from '@/config/pages'
import { $cache } from '@/utils/cache/userCache'
import { appConfigHelper } from './appConfigHelper'

const row = (item: Pick<PrivacyItem, 'title' | 'content' | 'usePurpose' | 'useScenario'> & Partial<PrivacyItem>): PrivacyItem => ({
  contentType: 'txt',
  contentDesc: '',
  platforms: ['android', 'ios', 'harmony', 'mp'],
  busTypes: ['teach', 'guide'],
  ...item,
})

const builtIn: PrivacyCatalogue = {
  desc: '在您使用我们的APP过程中，我们会收集您在使用APP时产生的一些个人信息，我们对已收集的个人信息已在目录中列明。',
  categories: [
    {
      code: 'basic',
      name: '用户基本信息',
      items: [
        row({
          title: '手机号',
          contentType: 'api',
          content: 'phone',
          contentLink: 'my_userInfo',
          usePurpose: '用于注册登录账号、账号安全验证，以及接收订单和必要的服务通知',
          useScenario: '注册时填写，或使用手机号验证码/一键登录时提供',
        }),
        row({
          title: '头像',
          contentType: 'api',
          content: 'headImg',
          contentLink: 'my_userInfo',
          usePurpose: '用于个人主页头像展示，便于在提问、互动等场景识别你的身份',
          useScenario: '在编辑资料时上传，或微信授权登录时获取',
        }),
      ],
    },
    {
      code: 'usage',
      name: '用户使用过程信息',
      items: [
        row({
          title: '订单信息',
          content: '我的订单',
          contentLink: 'my_orderList',
          contentDesc: '详见“我的订单”页面',
          usePurpose: '用于订单管理与售后',
          useScenario: '购买课程、商品时',
        }),
        row({
          title: '做题记录',
          content: '做题进度、作答情况、答题时长',
          contentLink: 'exam_testList',
          contentDesc: '做题、练习时自动记录，无需额外操作',
          usePurpose: '保存做题进度、统计答题时长、生成做题报告',
          useScenario: '做题、练习时',
        }),
        row({
          title: '错题本',
          content: '做错的题目及你的作答记录',
          contentLink: 'exam_errorList',
          contentDesc: '做题答错时自动收录，无需额外操作',
          usePurpose: '自动收录错题，便于你针对性复习巩固',
          useScenario: '做题答错时自动加入错题本',
        }),
        row({
          title: '学习进度',
          content: '课程播放进度、学习时长',
          contentDesc: '观看课程时自动记录，无需额外操作',
          usePurpose: '保存学习进度便于续看、学习统计与学习报告展示',
          useScenario: '观看课程视频',
        }),
        row({
          title: '收藏',
          content: '收藏的试题',
          contentLink: 'exam_collectList',
          contentDesc: '详见“试题收藏”页面',
          usePurpose: '保存你收藏的试题，便于快速查看与复习',
          useScenario: '做题时点击收藏；可在题库首页“试题收藏”入口查看',
        }),
        row({
          title: '笔记',
          content: '笔记内容及其关联的课程/试题/电子书',
          contentLink: 'exam_myNotes',
          contentDesc: '详见“我的笔记”页面',
          usePurpose: '保存笔记，便于回顾复习',
          useScenario: '听课、做题、阅读电子书时记录',
        }),
        row({
          title: '收货地址',
          content: '收货地址',
          contentLink: 'my_address',
          contentDesc: '详见“收货地址”页面',
          usePurpose: '用于实物商品、纸质资料及奖品邮寄',
          useScenario: '购买实物商品 / 申领纸质资料 / 奖品兑换填写时',
        }),
        row({
          title: '反馈与投诉',
          content: '反馈、投诉的内容及上传的图片附件',
          contentLink: 'my_feedbackInfo',
          contentDesc: '详见“投诉/反馈”页面',
          usePurpose: '处理你的反馈与投诉，保存历史记录便于跟进与查看',
          useScenario: '反馈/投诉页面提交信息时',
        }),
        row({
          title: '搜索历史',
          content: '搜索历史',
          contentDesc: '本地保存最近 10 条，不上传服务器，可随时清除',
          usePurpose: '便于回顾搜索内容',
          useScenario: '使用搜索功能时',
        }),
        row({
          title: '微信标识信息',
          content: '微信 OpenID、UnionID',
          contentDesc: '使用微信登录授权成功时自动获取',
          usePurpose: '用于微信登录、识别用户身份、绑定账号并提供服务',
          useScenario: '使用微信登录时，通过微信授权接口自动获取',
        }),
      ],
    },
    {
      code: 'device',
      name: '设备属性信息',
      items: [
        row({
          title: '设备信息',
          content: '硬件型号、设备品牌与型号、操作系统类型及版本、屏幕分辨率、系统语言、时区、设备识别码（OAID/Android ID，iOS 为 IDFV）',
          contentDesc: 'App 启动与运行过程中自动采集，无需用户操作',
          usePurpose: '保障服务稳定运行、系统兼容性分析与崩溃排查、埋点统计分析',
          useScenario: 'App 启动与运行过程中自动采集',
        }),
        row({
          title: 'IP地址',
          content: 'IP 地址',
          contentDesc: '发起网络请求时自动获取，无需用户操作',
          usePurpose: '保障网络与账号安全、安全风控与故障排查',
          useScenario: '使用各项功能发起网络请求时自动获取',
        }),
      ],
    },
  ],
}

/** The remote catalogue is a record or JSON text, or one of them is under `configJson`. */
function readCatalogue(remote: unknown): PrivacyCatalogue | undefined {
  try {
    const record = typeof remote === 'string' ? JSON.parse(remote) : remote
    if (record?.configJson) return readCatalogue(record.configJson)
    return Array.isArray(record?.categories) && record.categories.length ? record : undefined
  } catch {
    return undefined
  }
}

/** The list of personal data that the app collects. */
export const privacyHelper = {
  /** The pages for the codes in `contentLink`. */
  LINK_MAP: {
    my_userInfo: Pages.ACCOUNT,
    my_orderList: Pages.ORDERS,
    exam_testList: Pages.TEST_RECORDS,
    exam_errorList: Pages.WRONG_QUESTIONS,
    exam_collectList: `${Pages.COLLECTIONS}?isMyIndex=1&busType=tk`,
    exam_myNotes: `${Pages.NOTES}?type=ShiTi&isMyIndex=1`,
    my_address: Pages.ADDRESSES,
    my_feedbackInfo: Pages.FEEDBACK,
  } as Record<string, string>,

  getConfig: (): PrivacyCatalogue => $cache.getPageData<PrivacyCatalogue>('Comm.PRIVACY_SYS_PARAM') ?? builtIn,

  /** Loads the remote catalogue, and keeps it until the app ends. If none arrives, the current catalogue stays. */
  async updateConfig() {
    const catalogue = await privacyHelper.fetchPrivacyParam()
    if (catalogue) $cache.setPageData('Comm.PRIVACY_SYS_PARAM', catalogue)
    return catalogue
  },

  async fetchPrivacyParam() {
    const reply = await appConfigHelper.getPrivacyParam()
    return reply && readCatalogue(reply)
  },
}
