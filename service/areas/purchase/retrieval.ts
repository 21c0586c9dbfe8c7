import { User } from '@/api'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import { counter, countFailure, hasFailedOften } from '../account/failures'
import { personOf } from '../account/names'
import { allowRetrieval } from '../account/newPasswords'
import { isGroupOrder } from './groups'
import { findOrder } from './orders'

/** The order, if its bill proves who owns the account. The bill of a group order does not, since other people know the order's number. */
function provingOrder(orderId: string, db: Db) {
  const order = findOrder(orderId, db)
  return order?.transId && !isGroupOrder(order, db) ? order : undefined
}

/**
 * Finds a lost account by the bill of a payment, which the owner still has in the payment app. Wrong guesses at all bills of an
 * account are counted together. Guesses at a number that proves nothing are counted apart, so that they cannot lock an account.
 */
answer(User.RETRIEVE_ACCOUNT_STEP1, ({ orderId, transId }, call) => {
  const { db } = call
  const order = provingOrder(orderId, db)
  const guesses = counter('payment', order ? `account ${order.uid}` : `order ${orderId}`)
  if (hasFailedOften(guesses, db)) refuse('ORDER_ERROR', '尝试次数过多，请30分钟后再试')

  if (order?.transId?.slice(-6) !== transId) {
    countFailure(guesses, call)
    refuse('ORDER_ERROR', '没有找到这笔支付，请核对交易单号和商户单号')
  }
  return allowRetrieval(personOf(order, db)!, db)
})
