/** A sample person who has used the app for a year, so that each list has a second page. */
import { eq } from 'drizzle-orm'
import { Collected, QUESTION_NOTE } from '@/api/attempt'
import { coupons } from '../../content/coupons'
import { materialsIn } from '../../content/materials'
import { papersOf } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { personCalled } from '../account/people'
import { HAN } from '../account/samples'
import { people } from '../account/tables'
import { findPackage, packageLine } from '../bank/packages'
import { bankId, bankLine, banksOf, jointLines, YEAR } from '../bank/product'
import { comboLine, courseLine } from '../course/product'
import { favouriteCourses } from '../course/tables'
import { materialLine } from '../material/product'
import { collections, notes } from '../paper/tables'
import { cardLine } from '../purchase/cards'
import { pay } from '../purchase/orders'
import { priceOf } from '../purchase/products'
import type { OrderLine } from '../purchase/tables'
import { claimedCoupons, orders } from '../purchase/tables'
import { favourites } from '../search/tables'
import { review } from './corrections'
import { tell } from './messages'
import { collectCard, MEDICINES, MEMORIES } from './studyCards'
import { corrections, messages } from './tables'

/**
 * Exported because lists.test.ts compares its rows with this uid.
 */
export const LIU = { uid: 1019, userName: 'liuyang', phone: '13800001019' }

const { uid } = LIU
const [MANAGEMENT, LAW] = [1011, 1012]

samples('somebody with a history', (db) => {
  // Liu gets the stored password of Han, so both log in with the same one. Han's row must exist
  // already, or the non-null assertion fails here.
  db.insert(people).values({ ...LIU, password: personCalled(HAN.userName, db)!.password, addTime: daysAgo(365) }).run()
})

samples('a year of orders', (db) => {
  // Inserts the order directly with a past addTime instead of sending a request. The amount is
  // still computed by priceOf, so it fits the lines.
  const order = (orderId: string, lines: OrderLine[], days: number, status: 'PAYING' | 'GIVEN_UP' = 'PAYING') =>
    db.insert(orders).values({ orderId, uid, lines, amount: priceOf(lines), channel: 'WXH5', status, addTime: daysAgo(days) }).returning().get()
  // The payment gets the same age as the order, otherwise it would count from today.
  const buy = (orderId: string, lines: OrderLine[], days: number) => pay(order(orderId, lines, days), db, daysAgo(days))

  // Ten orders, TK202601910 to TK202601919, with ages from 340 down to 58.3 days. The later orders
  // continue the numbering at 20.
  for (let month = 0; month < 10; month++) buy(`TK2026019${month + 10}`, [bankLine(banksOf(LAW)[0].id)], 340 - 31.3 * month)
  // Marks only the messages that exist at this point. It has to stay before the later purchases,
  // so that messages written from here on remain unread.
  db.update(messages).set({ isRead: true }).where(eq(messages.uid, uid)).run()

  const yearBank = [bankLine(bankId(MANAGEMENT, YEAR))]
  buy('ST202601920', [cardLine(136)], 20.2)
  buy('KC202601921', [comboLine(LAW)], 15.4)
  buy('ZL202601922', [materialLine(1011004)], 9.1)
  buy('XX202601923', [packageLine(findPackage(1011904)!)], 6.3)
  // The joint lines are derived from the bank lines they are sold with, so both get the same
  // yearBank.
  buy('TK202601924', [...yearBank, ...jointLines(71, yearBank)], 3.2)
  // The last two orders are created without pay and stay unpaid. lists.test.ts continues them by
  // their ids.
  order('KC202601925', [courseLine(101101)], 1.1, 'GIVEN_UP')
  order('TK202601926', [bankLine(bankId(1013, YEAR))], 0.3, 'GIVEN_UP')
})

samples('a year of coupons', (db) => {
  // The coupons at index 0, 3, 6 and so on were claimed 45 days ago, longer than the 30 days named
  // in the message below. The others are 5 days old.
  db.insert(claimedCoupons).values(coupons.map(({ couponId }, at) => ({ uid, couponId, addTime: daysAgo(at % 3 ? 5 : 45) }))).run()
  tell(LIU, '备考季福利：题库、课程优惠券已放入您的账户，30天内有效。', { msgGroup: 'offers', clickUri: '/sub/my/main/coupon/coupon', addTime: daysAgo(5) }, db)
})

