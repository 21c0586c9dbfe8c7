import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { hashPassword } from './passwords'
import { people } from './tables'

/** All sample people have this one; the service stores its hash alone. */
const PASSWORD = 'Tihaizhou2026'

/** Is new here. */
export const LI = { uid: 1001, userName: 'lixiaolei', phone: '13800001001' }
/** Has bought a bank and a search card. */
export const HAN = { uid: 1002, userName: 'hanmeimei', phone: '13800001002', oldUserId: 70412 }
/** Has uploaded a bank of her own, and has study coins. */
export const WANG = { uid: 1003, userName: 'wangfang', phone: '13800001003' }
/** Has no searches left, but coupons for a search card. */
export const ZHAO = { uid: 1004, userName: 'zhaomin', phone: '13800001004' }
export const ZHANG = { uid: 1005, userName: 'zhangwei', phone: '13800001005', isFrozen: true }

export const PEOPLE = [LI, HAN, WANG, ZHAO, ZHANG]

samples('people', (db) => {
  const password = hashPassword(PASSWORD)
  db.insert(people).values(PEOPLE.map(person => ({ ...person, password, addTime: daysAgo(7) }))).run()
})
