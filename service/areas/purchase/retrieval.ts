import { eq } from 'drizzle-orm'
import { User } from '@/api'
import { answer, refuse } from '../../http/answer'
import { counter, countFailure, hasFailedOften } from '../account/failures'
import { allowRetrieval } from '../account/newPasswords'
import { people } from '../account/tables'
import { isGroupOrder } from './groups'
import { findOrder } from './orders'

/** Who has lost their account still has the bill of its payment in the payment app. That of a group proves nothing: its number is shared. */
answer(User.RETRIEVE_ACCOUNT_STEP1, ({ orderId, transId }, call) => {
  const { db } = call
  const payment = counter('payment', orderId)
  if (hasFailedOften(payment, db)) refuse('ORDER_ERROR', '尝试次数过多，请30分钟后再试')

  const order = findOrder(orderId, db)
  if (!order?.transId || order.transId.slice(-6) !== transId || isGroupOrder(order, db)) {
    countFailure(payment, call)
    refuse('ORDER_ERROR', '没有找到这笔支付，请核对交易单号和商户单号')
  }
  return allowRetrieval(db.select().from(people).where(eq(people.uid, order.uid)).get()!, db)
})