const NOTES = [
  '第一遍选错了，题干问的是“不正确的”。',
  '这个考点历年真题考过三次，考前再看一遍。',
  '先排除两个明显不对的选项，再比较剩下的。',
  '概念容易混，回教材把定义读一遍。',
  '多选题拿不准的选项宁可不选。',
  '和上一题是同一个考点，放在一起记。',
]

samples('a year of collections and notes', (db) => {
  // Gives the rows ascending times in steps of 1.13 days: three rows are 3.39, 2.26 and 1.13 days
  // old. Ids and times thus grow together, which matters because the lists sort by id but show the
  // time.
  const aged = <Row>(rows: Row[]) => rows.map((row, at) => ({ ...row, uid, addTime: daysAgo(1.13 * (rows.length - at)) }))
  const questions = [...questionsOf(LAW).slice(0, 3), ...questionsOf(MANAGEMENT).slice(0, 13)]

  db.insert(favourites).values(aged(questions.slice(0, 12).map(({ id }) => ({ questionId: id })))).run()
  // The class is the course id without its last two digits: 101201 becomes 1012, 101101 becomes
  // 1011.
  db.insert(favouriteCourses).values(aged([101201, 101101, 101102].map(courseId => ({ courseId, tclassId: Math.floor(courseId / 100) })))).run()
  db.insert(collections).values(aged([
    ...papersOf(MANAGEMENT).slice(0, 2).map(({ id, name }) => ({ type: Collected.paper, dataId: id, tclassId: MANAGEMENT, title: name })),
    ...materialsIn(MANAGEMENT).slice(0, 4).map(({ id, title }) => ({ type: Collected.material, dataId: id, tclassId: MANAGEMENT, title })),
    ...questions.map(({ id, subjectId, stem }) => ({ type: Collected.question, dataId: id, tclassId: subjectId, title: stem })),
  ])).run()
  // The texts repeat after six questions, so the question at index 6 gets the first text again.
  db.insert(notes).values(aged(questions.map(({ id, subjectId }, at) =>
    ({ type: QUESTION_NOTE, dataId: id, tclassId: subjectId, content: NOTES[at % NOTES.length] })))).run()
})

samples('a collected combo, and study cards', (db) => {
  // The id of the subject also serves as the id of its combo, and it is stored as courseId like
  // that of a course.
  db.insert(favouriteCourses).values({ uid, courseId: MANAGEMENT, tclassId: MANAGEMENT, addTime: daysAgo(0.8) }).run()
  for (const deck of [MEDICINES, MEMORIES]) {
    // The first card is 12.4 days old and each further one 1.3 days younger. This suits decks of
    // up to ten cards, as an eleventh would lie in the future.
    for (const [at, card] of deck.cards.entries()) collectCard(deck, card, LIU, db, daysAgo(12.4 - 1.3 * at))
  }
})

/**
 * Each report has its text and the verdict on it. Without a verdict the report is left for the
 * simulated editors.
 */
const REPORTS = [
  ['解析里引用的规范是旧版，建议按新版教材更新。', 'COMPLETED'],
  ['我觉得这道题的答案应该是别的选项，请老师再核对一下。', 'REJECT'],
  ['解析太简略，没有说明其他选项错在哪里。', undefined],
] as const

samples('a year of corrections', (db) => {
  // The questions at index 20 to 22, one for each report. The reports are 10.3, 5.2 and 0.1 days
  // old, so the undecided last one is younger than the day the editors need.
  for (const [at, { id: questionId }] of questionsOf(MANAGEMENT).slice(20, 20 + REPORTS.length).entries()) {
    const [content, verdict] = REPORTS[at]
    const correction = db.insert(corrections).values({ uid, questionId, content, addTime: daysAgo(10.3 - 5.1 * at) }).returning().get()
    // The same function as for real reports, so the sample also gets its message, dated one day
    // after the report.
    if (verdict) review(correction, verdict, db)
  }
})

const DIAGRAM = '/service/pictures/network-plan.svg'

samples('a correction with a picture', (db) => {
  // The sample relies on a question whose stem shows this diagram. If it is removed from the
  // content, the assertion hides an undefined that fails two lines below.
  const question = questionsOf(MANAGEMENT).find(({ stem }) => stem.includes(DIAGRAM))!
  const content = '图中箭线上的数字太小，手机上看不清，附上截图。'
  db.insert(corrections).values({ uid, questionId: question.id, content, pictures: [DIAGRAM], addTime: daysAgo(0.05) }).run()
})
