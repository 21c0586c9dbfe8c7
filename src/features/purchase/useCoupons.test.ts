/*
 * Runs `useCoupons` inside a bare component with its own `PageLife` and checks which coupon a
 * purchase ends up with. A test sets the service's reply with `serviceHas`, then changes the
 * question, the login or the page's visibility through the helpers of `openPage`, which let
 * pending promises finish before the refs are read. The reply must be set before the step that
 * triggers a request. The login lives in the shared `$cache`, so it is set again before each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, shallowRef } from 'vue'
import type { UserCoupon } from '@/api/coupon'
import { PAGE, PageLife } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import type { CouponHabits, CouponQuestion } from './useCoupons'
import { useCoupons } from './useCoupons'

const coupon = (couponId: number, couponAmount: number): UserCoupon =>
  ({ couponId, couponAmount, couponName: '', couponType: { value: 'amount', descp: '' }, minAmount: 0, expireTime: 0 })

const [three, five] = [coupon(3, 300), coupon(5, 500)]

/**
 * Replaces the reply for later requests, so tests call it again midway to change what the user
 * owns. An empty list is a valid answer, unlike `null`, which `useCoupons` treats as a failure.
 */
const serviceHas = (...datas: UserCoupon[]) =>
  vi.spyOn($req, 'getData').mockResolvedValue({ datas, totalCount: datas.length })

function openPage(wantedId?: number, habits?: CouponHabits, first?: CouponQuestion) {
  const life = new PageLife('/order')
  const question = shallowRef(first)
  let field!: ReturnType<typeof useCoupons>
  mount(defineComponent(() => {
    field = useCoupons(() => question.value, wantedId, habits)
    return () => null
  }), { global: { provide: { [PAGE as symbol]: life } } })
  life.load()

  return {
    ...field,
    // The same price gives the same JSON text, so the watcher does not run and a chosen coupon
    // stays. Without a price the question is undefined.
    async choosePrice(productAmount?: number) {
      question.value = productAmount ? { productAmount, productType: 1 } : undefined
      await flushPromises()
    },
    async comeBack() {
      life.hide()
      life.show()
      await flushPromises()
    },
    async logInAgain(userId: number) {
      life.hide()
      // The token must differ from that of the last request, otherwise the page asks again only
      // with `asksAtEveryShow`. The same `userId` then leads to a refresh, another one to a fresh
      // start.
      $cache.setUserInfo({ userId, token: 'second' })
      life.show()
      await flushPromises()
    },
  }
}

beforeEach(() => $cache.setUserInfo({ userId: 1, token: 'first' }))

it('uses the coupon from the address as soon as the user has it, and the best coupon for the next purchase', async () => {
  const { coupon, choosePrice } = openPage(3)
  serviceHas(five)
  await choosePrice(1500)
  // Id 3 is already chosen, so a list with only coupon 5 gives no coupon instead of the best one.
  // At 2900 coupon 3 arrives and uses up the wanted id, so 4900 falls back to the best coupon.
  expect(coupon.value).toBeUndefined()

  serviceHas(three, five)
  await choosePrice(2900)
  expect(coupon.value).toBe(three)
  await choosePrice(4900)
  expect(coupon.value).toBe(five)
})

it('with `keepsWanted`, uses the coupon from the address for the next purchase too, but not for another user', async () => {
  const { coupon, choosePrice, logInAgain } = openPage(3, { keepsWanted: true })
  serviceHas(three, five)
  await choosePrice(1500)
  await choosePrice(4900)
  expect(coupon.value).toBe(three)

  await logInAgain(2)
  expect(coupon.value).toBe(five)
})

it('ignores the coupons for a product if the user has chosen another one in the meantime', async () => {
  const { coupons, coupon, choosePrice } = openPage()
  let answerFirst!: (reply: unknown) => void
  // Only the request for 1500 gets the held promise. The one for 600 is answered at once with
  // `three`, which the late answer must not replace.
  serviceHas(three).mockReturnValueOnce(new Promise(resolve => answerFirst = resolve) as never)
  await choosePrice(1500)
  await choosePrice(600)
  answerFirst({ datas: [five] })
  await flushPromises()
  expect([coupons.value, coupon.value]).toEqual([[three], three])

  await choosePrice() // coupons are not valid for several products
  expect([coupons.value, coupon.value]).toEqual([[], undefined])
})

