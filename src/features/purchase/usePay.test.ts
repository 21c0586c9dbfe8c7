import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { Ask, Course, Exam, Lunwen } from '@/api'
import type { OrderCommon, PayChannel } from '@/api/orders'
import { manifest } from '@/manifest'
import { notice } from '@/shell/notice'
import { PAGE } from '@/shell/page'
import { endPayment, openPayment } from '@/shell/payment'
import { push, relaunch, setAway, setManifest, topPage } from '@/shell/stack'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import type { PayInfo } from './usePay'
import { usePay } from './usePay'

const PAY_PAGE = 'https://pay.example/order?orderId=A1'
const COINS_PAGE = '/sub/my_info/main/studyCoin/studyCoin?isBackPay=1&price='

const success = (model?: object, more = {}) => ({ resultCode: 'SUCCESS', resultMsg: '', model, ...more })
const noConnection = { resultCode: 'fails', resultMsg: '当前网络不可用，请检查网络设置' }
const paid = success({ status: 'PAYED' })
const unpaid = success({ status: 'PAYING' })

const onComplete = vi.fn()
const onClose = vi.fn()
const onRefuse = vi.fn()
const onPaymentPage = vi.fn()

/** What the service answers, by path, and what it was asked. */
let replies: Record<string, object>
const asked = vi.fn<(path: string, fields: unknown) => void>()
const timesAsked = (path: string) => asked.mock.calls.filter(([one]) => one === path).length

const card = (payMethod: PayChannel = 'WXH5', more: Partial<PayInfo> = {}): PayInfo =>
  ({ orderUrl: Ask.SUBMIT, orderData: { productId: 135, couponId: '', payMethod }, payPrice: 1500, ...more })

/** The payment of an order page that stands on the bank's home. */
function openOrderPage() {
  push('/sub/main/main/orderPay/orderPay')
  const { life } = topPage.value!
  let payment!: ReturnType<typeof usePay>
  mount(defineComponent(() => {
    payment = usePay({ onComplete, onClose, onRefuse, onPaymentPage })
    return () => null
  }), { global: { provide: { [PAGE as symbol]: life } } })
  life.load()
  return payment
}

enableAutoUnmount(afterEach)

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  localStorage.clear()
  setManifest(manifest)
  relaunch(manifest.entry)
  Object.assign(globalData, { goPay: false, isAutoPay: false })
  $cache.setUserInfo({ token: 'mine' })
  replies = { [Ask.SUBMIT]: success({ orderId: 'A1', payRedirectPage: PAY_PAGE }), [Ask.STATUS]: paid }
  vi.spyOn($req, 'post').mockImplementation(async (path, fields) => {
    asked(path, fields)
    return (replies[path] ?? noConnection) as never
  })
})

afterEach(() => {
  endPayment()
  vi.useRealTimers()
})

it.each([
  ['a payment page is opened', 'WXH5', success({ orderId: 'A1', payRedirectPage: PAY_PAGE }), { payUrl: PAY_PAGE }],
  ['that of the payment data first', 'ALIPAYH5', success({ payRedirectPage: 'https://other.example', payData: { payRedirectPage: PAY_PAGE } }), { payUrl: PAY_PAGE }],
  ['nothing but a web page is opened', 'WXH5', success({ payRedirectPage: 'javascript:alert(1)' }), { toast: '支付失败' }],
  ['without a page there is nothing to pay', 'WXH5', success({ orderId: 'A1' }), { toast: '支付失败' }],
  ['nothing is left to pay', 'WXH5', success({ orderId: 'A1' }, { extraInfoMap: { buySuccess: 'Y' } }), { box: 'paid' }],
  ['the service refuses', 'WXH5', { resultCode: 'COUPON_ERROR', resultMsg: '优惠券不可用' }, { toast: '优惠券不可用' }],
  ['the connection is lost', 'XUEBI', noConnection, { toast: noConnection.resultMsg }],
  ['coins are checked at once', 'XUEBI', success({ orderId: 'A1' }), { box: 'load' }],
  ['coins are answered in the older form', 'XUEBI', { CodeID: 0, data: 'A1' }, { box: 'load' }],
  ['coins are taken without an order', 'XUEBI', success(), { box: 'paid' }],
  ['coins are too few', 'XUEBI', { resultCode: 'XUEBI_ERROR' }, { toast: '余额不足，请充值' }],
  ['coins are too few in the older form', 'XUEBI', { CodeID: '888', msg: '学币不足' }, { toast: '学币不足' }],
] as const)('after the order: %s', async (_, channel, reply, { payUrl, box, toast }: { payUrl?: string, box?: string, toast?: string }) => {
  replies[Ask.SUBMIT] = reply
  const payment = openOrderPage()
  expect(await payment.pay(card(channel))).toBe(!toast)
  expect(openPayment.value?.payUrl.replace(/&ts=\d+$/, '')).toBe(payUrl)
  expect(payment.box.value).toBe(box)
  expect(notice).toMatchObject(toast ? { kind: 'toast', text: toast } : { kind: 'none' })
})

