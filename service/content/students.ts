/*
 * Holds the fixed price share and texts of the offer for certified students, with the instructions
 * joined into one string when the module loads.
 */
import type { ActivityPlan } from '@/api/students'
import { hint, list } from './materials/studyNotes'

/** The share of a course's price that a certified student pays. */
export const STUDENT_COURSE_SHARE = 0.8

export const activityPlan: ActivityPlan = {
  title: '大学生助学计划',
  contentTitle: '认证即享三项权益',
  act_items: [
    { img: '/my/my_wdjc.png', name: '校内考试题库免费刷', desc: '大学课程的题库全部开放，章节练习和模拟卷不限次数。' },
    { img: '/my/my_wdkc.png', name: '配套视频课免费学', desc: '大学课程的视频课无需购买，期末复习随时看。' },
    { img: '/exam/append_vip.png', name: '学生专享礼包', desc: '题库和搜题卡7折券各一张，安卓用户可在“刷题”页领取。' },
  ],
}

/**
 * Steps first, then the hint. Joining with an empty text keeps the commas out that an array turned
 * into text would have.
 */
export const howToApply = [
  list(
    '登录教育部学籍查询网站，进入“在线验证报告”。',
    '申请“教育部学籍在线验证报告”，有效期选择30天以上。',
    '打开报告，复制浏览器地址栏中的完整链接。',
    '把链接粘贴到上方，点击“马上提交”。',
  ),
  hint('完整的链接以 https:// 开头，并带有“vcode=”和12至16位在线验证码。一份报告只能认证一个账号。'),
].join('')
