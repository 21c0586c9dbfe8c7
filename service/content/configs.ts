/*
 * Provides settings as strings, since the pages parse some of them as JSON themselves. `notes` and
 * `tiers` build the two repeated JSON shapes. `configs` is fixed at load, while `addressConfigs`
 * has to be called with the origin of the request.
 */
import { BRAND_IDS, classById } from './catalogue'
import { exams } from './exams'
import { manualExplanation, manualQuestions, TEMPLATE_PATHS } from './imports'

/**
 * `notes('a')` gives `[{"type":"txt","content":"a"}]`: one entry per argument, in order.
 */
const notes = (...contents: string[]) => JSON.stringify(contents.map(content => ({ type: 'txt', content })))
/**
 * Maps a count to a price factor: `tiers({ 2: 0.9 })` gives `{"discount":{"2":0.9}}`, so 0.9 means
 * paying 90 %.
 */
const tiers = (discount: Record<number, number>) => JSON.stringify({ discount })

/**
 * Served under two codes, so an edit shows in both.
 */
const cardNotes = notes(
  '1. 搜题卡付款后立即生效，有效期和搜题次数以所选的卡为准，到期后剩余次数清零。',
  '2. 查看答案每次消耗1次，拍照搜单题和语音搜题每次消耗2次。已经看过的答案再次查看不消耗次数。',
  '3. 持有多张卡时，先消耗先到期的次数。',
  '4. 搜题卡仅限本人账号使用。如有疑问，请联系客服。',
)

/**
 * Repeated under `onlineScore_config_` plus the id of each exam, and also under the ids of sibling
 * brands, such as `onlineScore_config_23252`. Pages that ask with a foreign id thus find the same
 * notes.
 */
const afterExamNotes = JSON.stringify([
  { title: '如何估分', description: '按考场上的作答再答一遍。客观题自动判分，主观题对照参考答案自己给分，交卷后即可查看预估成绩。' },
  { title: '成绩查询', description: '成绩一般在考后两到三个月公布，请留意当地考试机构的通知，并妥善保管准考证。' },
  { title: '估分说明', description: '试题和答案根据考生回忆整理，估分结果仅供参考，请以官方公布的成绩为准。' },
])

/** The categories that have courses. */
const courseShortcuts = JSON.stringify([10, 20, 30, 40, 50].map(id => ({ id, name: classById(id)!.name, classIcon: `/course/class_${id}.png` })))

/** Settings that pages request by code. Some are JSON, others plain text. */
export const configs: Record<string, string> = {
  thz_ask_member_config: cardNotes,
  jfc_ask_member_config: cardNotes,
  jfc_exam_architectScore_config: afterExamNotes,
  ...Object.fromEntries([...exams.map(({ id }) => id), ...Object.keys(BRAND_IDS)].map(id => [`onlineScore_config_${id}`, afterExamNotes])),
  jfc_exam_upload_explain_config: JSON.stringify(manualExplanation),
  jfc_exam_upload_explain_config_new: JSON.stringify(manualExplanation),
  jfc_exam_upload_question_config: JSON.stringify(manualQuestions),
  thz_header_class_blue_config: courseShortcuts,
  thz_header_class_green_config: courseShortcuts,
  member_expireDay: '90',
  joint_member_activation_new: '购买后请在“我的订单”中激活联合会员，激活后不能更换账号。',
  tiku_discount: tiers({ 2: 0.9, 3: 0.85, 5: 0.8 }),
  jfc_group_config: JSON.stringify({ discount: 0.7, groupCount: 3 }),
  course_discount: tiers({ 2: 0.95, 3: 0.9, 5: 0.85 }),
}

/** Settings that contain addresses. They depend on the address by which the phone reaches the service. */
export const addressConfigs = (origin: string): Record<string, string> => ({
  user_tiku_template1: JSON.stringify({ excel: `${origin}/service${TEMPLATE_PATHS.excel}`, word: `${origin}/service${TEMPLATE_PATHS.word}` }),
})
