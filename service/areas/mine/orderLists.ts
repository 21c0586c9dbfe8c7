/** The lists in which users see their orders. */
import { Ask, Course, Exam } from '@/api'
import type { PageQuery, PageResult } from '@/api/endpoint'
import { toYuan } from '@/api/prices'
import { pageOf } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { settings } from '../../settings'
import { onOrder } from '../purchase/news'
import { continueOrder } from '../purchase/ordering'
import { nameOf, ordersOf } from '../purchase/orders'
import type { Order, ProductKind } from '../purchase/tables'
import { tell } from './messages'
import { cardRow, courseOrderRow, examRow } from './orderRows'

type Tab = 'tk' | 'ask' | 'zl' | 'kc' | 'yxb'

/** The list in which an order is shown. Orders without a list of their own are shown with the banks. */
function tabOf({ lines }: Order): Tab {
  const holdsOnly = (...kinds: ProductKind[]) => lines.every(({ kind }) => kinds.includes(kind))
  if (lines.some(({ kind }) => kind === 'package')) return 'yxb'
  if (holdsOnly('card')) return 'ask'
  if (holdsOnly('course', 'combo')) return 'kc'
  return holdsOnly('material') ? 'zl' : 'tk'
}

/** Returns the handler of one list. Orders for search cards are listed only if they are paid, since they cannot be continued. */
const listOf = <Row>(tab: Tab, show: (order: Order, call: Call) => Row) => ({ pageNum, pageSize }: PageQuery, call: Call): PageResult<Row> => {
  const listed = ordersOf(call.user, call.db).filter(order => tabOf(order) === tab && (tab !== 'ask' || order.status === 'PAYED'))
  const { datas, totalCount } = pageOf(listed, pageNum, pageSize)
  return { datas: datas.map(order => show(order, call)), totalCount }
}

const cards = listOf('ask', cardRow)
const banks = listOf('tk', examRow)
const courses = listOf('kc', courseOrderRow)
const materials = listOf('zl', examRow)
const packages = listOf('yxb', examRow)

answer(Ask.LIST, cards)
answer(Exam.ORDER_LIST, banks)
answer(Course.ORDER_LIST, courses)
answer(Exam.BUSINESS_ORDER_LIST, materials)
answer(Exam.AREA_GROUP_ORDER_LIST, packages)

answer(Exam.ALL_ORDER_LIST, (page, call) => ({
  zhaodaan: cards(page, call).datas,
  tiku: banks(page, call).datas,
  kecheng: courses(page, call).datas,
  ziliao: materials(page, call).datas,
  xuexibao: packages(page, call).datas,
}))

answer(Exam.CONTINUE_PAY, continueOrder)
answer(Course.CONTINUE_PAY, continueOrder)

onOrder((order, db) => {
  if (order.status !== 'PAYED') return // the group tells its members about a refund

  const paid = `${toYuan(order.amount)}${order.channel === 'XUEBI' ? settings.site.coinName : '元'}`
  const clickUri = `/sub/my/main/myOrder/myOrder?tabType=${tabOf(order)}`
  tell(order, `您购买的“${nameOf(order)}”已支付成功，实付${paid}，点击查看订单。`, { clickUri, addTime: order.payTime! }, db)
})
