/** The sample films: slides, each shown for the same time. `scripts/films/make.ts` turns them into the files in `films/`. */

export interface Slide {
  heading: string
  points: string[]
}

export interface Film {
  /** Of its files. */
  name: string
  /**
   * Not just for display: `filmsByTopic` uses the titles of many films as topics, so a new wording
   * can change which lessons get the film.
   */
  title: string
  slides: Slide[]
  /**
   * The title takes up a slide's time as well: the four slides of `planning` give (4 + 1) * 9 =
   * 45.
   */
  seconds: number
}

export const SECONDS_A_SLIDE = 9

/** The heights of the qualities in which every film is there, from level 1 upwards. */
export const HEIGHTS = [360, 720]

function film(name: string, title: string, written: Record<string, string[]>): Film {
  // The headings are keys of an object, which keeps them in the written order. A heading made up
  // of digits alone would move to the front.
  const slides = Object.entries(written).map(([heading, points]) => ({ heading, points }))
  return { name, title, slides, seconds: (slides.length + 1) * SECONDS_A_SLIDE } // the title comes first
}

/**
 * Its title begins with 施工组织, the whole title of `organising`, so it has to come before that film
 * in `filmsByTopic`, or its lessons would get the other one.
 */
const planning = film('planning', '施工组织设计', {
  '按编制对象分为三类': ['施工组织总设计：整个建设项目', '单位工程施工组织设计：一个单位工程', '施工方案：分部（分项）或专项工程'],
  '五项基本内容': ['工程概况、施工部署及施工方案', '施工进度计划、施工平面图', '主要技术经济指标'],
  '谁编制，谁审批': ['由项目负责人主持编制', '总设计：总承包单位技术负责人审批', '施工方案：项目技术负责人审批'],
  '何时修改或补充': ['工程设计有重大修改', '主要施工方法、资源配置有重大调整', '施工环境有重大改变'],
})

const structures = film('structures', '组织结构', {
  三种常用模式: ['直线式：一个指令源，命令统一', '职能式：多个指令源，容易多头领导', '矩阵式：纵横两个指令源，调配灵活'],
  三张图别记混: ['项目结构图：由什么组成', '组织结构图：谁指挥谁', '合同结构图：谁和谁签约'],
})

const manager = film('manager', '项目经理与目标控制', {
  项目经理是谁: ['企业法定代表人在项目上的代表人', '对质量、安全、进度和成本全面负责'],
  动态控制三步: ['分解目标，确定计划值', '收集实际值，定期与计划值比较', '发现偏差，采取纠偏措施'],
})

const organising = film('organising', '施工组织', {
  '例：哪种模式有两个指令源': ['答案：矩阵式', '直线式只有一个，职能式有多个'],
  '例：施工方案由谁审批': ['答案：项目技术负责人', '主持编制的才是项目负责人'],
})

const acceptance = film('acceptance', '施工质量验收', {
  从小到大逐级验收: ['检验批、分项、分部、单位工程', '检验批是验收的最小单位'],
  由谁组织: ['检验批、分项工程：专业监理工程师', '分部工程：总监理工程师', '单位工程：建设单位项目负责人'],
})

const tendering = film('tendering', '招标方式与程序', {
  两种招标方式: ['公开招标：发布招标公告', '邀请招标：邀请 3 个以上投标人'],
  两个期限: ['发出招标文件至投标截止：至少 20 日', '发出中标通知书后 30 日内订立合同'],
})

/**
 * The chapter name 绿色施工与信息管理 begins with this title too. It gets the chapter's film because the
 * chapter guides come first in `filmsByTopic`.
 */
const green = film('green', '绿色施工', {
  四节一环保: ['节能、节地、节水、节材', '减少对环境的负面影响', '前提是保证质量和安全'],
  谁来负责: ['施工单位是实施主体', '项目经理是第一责任人'],
})

