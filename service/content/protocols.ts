/*
 * Holds the legal texts of the app as headings with paragraphs and finds them by code or number.
 * Four texts are written out by hand, while the lists of collected and of shared data are put
 * together from the privacy catalogue and the payment apps. All of it is evaluated once on import,
 * including the app's name from the settings. The numeric keys of the final record are strings at
 * run time, so 2971 and '2971' find the same text.
 */
import { PAYMENT_APPS } from '@/api/payChannels'
import { settings } from '../settings'
import { privacyCatalogue } from './privacy'

export interface Protocol {
  title: string
  /** Each section has a heading and its paragraphs. */
  sections: [heading: string, ...paragraphs: string[]][]
}

const user: Protocol = {
  title: '服务协议',
  sections: [
    ['一、关于本协议', `欢迎使用${settings.appName}。您注册、登录或使用本应用，即表示您已阅读并同意本协议。未满十八周岁的用户请在监护人陪同下阅读。`],
    ['二、我们提供的服务', '本应用提供试题搜索、题库练习、课程学习和学习资料。部分内容免费，其余内容在购买搜题卡、题库、课程或套餐后使用，价格以下单页面为准。', '试题答案和解析仅供学习参考，请以官方教材和考试大纲为准。'],
    ['三、您的账号', '账号仅限本人使用。请妥善保管密码，不要转借、出租或出售账号。如发现账号被他人使用，请立即修改密码并联系客服。'],
    ['四、使用规则', '请勿上传侵犯他人权利或违反法律法规的内容，请勿批量抓取试题，请勿以任何方式干扰服务运行。违反规则的账号可能被暂停使用。'],
    ['五、购买与退款', '虚拟商品开通后立即生效，有效期自付款之日起计算。如商品无法使用，请在七日内联系客服，核实后原路退款。'],
    ['六、协议的变更', '协议更新后会在本页面公布。您继续使用本应用，即表示同意更新后的协议。'],
  ],
}

const privacy: Protocol = {
  title: '隐私政策',
  sections: [
    ['一、我们收集哪些信息', '我们只收集提供服务所必需的信息，例如手机号、订单、做题记录和设备信息。每一项的用途见《个人信息收集清单》。'],
    ['二、我们如何使用', '我们用这些信息登录账号、开通权益、保存学习进度、生成报告和排查故障，不会用于您未同意的用途。'],
    ['三、应用权限', '拍照搜题需要相机权限，语音搜题需要麦克风权限，保存和上传图片需要存储权限。您可以拒绝，也可以随时在系统设置中关闭，不影响其他功能。'],
    ['四、我们如何保存', '密码经不可逆的方式处理后保存，传输过程中对内容加密。注销账号后，我们会删除您的个人信息，法律法规另有规定的除外。'],
    ['五、您的权利', '您可以查看、更正和删除自己的信息，也可以注销账号。相关入口在“我的－设置－个人信息”。'],
  ],
}

/**
 * The durations and the search charges are plain wording here, not read from any constant, so a
 * change to those rules needs a change to this text too.
 */
const memberNotes: Protocol = {
  title: '购买须知',
  sections: [
    ['会员权益', '购买题库后，有效期内可使用该科目的全部练习、试卷和解析。购买搜题卡后，可按卡内次数查看答案。'],
    ['有效期', '权益自付款成功之日起生效，到期自动失效，不会自动续费。未到期时再次购买同一科目，新的天数加在剩余时间之后。'],
    ['使用限制', '会员权益仅限购买时登录的账号使用，不能转让。拍单题和语音搜题每次消耗2个搜题次数，拍整页每次消耗5个。'],
  ],
}

const illegal: Protocol = {
  title: '投诉与举报',
  sections: [
    ['受理范围', '违法和不良信息、侵犯著作权或个人隐私的内容、虚假宣传，以及对服务的其他投诉。'],
    ['如何提交', '请在“我的－设置－建议反馈”中写明内容所在的页面、具体情况和您的联系方式，也可以直接联系客服。'],
    ['处理时间', '我们会在三个工作日内核实并答复。'],
  ],
}

/**
 * One section for each category and one paragraph for each item. The phone row becomes
 * “手机号：用于登录账号、验证身份、接收订单通知。收集时机：注册或绑定手机号时。”
 */
const collected: Protocol = {
  title: '个人信息收集清单',
  sections: privacyCatalogue.categories.map(({ name, items }) => [
    name,
    ...items.map(({ title, usePurpose, useScenario }) => `${title}：用于${usePurpose}。收集时机：${useScenario}。`),
  ]),
}

/**
 * Each payment app brings its own section in `shared`, so the list follows `PAYMENT_APPS`; the
 * parameter hides the outer constant of the same name only inside the arrow function.
 */
const shared: Protocol = {
  title: '第三方信息共享清单',
  sections: [
    ...PAYMENT_APPS.map(({ shared }) => shared),
    ['视频云服务', '用途：播放和下载课程视频。共享的信息：设备型号、系统类型和网络类型。'],
    ['语音识别服务', '用途：把语音转换为搜题文字。共享的信息：您说出的语音。'],
  ],
}

/** The protocols by the code or the number in the app's links. */
export const protocols: Record<string, Protocol> = {
  USER: user,
  PRIVACY: privacy,
  MEMBER_NOTES: memberNotes,
  ILLEGAL: illegal,
  2971: collected,
  2972: shared,
}
