import { hashPassword } from '../accounts'
import { stemOf, textOf } from '../questionForms'
import type { Order, OrderLine, OwnQuestion, Person, State } from '../state'
import { DAY } from '../time'
import { questions } from './questions'
import type { Question } from './types'

/** All sample people have this one; the service stores its hash alone. */
const PASSWORD = 'Tihaizhou2026'

const LI: Person = { uid: 1001, userName: 'lixiaolei', phone: '13800001001' }
const HAN: Person = { uid: 1002, userName: 'hanmeimei', phone: '13800001002', oldUserId: 70412 }
const WANG: Person = { uid: 1003, userName: 'wangfang', phone: '13800001003' }

const WANGS_BANK = 501
const WANGS_QUESTIONS = 25

const HANS_BANK = { productId: 1011, name: '施工管理题库', price: 9800, days: 365 }
const HANS_CARD = { productId: 1, name: '搜题卡（季卡）', price: 2900, days: 90 }

const paidByHan = (orderId: string, kind: Order['kind'], line: OrderLine, payTime: number): Order =>
  ({ orderId, uid: HAN.uid, kind, lines: [line], amount: line.price, status: 'PAYED', addTime: payTime, payTime })

const uploaded = (question: Question, at: number, changeTime: number): OwnQuestion => ({
  id: 5001 + at,
  title: textOf(question.stem),
  content: JSON.stringify(stemOf(question)),
  questionType: question.type,
  status: 'FINISHED',
  isAnswer: Number(question.answers.length > 0),
  answerContent: JSON.stringify({ strAnswerList: question.answers }),
  answerAnalysis: question.analysis,
  gxQuestionId: question.id,
  gxSort: at + 1,
  gxContent: '',
  userId: WANG.uid,
  userUploadId: WANGS_BANK,
  changeTime,
})

/** Li is new here, Han has bought a bank and a search card, Wang has uploaded a bank of her own. */
export function samplePeople(): Pick<State, 'people' | 'orders' | 'searchCounts' | 'ownBanks' | 'ownQuestions'> {
  const password = hashPassword(PASSWORD)
  const lastWeek = Date.now() - 7 * DAY
  return {
    people: [LI, HAN, WANG].map(person => ({ ...person, password })),
    orders: [
      paidByHan('TK202600001', 'bank', HANS_BANK, lastWeek),
      paidByHan('ST202600002', 'card', HANS_CARD, lastWeek),
    ],
    searchCounts: [
      ...[LI, HAN, WANG].map(({ uid }, at) => ({ id: 1 + at, uid, count: 5, remark: '注册赠送', addTime: lastWeek })),
      { id: 4, uid: HAN.uid, count: 300, remark: HANS_CARD.name, addTime: lastWeek },
    ],
    ownBanks: [{ id: WANGS_BANK, uid: WANG.uid, name: '施工管理错题整理', isTop: false, addTime: lastWeek }],
    ownQuestions: questions.slice(0, WANGS_QUESTIONS).map((question, at) => uploaded(question, at, lastWeek)),
  }
}
