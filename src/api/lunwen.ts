import type { Fields } from './endpoint'
import { endpoint } from './endpoint'
import type { CreatedOrder, OrderStatus } from './orders'

/** Thesis similarity check. */
export const Lunwen = {
  CALC_PRICE: endpoint('paperpass/calcWordsPrice'),
  GET_PAPER_CXT: endpoint('paperpass/extractContent'),
  GET_ORDER_STATUS: endpoint<{ orderId: string }, OrderStatus>('paperpass/orderStatus'),
  GET_PLATFROM: endpoint('paperpass/platfromList'),
  GET_MY_REPROT: endpoint('paperpass/reportList'),
  SUB_ORDER: endpoint<Fields, CreatedOrder>('paperpass/submitOrder'),
  GET_USER_LIST: endpoint('paperpass/recentlyOrderedUser'),
  ADD_DOWNLOAD_COUNT: endpoint('paperpass/addDownloadCount'),
}
