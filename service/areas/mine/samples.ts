/*
 * Fills the database with sample redeem codes and one sent parcel, so that redeeming and tracking
 * can be tried out.
 */
import { eq } from 'drizzle-orm'
import { samples } from '../../database/samples'
import { DAY, daysAgo, HOUR, timeText } from '../../time'
import { addressOf } from '../account/postalAddresses'
import { HAN, HAN_AT_HOME } from '../account/samples'
import { HAN_BANK_ORDER } from '../bank/samples'
import { courseItem } from '../course/product'
import { findCourse } from '../course/rights'
import { orders } from '../purchase/tables'
import { parcels, redeemCodes } from './tables'

// The codes take different paths through redeeming: a bank whose subject the user chooses, a fixed
// card, a fixed course, and a code that expired 30 days ago and is refused.
samples('redeem codes', (db) => {
  const until = Date.now() + 365 * DAY
  db.insert(redeemCodes).values([
    { code: 'TK30-7M2Q-9XFD', bankDays: 30, until },
    { code: 'ST50-4HWP-6RNC', item: { kind: 'card', productId: 0, name: '50次搜题卡', days: 30, searches: 50 }, until },
    { code: 'KC90-8BVE-3LJY', item: courseItem(findCourse(101101), 90), until },
    { code: 'TK30-5GZA-2KUT', bankDays: 30, until: daysAgo(30) },
  ]).run()
})

samples('parcel', (db) => {
  const steps: [hours: number, descp: string][] = [
    [3, '您的纸质讲义已打包，等待快递员揽收'],
    [8, '快件已在北京市大兴区揽收'],
    [30, '快件已到达南京转运中心'],
    [44, '快递员正在派送，请保持电话畅通'],
    [47, '快件已由本人签收，祝您备考顺利'],
  ]
  // Hours count from one moment seven days ago, so the step at 47 comes 17 hours after the one at
  // 30.
  const traceInfos = steps.map(([hours, descp]) => ({ time: timeText(daysAgo(7) + hours * HOUR), descp }))
  // The order must already be stored, since an update without a matching row changes nothing.
  db.update(orders).set({ address: addressOf(HAN_AT_HOME, HAN, db) }).where(eq(orders.orderId, HAN_BANK_ORDER)).run()
  db.insert(parcels).values({
    orderId: HAN_BANK_ORDER,
    uid: HAN.uid,
    trace: { expressCompanyName: '邮政快递包裹', expressNo: '9876543210128', traceInfos },
  }).run()
})
