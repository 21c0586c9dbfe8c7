/** The membership with a partner that is sold together with a bank. */
import { eq } from 'drizzle-orm'
import { Exam } from '@/api'
import type { OrderExtras } from '@/api/orderLists'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import { MINUTE } from '../../time'
import { findOrder, noSuchOrder } from '../purchase/orders'
import type { Order } from '../purchase/tables'
import { tell } from './messages'
import { jointAccounts } from './tables'

/** The time in ms that the simulated partner needs to open a membership. The partner accepts every phone number and mail address. */
const PARTNER_NEEDS = MINUTE
/**
 * Matches eleven digits that start with 1, or a simple mail address with one @ and a dot after it.
 */
const KNOWN_ACCOUNT = /^(1\d{10}|[^\s@]+@[^\s@]+)$/
const LONGEST_ACCOUNT = 100

/**
 * The state is not stored but derived at each call from the time and the account of the
 * activation. An order without a joint line gives an empty object, and one without an activation
 * is INACTIVE.
 */
export function jointOf({ orderId, lines }: Order, db: Db): Pick<OrderExtras, 'thirdProductName' | 'thirdOrderStatus'> {
  const thirdProductName = lines.find(({ kind }) => kind === 'joint')?.name
  if (!thirdProductName) return {}

  const given = db.select().from(jointAccounts).where(eq(jointAccounts.orderId, orderId)).get()
  if (!given) return { thirdProductName, thirdOrderStatus: 'INACTIVE' }
  if (Date.now() < given.addTime + PARTNER_NEEDS) return { thirdProductName, thirdOrderStatus: 'ACTIVATING' }

  return { thirdProductName, thirdOrderStatus: KNOWN_ACCOUNT.test(given.account) ? 'SUCCESS' : 'FAIL' }
}

answer(Exam.ACTIVE_THIRD_ORDER, ({ orderNo, account }, { user, db }) => {
  const found = findOrder(orderNo, db)
  // A missing, foreign or unpaid order gets the same refusal, so the reply does not reveal which
  // it was.
  const order = found?.uid === user.uid && found.status === 'PAYED' ? found : noSuchOrder()
  const { thirdProductName } = jointOf(order, db)
  if (!thirdProductName) refuse('JOINT_ERROR', '该订单不含联合会员')
  const given = db.select().from(jointAccounts).where(eq(jointAccounts.orderId, orderNo)).get()
  // Repeating the request with the same account succeeds without a second row or message. This
  // check must come before the refusal below.
  if (given?.account === account) return
  if (given) refuse('JOINT_ERROR', '该联合会员已提交激活，不能修改账号')
  // Only empty and overlong accounts are refused here. Other malformed ones are stored and fail
  // after the partner's minute.
  if (!account.trim() || account.length > LONGEST_ACCOUNT) refuse('PARAM_ERROR', '请输入正确的会员平台账号')

  db.insert(jointAccounts).values({ orderId: orderNo, uid: user.uid, account }).run()
  tell(user, `“${thirdProductName}”已提交激活，权益将发放至账号 ${account}。`, { clickUri: '/sub/my/main/myOrder/myOrder' }, db)
})
