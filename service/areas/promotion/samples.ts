/*
 * Stores a referrer, her friends, their orders and several group purchases as sample data. The
 * campaign and the referrals come before the friends' orders, because earnRebate looks up both
 * when an order is paid. Group orders go through groupOrder, which stores an order with its place
 * in a group and then pays it. The samples after the first reuse the accounts that it creates.
 */
import { REFERRAL } from '@/api/promotion'
import type { Db } from '../../database/connection'
import { samples } from '../../database/samples'
import { DAY, daysAgo } from '../../time'
import { personOf } from '../account/names'
import { LI } from '../account/samples'
import type { Somebody } from '../account/tables'
import { people } from '../account/tables'
import { bankLine } from '../bank/product'
import { comboLine, courseLine } from '../course/product'
import { callOff, endDueGroups, groupSaving } from '../purchase/groups'
import { pay } from '../purchase/orders'
import { sampleOrder } from '../purchase/samples'
import type { OrderLine } from '../purchase/tables'
import { groupOrders, orders } from '../purchase/tables'
import { campaigns, invitations, referrals, referrers, withdrawals } from './tables'

/** A user who has referred many friends, earns rebates, and has groups of buyers in every state. */
export const CHEN = { uid: 1101, userName: 'chenjing', phone: '13800001101' }

const FRIENDS = [
  'liuyang88', '13912340517', 'zhouting', 'wuqiang2026', '15807552290', 'xulina', 'huangtao', '18620173345', 'maxiaoyun', 'gaofei0312',
  'linxuemei', 'heping77',
].map((userName, at) => ({ uid: CHEN.uid + 1 + at, userName }))

export const CHEN_GROUPS = { complete: 'PT202600001', failed: 'PT202600004', open: 'PT202600005' }

samples('a referrer and her friends', (db) => {
  // LI must be stored already, since a missing row would make this line throw. All the new
  // accounts share LI's password.
  const { password } = personOf(LI, db)!
  db.insert(people).values([{ ...CHEN, password }, ...FRIENDS].map(person => ({ ...person, addTime: daysAgo(70) }))).run()
  // Without this row campaignEnd is 0, and every payment would come too late to earn a rebate.
  db.insert(campaigns).values({ name: REFERRAL.operateType, until: Date.now() + 90 * DAY }).run()
  db.insert(referrers).values({ id: 1, uid: CHEN.uid }).run()
  db.insert(referrals).values(FRIENDS.map(({ uid }, at) => ({ id: 20_311 + 7 * at, uid, referrerUid: CHEN.uid }))).run()

  for (const [at, friend] of FRIENDS.entries()) {
    // Friends 0, 3, 6 and 9 buy the combo, the others a single course. The times run from 58.3
    // days ago to 58.3 - 5.1 * 11 = 2.2 days ago, so the rebates differ in age.
    sampleOrder(`KC2026011${at + 10}`, at % 3 ? courseLine(101101) : comboLine(1011), friend, db, daysAgo(58.3 - 5.1 * at))
  }
  const bank = { userName: '陈静', bankName: '中国建设银行南京分行', bankNo: '6217001370000001101', phone: CHEN.phone }
  // The refused 6000 is available again, so 5000 + 3000 = 8000 counts as withdrawn.
  db.insert(withdrawals).values([
    { id: 1, amount: 5000, addTime: daysAgo(30.2) },
    { id: 2, amount: 6000, addTime: daysAgo(12.6), isRefused: true },
    { id: 3, amount: 3000, addTime: daysAgo(2.1) },
  ].map(withdrawal => ({ ...withdrawal, uid: CHEN.uid, bank }))).run()
})

/**
 * An order without headOrderId is its own head and opens a group. With one, it joins the group of
 * that order.
 */
function groupOrder(orderId: string, line: OrderLine, { uid }: Somebody, addTime: number, db: Db, headOrderId = orderId) {
  const amount = line.price - groupSaving([line], null)
  const order = db.insert(orders).values({ orderId, uid, lines: [line], amount, channel: 'WXH5', status: 'PAYING', addTime }).returning().get()
  // Stored before the payment, so that whatever runs in pay can already find the group.
  db.insert(groupOrders).values({ orderId, uid, headOrderId }).run()
  pay(order, db, addTime)
}

samples('groups of buyers', (db) => {
  const { complete, failed, open } = CHEN_GROUPS
  groupOrder(complete, bankLine(1011), CHEN, daysAgo(9), db)
  groupOrder('PT202600002', bankLine(1011), FRIENDS[0], daysAgo(8.9), db, complete)
  groupOrder('PT202600003', bankLine(1011), FRIENDS[1], daysAgo(8.83), db, complete)
  groupOrder(failed, bankLine(1012), CHEN, daysAgo(4), db)
  groupOrder(open, bankLine(1012), CHEN, daysAgo(0.1), db)
  groupOrder('PT202600006', bankLine(1012), FRIENDS[2], daysAgo(0.05), db, open)
  groupOrder('PT202600007', courseLine(101201), FRIENDS[3], daysAgo(6), db)
  groupOrder('PT202600008', bankLine(1012), FRIENDS[4], daysAgo(3), db)
  // This group has two buyers and is not called off by name, so it is left to endDueGroups, which
  // runs after all the groups are stored.
  groupOrder('PT202600009', bankLine(1012), FRIENDS[5], daysAgo(2.5), db, 'PT202600008')
  callOff(failed, db)
  callOff('PT202600007', db) // this cancels its rebate too
  endDueGroups(db)
})

samples('a refund on its way', (db) => {
  groupOrder('PT202600010', bankLine(1013), CHEN, daysAgo(1.2), db)
  callOff('PT202600010', db)
})

samples('a study group', (db) => {
  // The code is the primary key, and a user has one invitation for each subject, so a clash with
  // an existing row leaves that row as it is.
  db.insert(invitations).values({ invCode: 'w_5a1c0e7d93b4', uid: CHEN.uid, tclassId: 1011, teamName: '二建一次过' }).onConflictDoNothing().run()
})
