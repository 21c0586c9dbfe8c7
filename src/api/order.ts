import { endpoint } from './endpoint'

/** Order status. */
export const Order = {
  GET_ORDER_STATUS: endpoint('user/order/getOrderStatus'),
}
