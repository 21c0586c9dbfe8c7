import type { JointMembership } from '@/api/areas'
import type { AskProduct } from '@/api/orders'
import { exams } from './exams'

type CardTime = Pick<AskProduct, 'deadlineUnit' | 'deadlineCount'>

const card = (id: number, name: string, price: number, askCount: number, time: CardTime, desp: string): AskProduct =>
  ({ id, name, subName: `可搜题${askCount}次`, price, askCount, ...time, desp })

/** The search cards on sale. */
export const cards: AskProduct[] = [
  card(133, '特惠搜题卡', 600, 10, { deadlineUnit: 'DAY', deadlineCount: 1 }, '临时查几道题'),
  card(134, '搜题卡（周卡）', 990, 40, { deadlineUnit: 'DAY', deadlineCount: 7 }, '考前一周查漏补缺'),
  card(135, '搜题卡（月卡）', 1500, 100, { deadlineUnit: 'MONTH', deadlineCount: 1 }, '平均每天3次'),
  { ...card(136, '搜题卡（季卡）', 2900, 300, { deadlineUnit: 'MONTH', deadlineCount: 3 }, '每次不到1角'), isDefault: 'Y' },
  card(137, '搜题卡（半年卡）', 4900, 700, { deadlineUnit: 'MONTH', deadlineCount: 6 }, '适合完整的备考周期'),
  card(138, '搜题卡（年卡）', 7900, 1500, { deadlineUnit: 'YEAR', deadlineCount: 1 }, '每次约5分'),
]

const USUAL_BANK_PRICES = { 30: 1900, 90: 3900, 365: 5800 }

/** The price of a subject's bank in fen, by exam and by number of days. All subjects of an exam cost the same. */
export const bankPrices: Record<number, Record<number, number>> = {
  ...Object.fromEntries(exams.map(({ id }) => [id, USUAL_BANK_PRICES])),
  101: { 30: 3900, 90: 5900, 365: 9800 },
  201: { 30: 2900, 90: 4900, 365: 7800 },
  301: { 30: 2900, 90: 4900, 365: 6800 },
}

/** A cheap trial of any bank for a few days. No list shows it. */
export const trialCard = { days: 7, price: 990 }

/** Memberships with partners. A buyer of a bank for a year can choose one of them. */
export const jointMemberships: JointMembership[] = [
  { id: 71, matchDays: 365, brand: '青禾视频', name: '青禾视频黄金会员月卡', faceValue: 25 },
  { id: 72, matchDays: 365, brand: '听澜音乐', name: '听澜音乐畅听会员月卡', faceValue: 15 },
  { id: 73, matchDays: 365, brand: '拾页读书', name: '拾页读书无限阅读季卡', faceValue: 45 },
]