/** What each chapter is about, before it is studied. */
const chapterGuides = [
  film('schedule', '施工组织与进度', {
    本章两节: ['施工组织：组织结构、施工组织设计', '进度控制：网络计划、流水施工'],
    怎么学: ['谁编制、谁审批，列表对比着记', '时差和工期，一定动手算一遍'],
  }),
  film('quality', '质量成本与安全', {
    本章三节: ['质量：验收、统计分析、事故处理', '成本：计划、分析、挣值法', '安全：事故等级、现场防护、制度'],
    怎么学: ['挣值法记住两个偏差公式', '事故等级：“以上”包括本数'],
  }),
  film('contracts', '招标与合同管理', {
    本章三节: ['招标：方式、计价、投标报价', '合同：义务、支付、变更与索赔', '风险管理与工程担保'],
    必记的数字: ['索赔意向通知：28 天内', '投标保证金不超过 2%，质保金 3%'],
  }),
  film('information', '绿色施工与信息管理', {
    本章两节: ['绿色施工与文明施工', '施工文件归档与建筑信息模型'],
    怎么学: ['篇幅短，以记忆为主', '围挡：主要路段 2.5 米，一般 1.8 米'],
  }),
]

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

const method = film('method', '复习计划', {
  '第一轮：打基础': ['对照大纲通读教材', '学完一节，马上做本节练习'],
  '第二轮：抓重点': ['按考点整理错题，找出错因', '容易混淆的概念列表对比'],
  '第三轮：练实战': ['限时做完近五年真题', '考前一周只看错题和笔记'],
})

const paperForm = film('form', '题型与分值', {
  三类题型: ['单选题：只有一个正确选项', '多选题：有错选就不得分', '案例题：按要点给分'],
  分数从哪里来: ['单选题是基本盘，一分不能松', '各题型的分值，以当年大纲为准'],
})

/**
 * Its headings, not its title, are the topics that lead to it, so renaming a heading changes the
 * matches.
 */
const pastPaper = film('past', '真题解析', {
  单项选择题: ['先看清问的是“正确”还是“错误”', '拿不准时，先排除再比较'],
  多项选择题: ['只选有把握的选项', '宁可少选，不要错选'],
  案例分析题: ['先看问题，再读背景材料', '先写结论，再分条写理由'],
})

/**
 * No topic and no subject leads here, so `filmFor` doesn't return it, and `films` has to add it
 * separately.
 */
export const explanationFilm = film('explanation', '难题这样解', {
  先审题: ['看清问的是“正确”还是“错误”', '圈出主体、时间和数字'],
  再定位考点: ['先回忆原理，再看选项', '排除说法绝对、张冠李戴的选项'],
})

/** By what a name begins with; the first that fits holds. */
const filmsByTopic: [topic: string, film: Film][] = [
  ...[...chapterGuides, planning, structures, manager, organising, acceptance, tendering, green, paperForm, method, limitation, bookkeeping]
    .map((one): [string, Film] => [one.title, one]),
  ['网络计划', network],
  ['生命体征', vitalSigns],
  ...pastPaper.slides.map(({ heading }): [string, Film] => [heading, pastPaper]),
]

/**
 * `pastPaper` is among the topics once for each of its headings; the set keeps one. A film listed
 * just in `filmsBySubject` would be missing here, so it needs a topic too.
 */
export const films = [...new Set(filmsByTopic.map(([, one]) => one)), explanationFilm]

/**
 * The keys are subject ids from `exams.ts`, such as 1011 for the first subject of exam 101. No
 * list may be empty, as `filmFor` takes a remainder by its length.
 */
const filmsBySubject: Record<number, Film[]> = {
  1011: [planning, network],
  1012: [limitation],
  1013: [network, planning],
  2011: [bookkeeping],
  2012: [limitation],
  3011: [vitalSigns],
  3012: [vitalSigns],
}

const filmOn = (name: string) => filmsByTopic.find(([topic]) => name.startsWith(topic))?.[1]

/** By the names of a lesson and of what stands above it. One that no film fits takes turns with the others at those of its subject. */
export function filmFor(names: string[], subjectId: number, nthLesson: number): Film {
  const ofSubject = filmsBySubject[subjectId] ?? [method]
  // An earlier name wins over a later one, whatever the order of their topics. Without a match,
  // `nthLesson` 3 in subject 1011 gives 3 % 2 = 1, the film `network`. `nthLesson` has to be a
  // whole number from 0 up, as a negative remainder finds no film.
  return names.map(filmOn).find(Boolean) ?? ofSubject[nthLesson % ofSubject.length]
}
