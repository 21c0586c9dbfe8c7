/*
 * Builds the catalogue of personal data from short rows of text, grouped into three categories.
 * `items` turns each row into a full entry and adds what all entries have in common, such as the
 * platforms. The result is built once on import, and the protocols derive their list of collected
 * data from the same entries, so a row changed here changes both.
 */
import type { PrivacyCatalogue, PrivacyItem } from '@/api/appConfig'

/**
 * The order counts, since `items` reads the row by position. All parts are strings, so the
 * compiler would not notice two of them swapped. A row without the fifth part gets an undefined
 * `contentLink`.
 */
type Row = [title: string, content: string, usePurpose: string, useScenario: string, contentLink?: string]

/**
 * With 'api', `content` is a key such as 'phone' and `contentDesc` stays empty; with 'txt',
 * `content` is wording to read, and the fixed description is added.
 */
const items = (rows: Row[], contentType: PrivacyItem['contentType'] = 'txt'): PrivacyItem[] =>
  rows.map(([title, content, usePurpose, useScenario, contentLink]) => ({
    title,
    content,
    contentType,
    contentLink,
    contentDesc: contentType === 'api' ? '' : '使用时自动记录',
    usePurpose,
    useScenario,
    platforms: ['android', 'ios', 'harmony', 'mp'],
    busTypes: ['teach', 'guide'],
  }))

/** The personal data that this service stores, with the purpose of each. */
export const privacyCatalogue: PrivacyCatalogue = {
  desc: '以下是您使用本应用时我们收集的个人信息。每一项都写明了用途和收集的时机，您可以随时在对应页面查看。',
  categories: [
    {
      code: 'basic',
      name: '用户基本信息',
      items: items([
        ['用户名', 'userName', '登录账号', '注册时自动生成', 'my_userInfo'],
        ['手机号', 'phone', '登录账号、验证身份、接收订单通知', '注册或绑定手机号时', 'my_userInfo'],
        ['头像', 'headImg', '在个人主页展示', '上传头像或微信登录时', 'my_userInfo'],
      ], 'api'),
    },
    {
      code: 'usage',
      name: '用户使用过程信息',
      items: items([
        ['订单信息', '购买的题库、搜题卡、课程和资料', '开通权益、处理售后', '下单和支付时', 'my_orderList'],
        ['做题记录', '答案、用时和得分', '继续未完成的练习、生成报告', '练习和考试时', 'exam_testList'],
        ['错题', '答错的试题和您的答案', '整理错题集，方便复习', '提交答案时', 'exam_errorList'],
        ['收藏', '收藏的试题、试卷和资料', '方便再次查看', '点击收藏时', 'exam_collectList'],
        ['试题笔记', '笔记内容和对应的试题', '方便复习', '保存笔记时', 'exam_myNotes'],
        ['资料笔记', '笔记内容和对应的章节', '方便复习', '保存笔记时', '/sub/my/main/noteList/noteList?type=Ebook&isMyIndex=1'],
        ['搜题记录', '搜索的文字和图片', '查找试题、统计剩余次数', '搜题时'],
        ['上传的题库', '题库名称、文件和试题', '建立您自己的题库', '上传题库时'],
        ['收货地址', '收件人、电话和地址', '邮寄纸质资料和奖品', '填写地址时', 'my_address'],
        ['反馈与投诉', '文字和图片', '答复并改进服务', '提交反馈时', 'my_feedbackInfo'],
        ['微信标识', '微信OpenID', '用微信登录', '微信授权时'],
      ]),
    },
    {
      code: 'device',
      name: '设备属性信息',
      items: items([
        ['设备信息', '手机型号、系统类型和设备标识', '保障账号安全、排查故障', '应用启动和联网时'],
        ['IP地址', 'IP地址', '保障网络安全', '联网时'],
      ]),
    },
  ],
}
