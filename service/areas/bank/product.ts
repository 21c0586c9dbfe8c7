/** How banks are sold. */
import { Exam } from '@/api'
import type { SubjectList } from '@/api/areas'
import { readTiers, savingOf, tierRate, toYuan } from '@/api/prices'
import { classById, classesIn, examOf } from '../../content/catalogue'
import { configs } from '../../content/configs'
import { exams } from '../../content/exams'
import { ADD_ON_SHARE } from '../../content/packagePlans'
import { questionById, questionsOf } from '../../content/pool'
import { bankPrices, jointMemberships, trialCard } from '../../content/products'
import { answer } from '../../http/answer'
import { distinct, notForSale, priceOf, sell } from '../purchase/products'
import type { OrderLine } from '../purchase/tables'
import { ownsBank } from './permission'

export const YEAR = 365

/** The id of a subject's bank. For a year it is the id of the subject; for other numbers of days it is different. */
export const bankId = (subjectId: number, days: number) => days === YEAR ? subjectId : subjectId * 1000 + days

/** The bank of a subject for a number of days. The price is in fen. */
export interface Bank {
  id: number
  subjectId: number
  name: string
  days: number
  price: number
}

/** All banks on sale. Subjects without questions have none. */
const banks: Bank[] = exams.flatMap(exam => exam.subjects
  .filter(({ id }) => questionsOf(id).length > 0)
  .flatMap(({ id: subjectId, shortName }) =>
    Object.entries({ [trialCard.days]: trialCard.price, ...bankPrices[exam.id] }).map(([time, price]) =>
      ({ id: bankId(subjectId, Number(time)), subjectId, name: `${shortName}题库`, days: Number(time), price }))))

const banksById = new Map(banks.map(bank => [bank.id, bank]))

export const findBank = (id: number | string) => banksById.get(Number(id))

export const isOnSale = (subjectId: number) => !!findBank(bankId(subjectId, YEAR))

/** The banks of a subject without the trial card, the shortest time first. */
export const banksOf = (subjectId: number) => banks.filter(bank => bank.subjectId === subjectId && bank.days !== trialCard.days)

/** The ids of all subjects with a bank on sale, for an exam or for the exam of a subject. */
export const subjectsOnSale = (classId: number | string) => examOf(classId)?.subjects.map(({ id }) => id).filter(isOnSale) ?? []

export function bankLine(id: number): OrderLine {
  const { subjectId, name, price, days } = findBank(id) ?? notForSale()
  return { kind: 'bank', productId: subjectId, name, price, days }
}

/** Rounds a price down to whole yuan. From 30 yuan on, it ends in a 9. */
export function shopPrice(fen: number) {
  const yuan = Math.floor(fen / 100)
  return 100 * (yuan < 30 ? yuan : yuan - (yuan + 1) % 10)
}

/** The lower price of a product that is added to another purchase. */
export const addOnPrice = (fen: number) => shopPrice(fen * ADD_ON_SHARE)

const addedBank = (id: number): OrderLine => {
  const line = bankLine(id)
  return { ...line, price: addOnPrice(line.price), isAddOn: true }
}

/** The order line for one of several subjects. The trial card is refused, since it would be a cheap way to the discount for several subjects. */
const membershipLine = (subjectId: number, days: number) => bankLine(banksOf(subjectId).find(bank => bank.days === days)?.id ?? notForSale())

/** The order line of the partner's membership that the buyer has chosen. It must be one for the number of days that are bought. */
export function jointLines(thirdPid: number | undefined, bought: OrderLine[]): OrderLine[] {
  if (!thirdPid) return []

  const { id, name } = jointMemberships.find(({ id, matchDays }) => id === thirdPid && matchDays === bought[0]?.days) ?? notForSale()
  return [{ kind: 'joint', productId: id, name, price: 0 }]
}

export function termsOfSale(examId: number | string): Omit<SubjectList, 'data'> {
  const pricesOf = (subjectId: number) => banksOf(subjectId).map(({ id, days, price }) => ({ id, days, price: toYuan(price) }))
  const times = bankPrices[Number(examId)]
  return {
    tikuAreaPrice: Object.fromEntries(subjectsOnSale(examId).map(id => [id, pricesOf(id)])),
    areaExpiryDays: times && JSON.stringify(Object.keys(times).map(Number)),
    uniteProductList: jointMemberships,
  }
}

sell('bank', {
  couponType: 6,
  ordered: {
    orderType: 1,
    goodsOf(ids, _, { thirdPid }) {
      const lines = ids.map(bankLine)
      return { lines: [...lines, ...jointLines(thirdPid, lines)] }
    },
  },

  /** Several subjects are cheaper together. */
  combined({ tclassIdList = [], expireDay = 0, thirdPid, soutiId, addAreaIds = [] }) {
    const subjects = distinct(tclassIdList).map(id => membershipLine(id, Number(expireDay)))
    const added = soutiId ? distinct(addAreaIds).map(addedBank) : []
    const share = tierRate(readTiers(configs.tiku_discount), subjects.length)
    return { lines: [...subjects, ...jointLines(thirdPid, subjects), ...added], saving: savingOf(priceOf(subjects), share) }
  },
})

/** The banks of the question's exam that the buyer does not have yet, first the bank of the question's subject. */
answer(Exam.QUESTION_AREA, ({ questionId }, { visitor, db }) => {
  const question = questionById(questionId)
  if (!question) return []

  const { subjectId } = question
  const subjects = new Set([subjectId, ...classesIn(classById(subjectId)!.parentId).map(({ id }) => id)])
  return [...subjects].filter(id => isOnSale(id) && !(visitor && ownsBank(id, visitor, db))).map((id) => {
    const { name, days, price } = addedBank(id)
    return { id, areaName: `${name}（${days}天）`, price: toYuan(price) }
  })
})
