import { expect, it, vi } from 'vitest'
import type { UserCoupon } from '@/api/coupon'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { useCoupons } from './useCoupons'

const coupon = (couponId: number, couponAmount: number): UserCoupon =>
  ({ couponId, couponAmount, couponName: '', couponType: { value: 'amount', descp: '' }, minAmount: 0, expireTime: 0 })

const question = { productAmount: 1500, productType: 1 } as const
const [three, five] = [coupon(3, 300), coupon(5, 500)]

const serviceHas = (...datas: UserCoupon[]) =>
  vi.spyOn($req, 'getData').mockResolvedValue({ datas, totalCount: datas.length })

it('takes the coupon of the address as soon as it comes, and the best one from then on', async () => {
  const { coupon, load } = useCoupons(3)
  serviceHas(five)
  await load(question)
  expect(coupon.value).toBeUndefined()

  serviceHas(three, five)
  await load(question)
  expect(coupon.value).toBe(three)
  await load(question)
  expect(coupon.value).toBe(five)
})

it('drops the coupons of a purchase that the user has turned away from', async () => {
  const { coupons, coupon, load } = useCoupons()
  let answerFirst!: (reply: unknown) => void
  vi.spyOn($req, 'getData').mockReturnValueOnce(new Promise(resolve => answerFirst = resolve) as never)
  const first = load(question)
  serviceHas(three)
  await load({ ...question, productAmount: 600 })
  answerFirst({ datas: [five] })
  await first
  expect([coupons.value, coupon.value]).toEqual([[three], three])

  await load() // several products void them
  expect([coupons.value, coupon.value]).toEqual([[], undefined])
})

it('asks for none on iOS', async () => {
  const ask = serviceHas(five)
  vi.spyOn($cache, 'getSystemInfo').mockReturnValue({ isIos: true } as never)
  await useCoupons().load(question)
  expect(ask).not.toHaveBeenCalled()
})