it.each([
  ['a coupon that saves less', three],
  ['no coupon', undefined],
])('keeps the choice of %s after a logout, a lost connection and a new login', async (_, chosen) => {
  const { coupon, choosePrice, refresh, logInAgain } = openPage()
  serviceHas(three, five)
  await choosePrice(1500)
  // `undefined` is stored as the id 0, which stands for no coupon. An unset id would select the
  // best coupon instead.
  coupon.value = chosen
  await choosePrice(1500)
  await refresh()
  expect(coupon.value).toBe(chosen)

  // Without a login, `ask` returns early while coupons are known, so the empty list is not
  // applied. After the new login the `null` reply also leaves the list as it is.
  $cache.loginOut()
  serviceHas()
  await refresh()
  vi.spyOn($req, 'getData').mockResolvedValue(null)
  await logInAgain(1)
  expect(coupon.value).toBe(chosen)
})

it('uses the best coupon of another user, but does not replace a chosen coupon that no longer exists', async () => {
  const { coupon, choosePrice, refresh, logInAgain } = openPage()
  serviceHas(three, five)
  await choosePrice(1500)
  coupon.value = three
  serviceHas(five)
  await refresh()
  expect(coupon.value).toBeUndefined()

  await logInAgain(2)
  expect(coupon.value).toBe(five)
})

it.each([
  ['the page shows again', 'comeBack'],
  ['the user begins to pay', 'settle'],
] as const)('requests coupons only once when the page opens, and after a failure once more when %s', async (_, again) => {
  const ask = serviceHas(five).mockClear().mockResolvedValueOnce(null)
  const page = openPage(undefined, {}, { productAmount: 1500, productType: 4 })
  await flushPromises()
  expect(ask).toHaveBeenCalledOnce()

  // The failure has cleared the stored token, so the first repetition sends request 2. Its success
  // stores the token again, and the second repetition sends nothing.
  await page[again]()
  await page[again]()
  expect([ask.mock.calls.length, page.coupon.value]).toEqual([2, five])
})

it('requests no coupons on iOS', async () => {
  const ask = serviceHas(five).mockClear()
  vi.spyOn($cache, 'getSystemInfo').mockReturnValue({ isIos: true } as never)
  await openPage().choosePrice(1500)
  expect(ask).not.toHaveBeenCalled()
})

it('with `visitorsHave` "unknown", does not say that users without a login have no coupon', async () => {
  $cache.loginOut()
  serviceHas()
  const { hasNoCoupon, choosePrice, logInAgain } = openPage(undefined, { visitorsHave: 'unknown' })
  await choosePrice(1500)
  expect(hasNoCoupon.value).toBe(false)
  await logInAgain(1)
  expect(hasNoCoupon.value).toBe(true)
})

it('tells apart the purchases without a coupon, but not the replies for the same purchase', async () => {
  serviceHas()
  const { couponlessPurchase, choosePrice, refresh } = openPage()
  await choosePrice(6800)
  const first = couponlessPurchase.value
  await refresh()
  expect(couponlessPurchase.value).toBe(first)
  await choosePrice(32_900)
  expect(couponlessPurchase.value).not.toBe(first)
})

it('with `asksAtEveryShow`, finds new coupons when the user returns, but keeps the price after a payment', async () => {
  const { coupon, choosePrice, comeBack } = openPage(undefined, { asksAtEveryShow: true })
  serviceHas(three)
  await choosePrice(1500)
  serviceHas(three, five)
  await comeBack()
  expect(coupon.value).toBe(five)

  serviceHas(three)
  // Stands for a return from a payment: the show requests nothing, so the coupon stays 5 although
  // the service now has only 3. The flag is global and is reset before the check, so that a
  // failing check does not leave it set.
  globalData.goPay = true
  await comeBack()
  globalData.goPay = false
  expect(coupon.value).toBe(five)
})
