import { hashPassword } from '../accounts'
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
 * Li is new here, Han has bought a bank and a search card, Wang has uploaded a bank of her own,
 * Zhao has no searches left, and Zhang's account is frozen.
 */
export function samplePeople(): Pick<State, 'people' | 'orders' | 'searchCounts' | 'searches' | 'ownBanks' | 'ownQuestions'> {
  const password = hashPassword(PASSWORD)
  const lastWeek = Date.now() - 7 * DAY
  const reads = [readAnswers(HAN, answered(1011, 12), lastWeek), readAnswers(ZHAO, answered(2011, FIRST_SEARCHES), lastWeek)]
  return {
    people: PEOPLE.map(person => ({ ...person, password })),
    orders: [
      paidByHan('TK202600001', 'bank', HANS_BANK, lastWeek),
      paidByHan('ST202600002', 'card', HANS_CARD, lastWeek),
    ],
    searchCounts: [
      ...PEOPLE.map(({ uid }) => ({ id: uid, uid, count: FIRST_SEARCHES, remark: '注册赠送', addTime: lastWeek })),
      { id: HANS_CARD.productId, uid: HAN.uid, count: 300, remark: HANS_CARD.name, addTime: lastWeek, until: lastWeek + HANS_CARD.days * DAY },
      ...reads.flatMap(({ searchCounts }) => searchCounts),
    ],
    searches: reads.flatMap(({ searches }) => searches),
    ownBanks: [{ id: WANGS_BANK, uid: WANG.uid, name: '施工管理错题整理', isTop: false, addTime: lastWeek }],
    ownQuestions: questions.slice(0, WANGS_QUESTIONS).map((question, at) => uploaded(question, at, lastWeek)),
  }
}
