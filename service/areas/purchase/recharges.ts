/** Study coins are bought in the phone's store: the service makes an order, the store sells the coins, and the app sends back the receipt. */
import { desc, eq } from 'drizzle-orm'
import { Order, Xuebi } from '@/api'
import type { CoinProduct, CoinReceipt, CoinRecord } from '@/api/xuebi'
import type { Db } from '../../database/connection'
import { pageFrom } from '../../database/paging'
import { answer, refuse } from '../../http/answer'
import { HOUR } from '../../time'
import { coinsBought, coinsSpent, paidWithCoins } from './coins'
import { nameOf, newOrderId, noSuchOrder } from './orders'
import { notForSale } from './products'
import { coinOrders, orders, recharges } from './tables'

const PACKAGES: CoinProduct[] = [6, 12, 18, 30, 50, 68, 98, 128, 198, 298, 488, 998]
  .map((coins, at) => ({ id: at + 1, price: coins * 100, code: `coins.${coins}` }))

const packageOf = (amount: number) => PACKAGES.find(({ price }) => price === amount) ?? notForSale()

/** Selects the smallest package that covers the missing amount. */
answer(Xuebi.QUERY_IOS_PRICES, ({ amount }) => {
  const offered = Number(amount) > 0 && (PACKAGES.find(({ price }) => price >= Number(amount)) ?? PACKAGES.at(-1))
  return PACKAGES.map(product => ({ ...product, selected: Number(product === offered) }))
})

answer(Xuebi.CREATE_XUEBI_ORDER, ({ num }, { user, db }) => {
  const { id, orderNo } = db.insert(coinOrders).values({ orderNo: newOrderId(), uid: user.uid, amount: packageOf(num).price }).returning().get()
  return { orderId: id, orderNo }
})

const coinOrderOf = (orderNo: string, db: Db) => db.select().from(coinOrders).where(eq(coinOrders.orderNo, orderNo)).get() ?? noSuchOrder()

const rechargeOf = (orderNo: string, db: Db) => db.select().from(recharges).where(eq(recharges.orderId, orderNo)).get()

/**
 * Whether the receipt is for this order. The store is simulated on the phone: its
 * receipt is the purchase as JSON in Base64, without a signature.
 */
function isReceiptFor({ id, amount }: typeof coinOrders.$inferSelect, { transactionId, transactionReceipt }: CoinReceipt) {
  const bought = { productId: packageOf(amount).code, orderId: String(id), transactionId }
  return transactionReceipt === Buffer.from(JSON.stringify(bought)).toString('base64')
}

/** Sending the same receipt again changes nothing. */
answer(Xuebi.CALL_BACK, (receipt, { db }) => {
  const { transactionId } = receipt
  const order = coinOrderOf(receipt.orderId, db)
  if (!transactionId || !isReceiptFor(order, receipt)) refuse('RECEIPT_ERROR', '支付凭证无效')

  db.insert(recharges).values({ orderId: order.orderNo, uid: order.uid, amount: order.amount, transactionId }).onConflictDoNothing().run()
  if (rechargeOf(order.orderNo, db)?.transactionId !== transactionId) refuse('RECEIPT_ERROR', '支付凭证已使用')
})

answer(Order.GET_ORDER_STATUS, ({ orderId }, { user, db }) => {
  if (coinOrderOf(orderId, db).uid !== user.uid) noSuchOrder()
  return { status: rechargeOf(orderId, db) ? 'PAYED' : 'PAYING' }
})

answer(Xuebi.TOTAL_RECHARGE, (_, { user, db }) => coinsBought(user, db))

answer(Xuebi.TOTALCONSUME, (_, { user, db }) => coinsSpent(user, db))

const recordOf = (fromOrderId: string, orderName: string, amount: number, moment: number): CoinRecord =>
  ({ fromOrderId, orderName, amount, createTime: new Date(moment + 8 * HOUR).toISOString().replace('Z', '+0800') })

answer(Xuebi.XUEBI_RECORDS, ({ type, pageNum: page, pageSize: size }, { user, db }) => type === 1
  ? pageFrom(recharges, {
      where: eq(recharges.uid, user.uid),
      orderBy: desc(recharges.addTime),
      page,
      size,
      show: ({ orderId, amount, addTime }) => recordOf(orderId, '账户充值', amount, addTime),
    }, db)
  : pageFrom(orders, {
      where: paidWithCoins(user),
      orderBy: desc(orders.payTime),
      page,
      size,
      show: order => recordOf(order.orderId, nameOf(order), order.amount, order.payTime!),
    }, db))
