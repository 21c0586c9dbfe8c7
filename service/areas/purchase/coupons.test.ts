// @vitest-environment node
import { expect, it } from 'vitest'
import { Coupon, User } from '@/api'
import { ask } from '../../testClient'
import { useService } from '../../testService'
import { mergeInto } from '../account/ownership'
import { personCalled } from '../account/people'
import { register } from '../account/registration'
import { LI } from '../account/samples'
import type { Somebody } from '../account/tables'
import { couponsOf } from './coupons'
import { claimedCoupons, orders } from './tables'

const PASSWORD = 'Tihaizhou2026'

const service = useService()

async function claimsOf(username: string) {
  const { token } = (await ask(service.url, User.LOGIN, { username, password: PASSWORD })).model!
  return {
    isOpen: async (couponId: number) => (await ask(service.url, Coupon.CHECK_SHOW_USER_COUPON, { couponId }, token)).model,
    claim: (couponId: number) => ask(service.url, User.GET_COUPON, { couponId }, token),
  }
}

it('gives each person a coupon once', async () => {
  const li = await claimsOf('lixiaolei')
  expect(await li.isOpen(31)).toBe(true)
  expect((await li.claim(31)).model).toBe(true)
  expect((await li.claim(31)).model).toBe(false)
  expect(await li.isOpen(31)).toBe(false)

  const han = await claimsOf('hanmeimei')
  expect((await han.claim(31)).model).toBe(true)
  expect(await han.claim(99)).toMatchObject({ resultCode: 'COUPON_ERROR' })
})

it.each([
  ['the guest has spent it', 'spent', 'unused', true],
  ['the account has spent it', 'unused', 'spent', true],
  ['the account\'s has expired', 'unused', 'expired', true],
  ['both have spent it', 'spent', 'spent', false],
])('of a coupon that a guest and their account have, the good one stays: %s', (_, ofGuest, ofAccount, isGood) => {
  const guest = register({}, service.db)
  const give = ({ uid }: Somebody, state: string) => {
    service.db.insert(claimedCoupons).values({ uid, couponId: 31, addTime: state === 'expired' ? 0 : undefined }).run()
    if (state !== 'spent') return
    service.db.insert(orders).values({ orderId: `M${uid}`, uid, lines: [], amount: 0, couponId: 31, channel: 'WXH5', status: 'PAYED' }).run()
  }
  give(guest, ofGuest)
  give(LI, ofAccount)

  mergeInto(personCalled(LI.userName, service.db)!, guest, service.db)
  expect(couponsOf(LI, service.db)).toMatchObject([{ couponId: 31, usable: isGood }])
})

it('lists the coupons that fit a purchase, or all of them', async () => {
  const { token } = (await ask(service.url, User.LOGIN, { username: 'zhaomin', password: PASSWORD })).model!
  const idsFor = async (query: object, login?: string) =>
    (await ask(service.url, Coupon.GET_USER_COUPONS, { pageNum: '1', pageSize: '10', ...query }, login)).model!.datas.map(({ couponId }) => couponId)

  expect(await idsFor({ isUsable: 'Y', productType: 1, productAmount: 1500 }, token)).toEqual([11, 12])
  expect(await idsFor({ isUsable: 'Y', productType: 1, productAmount: 4900 }, token)).toEqual([11, 12, 13])
  expect(await idsFor({ isUsable: 'Y', productType: 6, productAmount: 9800 }, token)).toEqual([])
  expect(await idsFor({ sortType: 0 }, token)).toEqual([11, 12, 13, 21, 22, 23, 14])
  expect(await idsFor({ sortType: 0 })).toEqual([])
})

it('gives the price of customer service to who comes for it', async () => {
  const { token, userId } = (await ask(service.url, User.LOGIN, { username: 'lixiaolei', password: PASSWORD })).model!
  const [{ id }] = (await ask(service.url, User.GET_COUPONS_BY_SCENE, { sceneId: 2 })).model!
  const visit = (stype: number) => fetch(`${service.url}/service/wechat/pages/wechat/wechat?uid=${userId}&stype=${stype}`, { method: 'POST' })
  const query = { isUsable: 'Y', productType: 3, productAmount: 19900, pageNum: '1', pageSize: '10' }
  const usable = async () => (await ask(service.url, Coupon.GET_USER_COUPONS, query, token)).model!.datas.map(({ couponId }) => couponId)

  await visit(1)
  expect(await usable()).toEqual([])
  await visit(2)
  expect(await usable()).toEqual([id])
})
