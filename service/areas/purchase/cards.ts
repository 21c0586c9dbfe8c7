import { Ask } from '@/api'
import type { AskProduct } from '@/api/orders'
import { cards } from '../../content/products'
import { answer, answerAfter } from '../../http/answer'
import { guestPassword, register } from '../account/registration'
import { takeOrder } from './ordering'
import { bareStatusOf, statusOf } from './orders'
import { notForSale, sell } from './products'
import type { OrderLine } from './tables'

const DAYS: Record<AskProduct['deadlineUnit'], number> = { MINUTE: 1 / 1440, HOUR: 1 / 24, DAY: 1, MONTH: 30, YEAR: 365 }

export function cardLine(cardId: number): OrderLine {
  const { id, name, price, askCount, deadlineUnit, deadlineCount } = cards.find(({ id }) => id === Number(cardId)) ?? notForSale()
  return { kind: 'card', productId: id, name, price, days: DAYS[deadlineUnit] * deadlineCount, searches: askCount }
}

sell('card', {
  couponType: 1,
  combined: ({ soutiId }) => ({ lines: soutiId ? [cardLine(soutiId)] : [] }),
})

answer(Ask.PRODUCT, () => cards)

/** A buyer without a login gets a new account, to which the order belongs. */
answerAfter(Ask.SUBMIT, async (_, { visitor }) => visitor ? null : guestPassword(), ({ productId, ...common }, call, forGuest) => {
  const goods = { lines: [cardLine(productId)] }
  if (!forGuest) return takeOrder(goods, common, call)

  const guest = register({ password: forGuest.hash }, call.db)
  return { ...takeOrder(goods, common, call, guest), miniProgramParams: { username: guest.userName, password: forGuest.password } }
})

/** Works without a login too, since a buyer who has no account yet asks whether the order is paid. */
answer(Ask.STATUS, ({ orderId }, call) => call.visitor ? statusOf(orderId, call) : bareStatusOf(orderId, call.db))
