import { Ask } from '@/api'
import { answer, refuse } from '../answer'

/** Needs no login: a buyer without an account asks for the order that will give them one. */
answer(Ask.STATUS, ({ orderId }, { state }) => {
  const { status } = state.orders.find(order => order.orderId === orderId) ?? refuse('ORDER_ERROR', '订单不存在')
  return { status }
})
