import type { AskProduct } from '@/api/orders'
import { refuse } from './answer'
import { exams } from './content/exams'
import { bankPrices, cards } from './content/products'
import type { OrderLine } from './state'

export const notForSale = () => refuse('PRODUCT_ERROR', '商品不存在或已下架')

const DAYS: Record<AskProduct['deadlineUnit'], number> = { MINUTE: 1 / 1440, HOUR: 1 / 24, DAY: 1, MONTH: 30, YEAR: 365 }

export function cardLine(cardId: number): OrderLine {
  const { id, name, price, askCount, deadlineUnit, deadlineCount } = cards.find(({ id }) => id === Number(cardId)) ?? notForSale()
  return { kind: 'card', productId: id, name, price, days: DAYS[deadlineUnit] * deadlineCount, searches: askCount }
}

/** The bank of a subject for a year is its package and has its id; for other times it has ids of its own. */
export const bankId = (subjectId: number, days: number) => days === DAYS.YEAR ? subjectId : subjectId * 1000 + days

const banks = new Map(exams.flatMap(exam => exam.subjects.flatMap(({ id, shortName }) =>
  Object.entries(bankPrices[exam.id]).map(([time, price]): [number, OrderLine] => {
    const days = Number(time)
    return [bankId(id, days), { kind: 'bank', productId: id, name: `${shortName}题库`, price, days }]
  }))))

export const bankLine = (id: number): OrderLine => ({ ...banks.get(Number(id)) ?? notForSale() })