it('places one order however often the user taps, and keeps the page until the reply', async () => {
  const payment = openOrderPage()
  const taps = [payment.pay(card()), payment.pay(card()), payment.pay(card())]
  expect(notice).toMatchObject({ kind: 'loading', text: '请稍等', mask: true })
  expect(topPage.value!.life.pressBack('key')).toBe(true)
  expect(await Promise.all(taps)).toEqual([true, false, false])
  expect(timesAsked(Ask.SUBMIT)).toBe(1)
})

it('checks the payment when the user comes back, and tells the page once they have read of the success', async () => {
  const payment = openOrderPage()
  await payment.pay(card())
  expect(timesAsked(Ask.STATUS)).toBe(0)

  endPayment()
  await flushPromises()
  expect(asked).toHaveBeenLastCalledWith(Ask.STATUS, { orderId: 'A1' })
  expect(payment.box.value).toBe('paid')

  setAway('hidden', true)
  vi.advanceTimersByTime(5000)
  expect(onComplete).not.toHaveBeenCalled()
  setAway('hidden', false)
  expect(onComplete.mock.calls).toEqual([['A1']])
  expect(payment.box.value).toBeUndefined()
})

it('gives up after five unpaid answers; who tries again then does not pay twice', async () => {
  replies[Ask.STATUS] = unpaid
  const payment = openOrderPage()
  await payment.pay(card())
  endPayment()
  await vi.advanceTimersByTimeAsync(3900)
  expect(payment.box.value).toBe('load')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(timesAsked(Ask.STATUS)).toBe(5)
  expect(payment.box.value).toBe('fail')
  payment.close()
  expect(onClose).toHaveBeenCalledOnce()

  await payment.pay(card())
  expect(timesAsked(Ask.SUBMIT)).toBe(2)
  endPayment()
  await vi.advanceTimersByTimeAsync(5000)
  payment.close()

  replies[Ask.STATUS] = noConnection
  expect(await payment.pay(card())).toBe(false)
  replies[Ask.STATUS] = paid // the payment has come through at last
  expect(await payment.pay(card())).toBe(true)
  expect(payment.box.value).toBe('earlier')
  expect(timesAsked(Ask.SUBMIT)).toBe(2)
})

it('tries an order whose reply got lost under the same key, which an answer ends', async () => {
  const payment = openOrderPage()
  for (const reply of [noConnection, { resultCode: 'PRICE_ERROR' }, noConnection, success({ orderId: 'A1' })]) {
    replies[Ask.SUBMIT] = reply
    vi.advanceTimersByTime(60_000)
    await payment.pay(card('XUEBI'))
  }
  const keys = asked.mock.calls.flatMap(([path, fields]) => path === Ask.SUBMIT ? [(fields as OrderCommon).orderKey!] : [])
  expect(keys).toEqual([keys[0], keys[0], keys[2], keys[2]])
  expect(keys[2]).toBeGreaterThan(keys[0])
  expect(onRefuse).toHaveBeenCalled()
})

it.each([
  ['who has paid', paid, 1, 'earlier'],
  ['who has not', unpaid, 1, undefined],
  ['somebody else', paid, 2, undefined],
])('after a restart of the app in the middle of a payment, tells %s', async (_, status, userId, box) => {
  $cache.setUserInfo({ token: 'mine', userId: 1 })
  await openOrderPage().pay(card())
  relaunch(manifest.entry)
  endPayment()
  globalData.goPay = undefined
  $cache.setUserInfo({ token: 'mine', userId })

  replies[Ask.STATUS] = status
  const payment = openOrderPage()
  await flushPromises()
  expect(payment.box.value).toBe(box)
})

it('calls no payment failed of which it does not know, and asks again on the next show', async () => {
  replies[Ask.STATUS] = noConnection
  const payment = openOrderPage()
  await payment.pay(card())
  endPayment()
  await vi.advanceTimersByTimeAsync(5000)
  expect(payment.box.value).toBe('unknown')
  payment.close()

  setAway('hidden', true)
  setAway('hidden', false)
  await vi.advanceTimersByTimeAsync(5000)
  expect(payment.box.value).toBe('unknown')

  replies[Ask.STATUS] = paid
  void payment.checkAgain()
  setAway('hidden', true)
  setAway('hidden', false)
  await vi.advanceTimersByTimeAsync(5000)
  expect(timesAsked(Ask.STATUS)).toBe(11) // one check at a time
  expect(onComplete).toHaveBeenCalledOnce()
})

