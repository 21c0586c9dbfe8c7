// @vitest-environment node
import { expect, it } from 'vitest'
import { Coupon, Course, User } from '@/api'
import { ask } from '../../testClient'
import { useService } from '../../testService'
import { mergeInto } from '../account/ownership'
import { personCalled } from '../account/people'
import { register } from '../account/registration'
import { LI } from '../account/samples'
import type { Somebody } from '../account/tables'
import { couponsOf, giveCoupon } from './coupons'
import { orders } from './tables'

const PASSWORD = 'Tihaizhou2026'

const service = useService()

/**
 * Logs a user in and binds the token to both requests. `claim` returns the whole answer, since a
 * refusal shows in its `resultCode`.
 */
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
  // A second claim is not an error; it just answers false.
  expect((await li.claim(31)).model).toBe(false)
  expect(await li.isOpen(31)).toBe(false)

  // Claims belong to one person, so the claim of the first user does not close the coupon for the
  // second.
  const han = await claimsOf('hanmeimei')
  expect((await han.claim(31)).model).toBe(true)
  expect(await han.claim(99)).toMatchObject({ resultCode: 'COUPON_ERROR' })
})

it('keeps a user\'s coupon in a merge with a guest who has used the same coupon', () => {
  const guest = register({}, service.db)
  for (const { uid } of [guest, LI]) giveCoupon(31, { uid }, service.db)
  // A coupon counts as used when a paid order names it, so this row alone makes the guest's coupon
  // unusable.
  service.db.insert(orders).values({ orderId: 'M1', uid: guest.uid, lines: [], amount: 0, couponId: 31, channel: 'WXH5', status: 'PAYED' }).run()
  const isUsable = ({ uid }: Somebody) => couponsOf({ uid }, service.db).find(({ couponId }) => couponId === 31)!.usable
  expect([isUsable(guest), isUsable(LI)]).toEqual([false, true])

  // The guest's paid order must not make the user's own unspent coupon look used after the merge.
  mergeInto(personCalled(LI.userName, service.db)!, guest, service.db)
  expect(isUsable(LI)).toBe(true)
})

it('lists the coupons that fit a purchase, or all of them', async () => {
  const { token } = (await ask(service.url, User.LOGIN, { username: 'zhaomin', password: PASSWORD })).model!
  const idsFor = async (query: object, login?: string) =>
    (await ask(service.url, Coupon.GET_USER_COUPONS, { pageNum: '1', pageSize: '10', ...query }, login)).model!.datas.map(({ couponId }) => couponId)

  // Coupon 13 is missing at 1500 fen and present at 4900, so its minimum lies above the first
  // amount and not above the second.
  expect(await idsFor({ isUsable: 'Y', productType: 1, productAmount: 1500 }, token)).toEqual([11, 12])
  expect(await idsFor({ isUsable: 'Y', productType: 1, productAmount: 4900 }, token)).toEqual([11, 12, 13])
  expect(await idsFor({ isUsable: 'Y', productType: 6, productAmount: 9800 }, token)).toEqual([])
  // Without `isUsable` and a product type, everything the user owns is listed, with usable coupons
  // first. Coupons are read in the order of their ids, so 14 comes after 23 only because it can no
  // longer be used.
  expect(await idsFor({ sortType: 0 }, token)).toEqual([11, 12, 13, 21, 22, 23, 14])
  expect(await idsFor({ sortType: 0 })).toEqual([])
})

it('remembers users who have contacted customer service, and gives its coupon to those who ask for it', async () => {
  const { token, userId } = (await ask(service.url, User.LOGIN, { username: 'lixiaolei', password: PASSWORD })).model!
  // The expected id comes from the offers of scene 2, the same number that the last visit sends as
  // `stype`.
  const [{ id }] = (await ask(service.url, User.GET_COUPONS_BY_SCENE, { sceneId: 2 })).model!
  // The user is known by the `uid` in the address here, since the request carries no token.
  const visit = (stype: number) => fetch(`${service.url}/service/wechat/pages/wechat/wechat?uid=${userId}&stype=${stype}`, { method: 'POST' })
  const query = { isUsable: 'Y', productType: 3, productAmount: 19900, pageNum: '1', pageSize: '10' }
  const usable = async () => (await ask(service.url, Coupon.GET_USER_COUPONS, query, token)).model!.datas.map(({ couponId }) => couponId)

  const isKnown = async () => (await ask(service.url, Course.GET_IS_ADD_KEFU_WEIXIN, {}, token)).model

  expect(await isKnown()).toBe('N')
  await visit(1)
  // The first kind of visit makes the user known to customer service but brings no coupon that
  // fits this purchase.
  expect([await isKnown(), await usable()]).toEqual(['Y', []])
  await visit(2)
  expect(await usable()).toEqual([id])
})
