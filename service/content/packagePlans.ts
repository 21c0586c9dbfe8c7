/** The kinds of products in a study package. */
export type PackedKind = 'bank' | 'course' | 'material' | 'paper'

/** A kind of study package. Every subject with the needed products gets one. The areas say which products a subject has. */
export interface PackagePlan {
  /** The number of the plan. No other plan has the same number, and it is the end of the package's id. */
  number: number
  title: string
  /** Whether there is one package for all subjects of an exam. */
  isForExam?: boolean
  /** The highest number of products of each kind that the package takes from a subject. */
  holds: Partial<Record<PackedKind, number>>
  /** The package exists only if the subject has a product of this kind. */
  needs: PackedKind
  /** The searches in the package. Their price is in fen. */
  searches?: { count: number, price: number }
  /** Whether printed handouts are included. */
  isPrinted?: boolean
  days: number
  /** The price of the package, as a share of the sum of its parts. */
  share: number
  tags: string[]
  /** The numbers of the packages that can be added to it at a lower price. */
  addOns?: number[]
  about: string
  /** Whether the page of the package shows the figures of the bank instead of a text. */
  hasNoSummary?: boolean
}

const ALL = Infinity

export const packagePlans: PackagePlan[] = [
  {
    number: 1, title: '单科通关班', holds: { bank: 1, course: ALL, material: ALL }, needs: 'course',
    days: 365, share: 0.6, tags: ['单科班'], addOns: [3, 4],
    about: '从精讲到冲刺的全部视频课程，配合题库边学边练，适合第一次报考、想系统学完一科的考生。',
  },
  {
    number: 2, title: '考链学习包', holds: { bank: 1, course: 1 }, needs: 'course',
    days: 365, share: 0.75, tags: ['考链学习包'],
    about: '听一节课，练一组题。精讲课与题库按考点一一对应，适合每天只有零散时间的在职考生。',
  },
  {
    number: 3, title: '刷题搜题包', holds: { bank: 1 }, needs: 'bank', searches: { count: 500, price: 3900 },
    days: 365, share: 0.85, tags: ['经典母题'], hasNoSummary: true,
    about: '题库全年畅练，遇到不会的题随时拍照搜答案，适合已有基础、以刷题为主的考生。',
  },
  {
    number: 4, title: '考前密押急救包', holds: { paper: ALL }, needs: 'paper', searches: { count: 100, price: 1500 },
    days: 90, share: 0.9, tags: ['押题试卷'],
    about: '按最新考试大纲编制的考前密押卷，附逐题解析，适合考前最后几周查漏补缺。',
  },
  {
    number: 5, title: '全科通关班', isForExam: true, holds: { bank: 1, course: ALL, material: ALL }, needs: 'bank', isPrinted: true,
    days: 365, share: 0.55, tags: ['全科班'], addOns: [4],
    about: '一次备齐所有科目的题库、课程和资料，纸质讲义包邮到家，适合打算一年通过全部科目的考生。',
  },
  {
    number: 6, title: '全科畅练包', isForExam: true, holds: { bank: 1 }, needs: 'bank', searches: { count: 1500, price: 7900 },
    days: 365, share: 0.75, tags: ['全科题库'],
    about: '所有科目的题库加上全年够用的搜题次数，适合不看课、靠刷题一次报考多科的考生。',
  },
]

/** The price of an added product, as a share of its normal price. */
export const ADD_ON_SHARE = 0.8
