import { expect, it } from 'vitest'
import { Common, Course, Exam, User } from '@/api'
import type { BankOrder, Combination } from '@/api/orders'
import { papersOf, PaperType, PriceType } from '../../content/papers'
import { useService } from '../../testService'
import { DAY, timeText } from '../../time'
import { HAN, LI } from '../account/samples'
import { priceOf } from '../purchase/products'
import { searchesLeft } from '../purchase/searchCounts'
import { claimedCoupons, groupOrders, orders, recharges, rights } from '../purchase/tables'
import { findPackage } from './packages'

const service = useService()

const [LECTURES_AND_BANK, WITH_SEARCHES, PREDICTIONS, ALL_SUBJECTS] = [1011902, 1011903, 1011904, 101905]
const TRIAL_CARD = 1011007
const HANS_ADDRESS = 1
const [BANK_COUPON, SIXTY_OFF_PACKAGES, JOINT_FOR_A_YEAR] = [31, 32, 71]

function buy(orderType: BankOrder['orderType'], id: number, more: Partial<BankOrder> = {}, { uid, userName } = { ...LI, userName: 'lixiaolei' }) {
  service.db.insert(recharges).values({ orderId: 'XB1', uid, amount: 1_000_000 }).onConflictDoNothing().run()
  return service.as(userName)(Exam.VIP_PAY, { orderType, productIdList: [id], couponId: '', payType: 'XUEBI', ...more })
}

const maySit = async (tclassId: number, authId = 0) =>
  (await service.as('lixiaolei')(Exam.CHECK_PERMISSION, { tclassId, authType: 'imitateTest', authId })).resultCode === 'SUCCESS'

it('opens everything in a package, and nothing else', async () => {
  const li = service.as('lixiaolei')
  await buy(4, LECTURES_AND_BANK)
  expect([await maySit(1011), await maySit(1012)]).toEqual([true, false])
  expect(await Promise.all([101101, 101103].map(async id => (await li(Course.DETAIL, { id })).model!.isBuy))).toEqual([true, false])
  expect((await li(Exam.BUYED_AREA, { id: LECTURES_AND_BANK })).model).toBe(true)
  expect((await service.as('zhaomin')(Exam.BUYED_AREA, { id: LECTURES_AND_BANK })).model).toBe(false)
  expect((await li(User.USER_TCLASS_NAMES_BY_AREA_IDS, { areaIds: `${ALL_SUBJECTS},1011030` })).model).toEqual(['施工管理'])
})

it('opens the papers in a package without their bank, and gives the searches in it', async () => {
  const before = searchesLeft(LI, service.db)
  const [predicted] = papersOf(1011, { type: PaperType.predicted })
  const [priced, other] = papersOf(1011).filter(({ type, priceType }) => type !== PaperType.predicted && priceType === PriceType.priced)
  await buy(4, PREDICTIONS)
  await buy(2, priced.id)
  expect(await Promise.all([predicted.id, priced.id, other.id, 0].map(id => maySit(1011, id)))).toEqual([true, true, false, false])
  expect(searchesLeft(LI, service.db)).toBe(before + 100)
})

it('adds a renewal to the remaining time, also when the renewal is part of a package', async () => {
  const han = { ...HAN, userName: 'hanmeimei' }
  const end = () => Math.max(...service.rows(rights).filter(({ uid, kind }) => uid === HAN.uid && kind === 'bank').map(({ until }) => until))
  const before = end()
  await buy(1, 1011030, {}, han)
  await buy(4, WITH_SEARCHES, {}, han)
  expect(end() - before).toBe((30 + 365) * DAY)
})

it('opens a bank until the end of its last day, and the bank of another subject at the same time', async () => {
  await buy(1, 1011030)
  await buy(1, 1012030)
  const [first, other] = service.rows(rights).slice(-2)
  expect(timeText(first.until)).toMatch(/ 23:59:59$/)
  expect(other.until).toBe(first.until)
})

it('compares the minimum of a coupon with the total price of packages for several subjects', async () => {
  const areaList = [1011902, 1012902] // the price of each is below the coupon's minimum
  service.db.insert(claimedCoupons).values({ uid: LI.uid, couponId: SIXTY_OFF_PACKAGES }).run()
  const { model: id } = await service.as(LI.userName)(Exam.USER_ADD_AREA, { type: 3, areaList, sourceClassId: '' })
  const shownPrice = areaList.reduce((sum, id) => sum + findPackage(id)!.price, -6000)

  expect((await buy(10, id!, { couponId: SIXTY_OFF_PACKAGES, shownPrice })).resultCode).toBe('SUCCESS')
})

