import { eq } from 'drizzle-orm'
import { samples } from '../../database/samples'
import { daysAgo, HOUR } from '../../time'
import { addressOf } from '../account/postalAddresses'
import { HAN, HAN_AT_HOME } from '../account/samples'
import { HAN_BANK_ORDER } from '../bank/samples'
import { orders } from '../purchase/tables'
import { messages, parcels } from './tables'

samples('messages', (db) => {
  db.insert(messages).values({
    uid: HAN.uid,
    msgGroup: 'sys',
    content: '<p>您购买的搜题卡已开通，可在“搜题卡明细”中查看剩余次数和有效期。</p>',
    clickUri: '/sub/souti/main/cardList/cardList',
    addTime: daysAgo(7),
  }).run()
})

samples('parcel', (db) => {
  const steps: [hours: number, descp: string][] = [
    [3, '您的纸质讲义已打包，等待快递员揽收'],
    [8, '快件已在北京市大兴区揽收'],
    [30, '快件已到达南京转运中心'],
    [44, '快递员正在派送，请保持电话畅通'],
    [47, '快件已由本人签收，祝您备考顺利'],
  ]
  const traceInfos = steps.map(([hours, descp]) => ({ time: new Date(daysAgo(7) + hours * HOUR).toLocaleString('sv'), descp }))
  db.update(orders).set({ address: addressOf(HAN_AT_HOME, HAN, db) }).where(eq(orders.orderId, HAN_BANK_ORDER)).run()
  db.insert(parcels).values({
    orderId: HAN_BANK_ORDER,
    uid: HAN.uid,
    trace: { expressCompanyName: '邮政快递包裹', expressNo: '9876543210128', traceInfos },
  }).run()
})
