import { User } from '@/api'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import { counter, countFailure, hasFailedOften } from '../account/failures'
import { personOf } from '../account/names'
import { allowRetrieval } from '../account/newPasswords'
import { isGroupOrder } from './groups'
import { findOrder } from './orders'

/** The order, if its bill proves whose account it is. That of a group proves nothing: its number is shared. */
function provingOrder(orderId: string, db: Db) {
  const order = findOrder(orderId, db)
  return order?.transId && !isGroupOrder(order, db) ? order : undefined
}

/**
 * Who has lost their account still has the bill of its payment in the payment app. Guesses at all bills of an account
 * count together; those at a number that opens none count alone, so that nobody can use them up for another.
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
