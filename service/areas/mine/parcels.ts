/*
 * Looks up the parcel of an order, shows its trace and lets the buyer set the delivery address
 * until a parcel exists. Both handlers go through `parcelOf`, which checks the owner first.
 */
import { eq } from 'drizzle-orm'
import { Exam } from '@/api'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { addressOf } from '../account/postalAddresses'
import { findOrder, noSuchOrder } from '../purchase/orders'
import { orders } from '../purchase/tables'
import { parcels } from './tables'

/** The parcel of an order, only for its buyer. */
export function parcelOf(orderId: string, { user, db }: Call) {
  // An unknown order gives undefined here, so it is refused just like another user's order.
  if (findOrder(orderId, db)?.uid !== user.uid) noSuchOrder()
  return db.select().from(parcels).where(eq(parcels.orderId, orderId)).get()
}

answer(Exam.ADD_ADDRESS, ({ orderId, userAddressId }, call) => {
  const { user, db } = call
  // This call must stay before the update, which selects by order id alone.
  if (parcelOf(orderId, call)) refuse('PARCEL_ERROR', '订单已发货，不能修改地址')

  db.update(orders).set({ address: addressOf(userAddressId, user, db) }).where(eq(orders.orderId, orderId)).run()
})

answer(Exam.EXPRESS_INFO, ({ orderNo }, call) => parcelOf(orderNo, call)?.trace ?? {})
