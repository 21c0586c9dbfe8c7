import { hashPassword } from '../accounts'
import { bankLine, cardLine } from '../products'
import { stemOf, textOf } from '../questionForms'
import type { CountEntry, Order, OrderLine, OwnQuestion, Person, Search, State } from '../state'
import { DAY, HOUR } from '../time'
import { questions } from './questions'
import type { Question } from './types'

/** All sample people have this one; the service stores its hash alone. */
const PASSWORD = 'Tihaizhou2026'

const LI: Person = { uid: 1001, userName: 'lixiaolei', phone: '13800001001' }
const HAN: Person = { uid: 1002, userName: 'hanmeimei', phone: '13800001002', oldUserId: 70412 }
const WANG: Person = { uid: 1003, userName: 'wangfang', phone: '13800001003' }
const ZHAO: Person = { uid: 1004, userName: 'zhaomin', phone: '13800001004' }
const ZHANG: Person = { uid: 1005, userName: 'zhangwei', phone: '13800001005', isFrozen: true }

const PEOPLE = [LI, HAN, WANG, ZHAO, ZHANG]

/** Everybody new gets so many, enough to see what they are worth. */
export const FIRST_SEARCHES = 5

const WANGS_BANK = 501
const WANGS_QUESTIONS = 25

const HANS_CARD = cardLine(136)

const paidByHan = (orderId: string, line: OrderLine, payTime: number): Order =>
  ({ orderId, uid: HAN.uid, lines: [line], amount: line.price, channel: 'WXH5', status: 'PAYED', addTime: payTime, payTime })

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

/** So much of a question is typed before somebody searches. */
const TYPED = 16

const answered = (subjectId: number, count: number) =>
  questions.filter(question => question.subjectId === subjectId && question.answers.length).slice(0, count)

/** One search and one answer an hour. */
function readAnswers({ uid }: Person, read: Question[], since: number): Pick<State, 'searches' | 'searchCounts'> {
  const searches = read.map(({ id, stem }, at): Search =>
    ({ uid, texts: [textOf(stem).slice(0, TYPED)], questionId: id, addTime: since + (at + 1) * HOUR }))
  const searchCounts = read.map(({ id, stem }, at): CountEntry => ({
    id: uid * 100 + at,
    uid,
    count: -1,
    remark: '查看答案',
    questionId: id,
    questionTitle: textOf(stem),
    searchKeywords: searches[at].texts[0],
    addTime: searches[at].addTime,
  }))
  return { searches, searchCounts }
}

/**
 * Li is new here, Han has bought a bank and a search card, Wang has uploaded a bank of her own and has study coins,
 * Zhao has no searches left but coupons for a search card, and Zhang's account is frozen.
 */
export function samplePeople(): Pick<State, 'people' | 'orders' | 'recharges' | 'claimedCoupons' | 'searchCounts' | 'searches' | 'ownBanks' | 'ownQuestions'> {
  const password = hashPassword(PASSWORD)
  const lastWeek = Date.now() - 7 * DAY
  const reads = [readAnswers(HAN, answered(1011, 12), lastWeek), readAnswers(ZHAO, answered(2011, FIRST_SEARCHES), lastWeek)]
  return {
    people: PEOPLE.map(person => ({ ...person, password })),
    orders: [
      paidByHan('TK202600001', bankLine(1011), lastWeek),
      paidByHan('ST202600002', HANS_CARD, lastWeek),
    ],
    recharges: [{ orderId: 'XB202600003', uid: WANG.uid, amount: 3000, addTime: lastWeek }],
    claimedCoupons: [
      ...[11, 12, 13].map(couponId => ({ uid: ZHAO.uid, couponId, addTime: lastWeek })),
      { uid: ZHAO.uid, couponId: 14, addTime: lastWeek - 30 * DAY }, // expired
    ],
    searchCounts: [
      ...PEOPLE.map(({ uid }) => ({ id: uid, uid, count: FIRST_SEARCHES, remark: '注册赠送', addTime: lastWeek })),
      { id: HANS_CARD.productId, uid: HAN.uid, count: HANS_CARD.searches!, remark: HANS_CARD.name, addTime: lastWeek, until: lastWeek + HANS_CARD.days * DAY },
      ...reads.flatMap(({ searchCounts }) => searchCounts),
    ],
    searches: reads.flatMap(({ searches }) => searches),
    ownBanks: [{ id: WANGS_BANK, uid: WANG.uid, name: '施工管理错题整理', isTop: false, addTime: lastWeek }],
    ownQuestions: questions.slice(0, WANGS_QUESTIONS).map((question, at) => uploaded(question, at, lastWeek)),
  }
}
