/** How banks are sold. */
import { Exam } from '@/api'
import { readTiers, savingOf, tierRate } from '@/api/prices'
import { classById, classesIn } from '../../content/catalogue'
import { configs } from '../../content/configs'
import { exams } from '../../content/exams'
import { bankPrices } from '../../content/products'
import { questions } from '../../content/questions'
import { answer } from '../../http/answer'
import { notForSale, priceOf, sell } from '../purchase/products'
import type { OrderLine } from '../purchase/tables'
import { ownsBank } from './permission'

const YEAR = 365

/** The bank of a subject for a year is its package and has its id; for other times it has ids of its own. */
export const bankId = (subjectId: number, days: number) => days === YEAR ? subjectId : subjectId * 1000 + days

const banks = new Map(exams.flatMap(exam => exam.subjects.flatMap(({ id, shortName }) =>
  Object.entries(bankPrices[exam.id]).map(([time, price]): [number, OrderLine] => {
    const days = Number(time)
    return [bankId(id, days), { kind: 'bank', productId: id, name: `${shortName}题库`, price, days }]
  }))))

export const bankLine = (id: number): OrderLine => ({ ...banks.get(Number(id)) ?? notForSale() })

sell('bank', {
  couponType: 6,
  ordered: { orderType: 1, goodsOf: ([id]) => ({ lines: [bankLine(id)] }) },

  /** Several subjects are cheaper together; what is added to a search card keeps its price. */
  combined({ tclassIdList = [], expireDay = 0, addAreaIds = [] }) {
    const subjects = tclassIdList.map(id => bankLine(bankId(id, expireDay)))
    const share = tierRate(readTiers(configs.tiku_discount), subjects.length)
    return { lines: [...subjects, ...addAreaIds.map(bankLine)], saving: savingOf(priceOf(subjects), share) }
  },
})

/** The banks of the question's exam that the buyer doesn't have yet, that of its subject first. */
answer(Exam.QUESTION_AREA, ({ questionId }, { visitor, db }) => {
  const question = questions.find(({ id }) => id === Number(questionId))
  if (!question) return []

  const { subjectId } = question
  const subjects = new Set([subjectId, ...classesIn(classById(subjectId)!.parentId).map(({ id }) => id)])
  return [...subjects].filter(id => !visitor || !ownsBank(id, visitor, db)).map((id) => {
    const { name, days, price } = bankLine(id)
    return { id, areaName: `${name}（${days}天）`, price: price / 100 }
  })
})
