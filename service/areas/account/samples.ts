import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { hashAtOnce } from './passwords'
import { changePerson } from './people'
import { people, postalAddresses } from './tables'

/** Password of all sample people. The database stores only its hash. */
const PASSWORD = 'Tihaizhou2026'

/** A new user. */
export const LI = { uid: 1001, userName: 'lixiaolei', phone: '13800001001' }
/** A user who has bought a bank and a search card. */
export const HAN = { uid: 1002, userName: 'hanmeimei', phone: '13800001002', oldUserId: 70412 }
/** A user who has uploaded a bank and has study coins. */
export const WANG = { uid: 1003, userName: 'wangfang', phone: '13800001003' }
/** A user without searches left, but with coupons for a search card. */
export const ZHAO = { uid: 1004, userName: 'zhaomin', phone: '13800001004' }
const ZHANG = { uid: 1005, userName: 'zhangwei', phone: '13800001005', isFrozen: true }

export const PEOPLE = [LI, HAN, WANG, ZHAO, ZHANG]

samples('people', (db) => {
  const password = hashAtOnce(PASSWORD)
  db.insert(people).values(PEOPLE.map(person => ({ ...person, password, addTime: daysAgo(7) }))).run()
})

/** A guest who has bought something, has no phone bound, and has forgotten her account. */
export const SUN = { uid: 1014, userName: 'sunli' }

samples('a guest who has bought', (db) => {
  db.insert(people).values({ ...SUN, password: hashAtOnce(PASSWORD), addTime: daysAgo(7) }).run()
})

/** A user who practised too much at once, so his account is locked until he enters a code by SMS. */
export const QIAN = { uid: 1051, userName: 'qianfeng', phone: '13800001051', isLocked: true }

samples('a locked account', (db) => {
  db.insert(people).values({ ...QIAN, password: hashAtOnce(PASSWORD), addTime: daysAgo(7) }).run()
})

samples('scholarship', db => changePerson(HAN, { bonus: 1250 }, db))

export const HAN_AT_HOME = 1

samples('addresses', (db) => {
  const han = { uid: HAN.uid, receiver: '韩梅梅', phone: HAN.phone }
  db.insert(postalAddresses).values([
    { ...han, id: HAN_AT_HOME, provinceId: 320000, cityId: 320100, countyId: 320106, addr: '中山北路200号3栋502室' },
    { ...han, id: 2, provinceId: 320000, cityId: 320500, countyId: 320506, addr: '东吴南路88号工程项目部' },
  ]).run()
})
