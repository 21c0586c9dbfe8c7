/** The sample films: slides, each shown for the same time. `scripts/films/make.ts` turns them into the files in `films/`. */

export interface Slide {
  heading: string
  points: string[]
}

export interface Film {
  /** Of its files. */
  name: string
  title: string
  slides: Slide[]
  seconds: number
}

export const SECONDS_A_SLIDE = 9

/** The heights of the qualities in which every film is there, from level 1 upwards. */
export const HEIGHTS = [360, 720]

function film(name: string, title: string, written: Record<string, string[]>): Film {
  const slides = Object.entries(written).map(([heading, points]) => ({ heading, points }))
  return { name, title, slides, seconds: (slides.length + 1) * SECONDS_A_SLIDE } // the title comes first
}

const planning = film('planning', '施工组织设计', {
  '按编制对象分为三类': ['施工组织总设计：整个建设项目', '单位工程施工组织设计：一个单位工程', '施工方案：分部（分项）或专项工程'],
  '五项基本内容': ['工程概况、施工部署及施工方案', '施工进度计划、施工平面图', '主要技术经济指标'],
  '谁编制，谁审批': ['由项目负责人主持编制', '总设计：总承包单位技术负责人审批', '施工方案：项目技术负责人审批'],
  '何时修改或补充': ['工程设计有重大修改', '主要施工方法、资源配置有重大调整', '施工环境有重大改变'],
})

const network = film('network', '网络计划的时间参数', {
  '最早时间：顺着箭线算': ['最早开始 = 紧前工作最早完成的最大值', '最早完成 = 最早开始 + 持续时间'],
  '最迟时间：逆着箭线算': ['最迟完成 = 紧后工作最迟开始的最小值', '最迟开始 = 最迟完成 − 持续时间'],
  '两种时差': ['总时差：不影响总工期的机动时间', '自由时差：不影响紧后工作最早开始', '总时差最小的工作是关键工作'],
})

const limitation = film('limitation', '诉讼时效', {
  '期间有多长': ['普通诉讼时效期间为 3 年', '自知道或应当知道权利受损及义务人起算', '权利受损超过 20 年的，法院不予保护'],
  '中止：按下暂停键': ['发生在时效期间的最后 6 个月内', '因不可抗力等障碍不能行使请求权', '原因消除之日起满 6 个月，期间届满'],
  '中断：重新计时': ['权利人提出履行请求', '义务人同意履行义务', '权利人提起诉讼或者申请仲裁'],
})

const bookkeeping = film('bookkeeping', '借贷记账法', {
  两个会计等式: ['资产 = 负债 + 所有者权益', '收入 − 费用 = 利润'],
  账户的结构: ['资产、成本、费用类：借增贷减', '负债、权益、收入类：贷增借减'],
  记账规则: ['有借必有贷，借贷必相等', '试算平衡了，记账也未必全对'],
})

const vitalSigns = film('vitals', '生命体征的评估', {
  '成人的正常范围': ['腋温 36.0～37.0 ℃', '脉搏 60～100 次/分', '呼吸 16～20 次/分'],
  '测血压要“四定”': ['定时间、定部位', '定体位、定血压计'],
  '袖带带来的误差': ['袖带过窄、过松：测得值偏高', '袖带过宽、过紧：测得值偏低'],
})

const method = film('method', '三轮复习法', {
  '第一轮：打基础': ['对照大纲通读教材', '学完一节，马上做本节练习'],
  '第二轮：抓重点': ['按考点整理错题，找出错因', '容易混淆的概念列表对比'],
  '第三轮：练实战': ['限时做完近五年真题', '考前一周只看错题和笔记'],
})

export const explanationFilm = film('explanation', '难题这样解', {
  先审题: ['看清问的是“正确”还是“错误”', '圈出主体、时间和数字'],
  再定位考点: ['先回忆原理，再看选项', '排除说法绝对、张冠李戴的选项'],
})

export const films = [planning, network, limitation, bookkeeping, vitalSigns, method, explanationFilm]

const filmsBySubject: Record<number, Film[]> = {
  1011: [planning, network],
  1012: [limitation],
  1013: [network, planning],
  2011: [bookkeeping],
  2012: [limitation],
  3011: [vitalSigns],
  3012: [vitalSigns],
}

/** The lessons of a course take turns at the films of its subject. */
export function filmFor(subjectId: number, nthLesson: number): Film {
  const fitting = filmsBySubject[subjectId] ?? [method]
  return fitting[nthLesson % fitting.length]
}
