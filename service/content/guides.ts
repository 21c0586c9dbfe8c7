/** Articles about exams: those that all exams share, each with the name of the exam in its title, and those for one exam. */
import { DAY } from '../time'
import { classById } from './catalogue'
import { heading, hint, list, p } from './materials/studyNotes'
import { table } from './types'

export const guideTypes = ['报名指南', '考试须知', '备考方法', '成绩证书', '政策变动'].map((name, at) => ({ id: at + 1, name }))

const [ENROL, SITTING, METHOD, RESULT] = guideTypes.map(({ id }) => id)

/** The type, the tag, the title after the name of the exam, and the paragraphs. */
type Article = [typeId: number, tag: string, title: string, ...paragraphs: string[]]

const FOR_ALL: Article[] = [
  [
    ENROL, '报名流程', '报名流程：从注册到缴费的五个步骤',
    p('报名在考试主管部门指定的网站上进行，时间和要求以当年的考务通知为准。'),
    list('注册账号，填写身份和学历信息。', '上传本人近期的免冠证件照。', '选择考区和科目，核对后确认。', '按通知的要求接受资格核查。', '在截止时间前缴费，并保存报名表。'),
    hint('缴费成功才算报名完成。最后一天网站往往拥挤，尽量提前办理。'),
  ],
  [
    ENROL, '报名材料', '报名前要准备哪些材料',
    list('在有效期内的居民身份证。', '学历、学位证书，或在线验证报告。', '电子证件照。', '有工作年限要求的，准备从业证明。'),
    p('学历在线核验需要时间，首次报考的考生最好在报名开始前完成注册。'),
  ],
  [
    ENROL, '照片要求', '报名照片审核不通过怎么办',
    p('这张照片通常会印在准考证和证书上，上传后不易更换。常见的退回原因有三个：'),
    list('底色不符合通知的要求，或背景里有阴影。', '用了生活照、翻拍照或过度修饰的照片。', '尺寸、格式或文件大小不对。'),
  ],
  [
    SITTING, '准考证', '准考证打印注意事项',
    p('准考证一般在考前一周左右开放打印。用A4纸打印，核对姓名、证件号码、科目和考点，发现有误立即联系考试机构。'),
    hint('多打印一份备用，正反面都不要写字。'),
  ],
  [
    SITTING, '考场规则', '考试当天带什么，不能带什么',
    table(['必须带', '不能带到座位'], ['准考证', '手机、智能手表'], ['有效身份证件原件', '书籍和笔记'], ['准考证上列出的文具', '有存储功能的电子设备']),
    p('提前查好路线，留出安检和核验身份的时间。迟到多久不能入场，以准考证上的须知为准。'),
  ],
  [
    SITTING, '时间分配', '考场上怎样分配时间',
    p('先浏览全卷，再从最有把握的题型做起。一道选择题想了两分钟还没有头绪，就先选一个答案并做上标记。'),
    p('最后留出十分钟，检查有没有漏答和错位。没有新的理由，不要改动第一次的选择。'),
  ],
  [
    METHOD, '复习计划', '在职考生的三轮复习法',
    heading('第一轮：理解'),
    p('用一半的时间通读考点，每学完一节就做这一节的练习，不求全记住，但求看得懂。'),
    heading('第二轮：做题'),
    p('按考试时间做历年真题，把每道错题追到它的考点，回头再读一遍。'),
    heading('第三轮：记忆'),
    p('考前两周集中记数字、期限和程序，只看自己的笔记和错题。'),
    hint('每天一小时，胜过周末突击一整天。'),
  ],
  [
    METHOD, '错题整理', '错题这样整理才有用',
    p('先分清错因：是没学过、记混了，还是看错了题。没学过的回去读考点，记混的列表对比，看错的在题干里圈出“不正确”“不包括”。'),
    p('隔一天、三天、一周各重做一次，连续做对两次再移出错题本。'),
  ],
  [
    METHOD, '真题用法', '历年真题应该怎么做',
    p('近五年的真题至少做两遍。第一遍按章节做，弄清每个选项为什么对、为什么错；第二遍整套计时做，练节奏。'),
    hint('法规和标准会修订，旧题的答案与现行规定不一致时，以现行规定为准。'),
  ],
  [
    RESULT, '成绩查询', '成绩查询与复核',
    p('成绩在考试主管部门的网站上公布，凭报名时的账号查询。对缺考、违纪或零分的记录有异议的，可以在通知规定的期限内申请复核。'),
    hint('任何声称能“提前查分”“内部改分”的消息都是诈骗。'),
  ],
  [
    RESULT, '证书领取', '考试通过后怎样领取证书',
    p('成绩合格并通过资格审核后，留意考区发布的领证通知。多数地区提供电子证书下载，纸质证书可以现场领取或申请邮寄。'),
    p('需要注册才能执业的资格，还应通过聘用单位办理注册。'),
  ],
]

const OWN: Record<number, Article[]> = {
  101: [[
    SITTING, '科目题型', '考试科目、题型与分值',
    p('考试设两门公共科目和一门专业科目，须在连续两个考试年度内全部通过。'),
    table(
      ['科目', '题型', '满分'],
      ['建设工程施工管理', '单选、多选', '100'],
      ['建设工程法规及相关知识', '单选、多选', '100'],
      ['专业工程管理与实务', '单选、多选、案例', '120'],
    ),
    p('多选题错选不得分，少选的每个正确选项得0.5分。合格标准以各省公布的为准。'),
  ]],
}

export interface Guide {
  /** The exam's id followed by two digits. */
  id: number
  examId: number
  typeId: number
  tag: string
  title: string
  text: string
  /** The time when the guide was published. */
  addTime: number
}

const NEWEST = Date.UTC(2026, 10, 20, 1)
const WEEK = 7 * DAY

/** The guides of an exam, the newest first. Empty for a class that is not an exam. */
export function guidesOf(classId: number | string): Guide[] {
  const exam = classById(classId)
  if (exam?.level !== 2) return []

  return [...FOR_ALL, ...OWN[exam.id] ?? []].map(([typeId, tag, title, ...paragraphs], at) => ({
    id: exam.id * 100 + at + 1,
    examId: exam.id,
    typeId,
    tag,
    title: `【${exam.shortName}】${title}`,
    text: paragraphs.join(''),
    addTime: NEWEST - at * WEEK,
  }))
}

export const guideById = (id: number | string) => guidesOf(Math.floor(Number(id) / 100)).find(guide => guide.id === Number(id))

/** Whether the guide is about how to study. Such guides are shown with the study plans of the exam. */
export const isAboutMethod = ({ typeId }: Guide) => typeId === METHOD
