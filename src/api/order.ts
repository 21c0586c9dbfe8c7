import { endpoint } from './endpoint'
import type { OrderStatus } from './orders'

/** Order status. */
export const Order = {
  GET_ORDER_STATUS: endpoint<{ orderId: string }, OrderStatus>('user/order/getOrderStatus'),
}