it('gives a coupon for the next package to a user whose package ends soon', async () => {
  const tip = async () => (await service.as('lixiaolei')(Exam.TRY_TIP, { tclassId: 1011 })).model
  await buy(4, PREDICTIONS)
  expect(await tip()).toEqual({})
  service.db.update(rights).set({ until: Date.now() + DAY }).run()
  expect(await tip()).toMatchObject({ areaName: '施工管理考前密押急救包', buyAreaId: 1011901 })
  expect(service.rows(claimedCoupons).filter(({ uid }) => uid === LI.uid)).toHaveLength(1)
})

const register = (combination: object) =>
  service.as(LI.userName)(Exam.USER_ADD_AREA, { type: 1, sourceClassId: '', ...combination } as Combination)

it.each([
  ['a subject', { tclassIdList: [1011, '1011'], expireDay: 365 }, 1],
  ['a package', { areaList: [WITH_SEARCHES, WITH_SEARCHES] }, 1],
  ['an add-on', { areaList: [ALL_SUBJECTS], addAreaIds: [PREDICTIONS, PREDICTIONS] }, 2],
])('sells %s only once when it is sent twice, without a discount', async (_, combination, count) => {
  await buy(10, (await register(combination)).model!)
  const { lines, amount } = service.rows(orders).at(-1)!
  expect([lines.length, amount]).toEqual([count, priceOf(lines)])
})

it('begins a group with an order at the group price', async () => {
  const { model } = await buy(1, 1011, { group: true })
  expect(service.rows(groupOrders).at(-1)).toMatchObject({ orderId: model!.orderId, headOrderId: model!.orderId })
})

it('has no price for a subject without questions', async () => {
  const { model } = await service.as()(Common.GET_CLASS, { tclassId: 410, lv: 1, needTikuAreaPrice: 1 })
  expect(Object.keys(model!.tikuAreaPrice!)).toEqual(['4101'])
})

const unpriced = papersOf(1011).find(({ priceType }) => priceType === PriceType.member)!

it.each([
  ['a subject without questions', () => buy(1, 4102), 'PRODUCT_ERROR'],
  ['a paper that only members get', () => buy(2, unpriced.id), 'PRODUCT_ERROR'],
  ['a joint membership with too few days', () => buy(1, 1011030, { thirdPid: JOINT_FOR_A_YEAR }), 'PRODUCT_ERROR'],
  ['a coupon together with a joint membership', () => buy(1, 1011, { thirdPid: JOINT_FOR_A_YEAR, couponId: BANK_COUPON }), 'COUPON_ERROR'],
  ['a coupon together with a group price', () => buy(1, 1011, { group: true, couponId: BANK_COUPON }), 'COUPON_ERROR'],
  ['a package at a group price', () => buy(4, WITH_SEARCHES, { group: true }), 'GROUP_ERROR'],
  ['an add-on that the package does not offer', () => register({ areaList: [PREDICTIONS], addAreaIds: [ALL_SUBJECTS] }), 'PRODUCT_ERROR'],
  ['a trial card as one of several subjects', () => register({ tclassIdList: [1012, TRIAL_CARD], expireDay: 365 }), 'PRODUCT_ERROR'],
  ['a subject without questions as one of several', () => register({ tclassIdList: [4101, 4102], expireDay: 365 }), 'PRODUCT_ERROR'],
  ['a coupon that the buyer does not have', () => buy(4, ALL_SUBJECTS, { couponId: SIXTY_OFF_PACKAGES }), 'COUPON_ERROR'],
  ['the address of another user', () => buy(4, ALL_SUBJECTS, { userAddressId: HANS_ADDRESS }), 'ADDRESS_ERROR'],
  ['a price that the package does not have', () => buy(4, ALL_SUBJECTS, { shownPrice: 1 }), 'PRICE_ERROR'],
  ['products that another user has registered', async () => buy(
    10, (await register({ areaList: [PREDICTIONS] })).model!, {}, { ...HAN, userName: 'hanmeimei' },
  ), 'PRODUCT_ERROR'],
])('refuses %s', async (_, order, resultCode) => {
  service.db.insert(claimedCoupons).values({ uid: LI.uid, couponId: BANK_COUPON }).run()
  expect(await order()).toMatchObject({ resultCode })
})