it.each([
  ['has recharged', true, 2],
  ['has not', false, 1],
])('sends who has too few coins to recharge, and pays afterwards if the user %s', async (_, isAutoPay, orders) => {
  replies[Ask.SUBMIT] = { resultCode: 'XUEBI_ERROR' }
  const payment = openOrderPage()
  await payment.pay(card('XUEBI', { groupPayPrice: 1200 }))
  vi.advanceTimersByTime(1500)
  expect(topPage.value?.address).toBe(`${COINS_PAGE}1200`)

  Object.assign(globalData, { isAutoPay })
  topPage.value!.life.leave()
  await flushPromises()
  expect(timesAsked(Ask.SUBMIT)).toBe(orders)
  expect(globalData.isAutoPay).toBe(false)
})

it.each([
  [Ask.SUBMIT, Ask.STATUS, { orderId: 'N1' }],
  [Exam.VIP_PAY, Exam.GET_VIP_ORDER, { orderNo: 'N1' }],
  [Exam.CONTINUE_PAY, Exam.GET_VIP_ORDER, { orderNo: 'N1' }],
  [Course.CREATE, Course.INFO, { orderId: 'N1' }],
  [Course.CONTINUE_PAY, Course.INFO, { orderId: 'N1' }],
  [Lunwen.SUB_ORDER, Lunwen.GET_ORDER_STATUS, { orderId: 'N1' }],
])('asks for an order of %s at %s', async (orderUrl, statusUrl, fields) => {
  replies = { [orderUrl]: success({ orderId: 'A1', orderNo: 'N1' }) }
  const payment = openOrderPage()
  await payment.pay(card('XUEBI', { orderUrl }))
  expect(asked).toHaveBeenLastCalledWith(statusUrl, fields)
})

it('registers products that are bought together, and orders nothing when that fails', async () => {
  const combination = { type: 3, sourceClassId: '', addAreaIds: [1011] } as const
  const together = { orderUrl: undefined, combination: { ...combination, addAreaIds: [1011] } }
  const payment = openOrderPage()
  replies = { [Exam.USER_ADD_AREA]: { resultCode: 'ERROR' } }
  expect(await payment.pay(card('WXH5', together))).toBe(false)
  expect(notice.text).toBe('下单失败，请重试')

  replies = { [Exam.USER_ADD_AREA]: success(77 as never), [Exam.VIP_PAY]: success({ orderId: 'A1', payRedirectPage: PAY_PAGE }) }
  await payment.pay(card('WXH5', together))
  expect(asked).toHaveBeenLastCalledWith(Exam.VIP_PAY, expect.objectContaining({ orderType: 10, productIdList: [77] }))
})

it('keeps the account that comes with an order for a buyer who has none', async () => {
  const keep = vi.spyOn(loginHelper, 'keepTempInfo').mockResolvedValue(true)
  const miniProgramParams = { username: 'THZ1', password: 'secret' }
  replies = {
    [Ask.SUBMIT]: success({ orderId: 'A1', payData: { payRedirectPage: PAY_PAGE, miniProgramParams } }),
    [Ask.STATUS]: unpaid,
  }
  const payment = openOrderPage()
  await payment.pay(card())
  expect(keep).not.toHaveBeenCalled()

  $cache.loginOut()
  await payment.pay(card())
  expect(keep).toHaveBeenCalledWith({ ...miniProgramParams, orderid: 'A1' })
})

it('pays inside WeChat with the open id alone', async () => {
  const openId = vi.spyOn(loginHelper, 'getOpenId').mockResolvedValue(null)
  const payment = openOrderPage()
  expect(await payment.pay(card('WXXCX'))).toBe(false)
  expect(notice.text).toBe('支付失败')
  openId.mockResolvedValue('o-1')
  await payment.pay(card('WXXCX'))
  expect(asked).toHaveBeenLastCalledWith(Ask.SUBMIT, expect.objectContaining({ openId: 'o-1' }))
})

it('leaves the payment page to pages that have a window for it', async () => {
  const payment = openOrderPage()
  await payment.pay(card('ALIPAYH5', { isOpenPay: true }))
  expect(onPaymentPage).toHaveBeenCalledWith({ payUrl: expect.stringContaining(PAY_PAGE), payApp: '支付宝' })
  expect(openPayment.value).toBeUndefined()
})
