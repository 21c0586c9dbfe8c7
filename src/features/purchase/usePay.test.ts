/*
 * Runs `usePay` on a real page stack, with fake time and a table of service replies instead of a
 * network. A test changes `replies`, calls `pay`, and often ends the payment, which shows the page
 * again and starts the check of the order. It then reads the result from `outcome`, the notice,
 * `openPayment`, the callbacks and the requests recorded in `asked`. Stack, notice, payment and
 * `globalData` are shared by all tests, so the hooks around each test reset what could carry over.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { Ask, Exam } from '@/api'
import type { OrderCommon } from '@/api/orders'
import type { PayChannel } from '@/api/payChannels'
import { manifest } from '@/manifest'
import { notice } from '@/shell/notice'
import { PAGE } from '@/shell/page'
import { endPayment, openPayment } from '@/shell/payment'
import { back, push, relaunch, setAway, setManifest, topPage } from '@/shell/stack'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import { ORDER_KINDS } from './orderKinds'
import type { PayInfo } from './usePay'
import { usePay } from './usePay'

vi.mock('@/shell/wechat', () => ({ weChatLoginCode: async () => 'code-1' }))

const PAY_PAGE = 'https://pay.example/order?orderId=A1'
/**
 * The price is appended to this address, so a test compares with the prefix plus, for example,
 * 1200.
 */
const COINS_PAGE = '/sub/my_info/main/studyCoin/studyCoin?isBackPay=1&price='

/**
 * `more` adds fields beside `model`, such as `extraInfoMap`, which the service sends at the top
 * level of a reply.
 */
const success = (model?: object, more = {}) => ({ resultCode: 'SUCCESS', resultMsg: '', model, ...more })
const noConnection = { resultCode: 'fails', resultMsg: '当前网络不可用，请检查网络设置' }
const paid = success({ status: 'PAYED' })
const unpaid = success({ status: 'PAYING' })

const onComplete = vi.fn()
const onClose = vi.fn()
const onOutdated = vi.fn()
const onPaymentPage = vi.fn()

/** The replies of the service by path, and the requests that it has received. */
let replies: Record<string, object>
/**
 * Called before the reply is looked up, so requests that never get an answer are counted too.
 */
const asked = vi.fn<(path: string, fields: unknown) => void>()
const timesAsked = (path: string) => asked.mock.calls.filter(([one]) => one === path).length

/**
 * `more` replaces whole top-level fields: passing another order kind changes its addresses but
 * keeps this `orderData` and its pay method.
 */
const card = (payMethod: PayChannel = 'WXH5', more: Partial<PayInfo> = {}): PayInfo =>
  ({ ...ORDER_KINDS.card, orderData: { productId: 135, couponId: '', payMethod }, payPrice: 1500, ...more })

/** Opens an order page above the bank home, and returns the payment of this page. */
function openOrderPage(query = '') {
  // The component gets the `life` of the page on the stack, so `back`, `setAway` and `endPayment`
  // reach the composable as they would in the app. `load` also starts the check of an order left
  // by an earlier page.
  push(`/sub/main/main/orderPay/orderPay${query}`)
  const { life } = topPage.value!
  let payment!: ReturnType<typeof usePay>
  mount(defineComponent(() => {
    payment = usePay({ onComplete, onClose, onOutdated, onPaymentPage })
    return () => null
  }), { global: { provide: { [PAGE as symbol]: life } } })
  life.load()
  return payment
}

enableAutoUnmount(afterEach)

/** Each test has its own user, because an unpaid purchase is kept after its page is closed. */
let userId = 0

// The default is an order that succeeds and is paid at the first check; tests override single
// entries or the whole table. The global flags are reset here because `goPay` alone would make a
// page check its order when it shows.
beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  localStorage.clear()
  setManifest(manifest)
  relaunch(manifest.entry)
  Object.assign(globalData, { goPay: false, isAutoPay: false })
  $cache.setUserInfo({ token: 'mine', userId: ++userId })
  replies = { [Ask.SUBMIT]: success({ orderId: 'A1', payRedirectPage: PAY_PAGE }), [Ask.STATUS]: paid }
  vi.spyOn($req, 'post').mockImplementation(async (path, fields) => {
    asked(path, fields)
    // A path without an entry answers like a lost connection, so a test that replaces the whole
    // table has to list each request that should succeed.
    return (replies[path] ?? noConnection) as never
  })
})

afterEach(() => {
  endPayment()
  vi.useRealTimers()
})

it.each([
  ['opens the payment page', 'WXH5', success({ orderId: 'A1', payRedirectPage: PAY_PAGE }), { payUrl: PAY_PAGE }],
  ['prefers the payment page in the payment data', 'ALIPAYH5', success({ payRedirectPage: 'https://other.example', payData: { payRedirectPage: PAY_PAGE } }), { payUrl: PAY_PAGE }],
  ['opens only web pages', 'WXH5', success({ payRedirectPage: 'javascript:alert(1)' }), { toast: '支付失败' }],
  ['shows an error if there is no payment page', 'WXH5', success({ orderId: 'A1' }), { toast: '支付失败' }],
  ['says at once that the order is paid if there is nothing left to pay', 'WXH5', success({ orderId: 'A1' }, { extraInfoMap: { buySuccess: 'Y' } }), { box: 'paid' }],
  ['shows the message of a refusal', 'WXH5', { resultCode: 'COUPON_ERROR', resultMsg: '优惠券不可用' }, { toast: '优惠券不可用' }],
  ['shows the message about a lost connection', 'XUEBI', noConnection, { toast: noConnection.resultMsg }],
  ['checks a payment with coins at once', 'XUEBI', success({ orderId: 'A1' }), { box: 'load' }],
  ['checks a payment with coins if the reply has the older form', 'XUEBI', { CodeID: 0, data: 'A1' }, { box: 'load' }],
  ['accepts a payment with coins without an order', 'XUEBI', success(), { box: 'paid' }],
  ['says that the user has too few coins', 'XUEBI', { resultCode: 'XUEBI_ERROR' }, { toast: '余额不足，请充值' }],
  ['says that the user has too few coins if the reply has the older form', 'XUEBI', { CodeID: '888', msg: '学币不足' }, { toast: '学币不足' }],
] as const)('after the reply to an order, %s', async (_, channel, reply, { payUrl, box, toast }: { payUrl?: string, box?: string, toast?: string }) => {
  replies[Ask.SUBMIT] = reply
  const payment = openOrderPage()
  expect(await payment.pay(card(channel))).toBe(!toast)
  // The payment address gets a time stamp at its end, which is cut off before the comparison. Rows
  // without `payUrl` expect that no payment is open.
  expect(openPayment.value?.payUrl.replace(/&ts=\d+$/, '')).toBe(payUrl)
  // With coins the expected result is still `load`, although the status reply is `paid`: `pay` has
  // started the check but does not wait for its result.
  expect(payment.outcome.value?.kind).toBe(box)
  expect(notice).toMatchObject(toast ? { kind: 'toast', text: toast } : { kind: 'none' })
})

it('places only one order when the user taps several times, and keeps the page open until the reply', async () => {
  const payment = openOrderPage()
  // Nothing is awaited between the taps, so all three happen before the first reply. The `true` of
  // `pressBack` means that the page has held back the key.
  const taps = [payment.pay(card()), payment.pay(card()), payment.pay(card())]
  expect(notice).toMatchObject({ kind: 'loading', text: '请稍等', mask: true })
  expect(topPage.value!.life.pressBack('key')).toBe(true)
  expect(await Promise.all(taps)).toEqual([true, false, false])
  expect(timesAsked(Ask.SUBMIT)).toBe(1)
})

it('checks the payment when the user returns, and completes the purchase only while the app is visible', async () => {
  const payment = openOrderPage()
  await payment.pay(card())
  expect(timesAsked(Ask.STATUS)).toBe(0)

  endPayment()
  await flushPromises()
  expect(asked).toHaveBeenLastCalledWith(Ask.STATUS, { orderId: 'A1' })
  expect(payment.outcome.value?.kind).toBe('paid')

  // The result appears for 1500 ms. That time runs out while the app is hidden, so nothing
  // completes then; `onShow` does it as soon as the app is visible again.
  setAway('hidden', true)
  vi.advanceTimersByTime(5000)
  expect(onComplete).not.toHaveBeenCalled()
  setAway('hidden', false)
  expect(onComplete.mock.calls).toEqual([['A1']])
  expect(payment.outcome.value?.kind).toBeUndefined()
})

it('stops after five checks of an unpaid order, and a new try does not let the buyer pay twice', async () => {
  replies[Ask.STATUS] = unpaid
  const payment = openOrderPage()
  await payment.pay(card())
  endPayment()
  // The checks run at 0, 1000, 2000, 3000 and 4000 ms. At 3900 the fourth has been answered and
  // the result is still open; the fifth turns it into `fail`.
  await vi.advanceTimersByTimeAsync(3900)
  expect(payment.outcome.value?.kind).toBe('load')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(timesAsked(Ask.STATUS)).toBe(5)
  expect(payment.outcome.value?.kind).toBe('fail')
  payment.dismiss()
  expect(onClose).toHaveBeenCalledOnce()

  await payment.pay(card())
  expect(timesAsked(Ask.SUBMIT)).toBe(2)
  endPayment()
  await vi.advanceTimersByTimeAsync(5000)
  payment.dismiss()

  // Now the state of the second order cannot be read, so `pay` returns false and places no third
  // order. When the status turns out to be paid, `pay` returns true but reports the earlier order,
  // and the count of orders stays at 2.
  replies[Ask.STATUS] = noConnection
  expect(await payment.pay(card())).toBe(false)
  replies[Ask.STATUS] = paid // the payment was only delayed
  expect(await payment.pay(card())).toBe(true)
  expect(payment.outcome.value?.kind).toBe('earlier')
  expect(timesAsked(Ask.SUBMIT)).toBe(2)
})

it('sends the same key with every try until an order is paid', async () => {
  const payment = openOrderPage()
  const paidBefore = success({ orderId: 'A1', orderName: '月卡' }, { extraInfoMap: { buySuccess: 'Y', paidBefore: 'Y' } })
  // The first two replies leave the purchase unpaid, so its key must survive them and the minute
  // between tries. The third says that the order was already paid, which ends the purchase; the
  // fourth try therefore starts with a new key.
  for (const reply of [noConnection, { resultCode: 'PRICE_ERROR' }, paidBefore]) {
    replies[Ask.SUBMIT] = reply
    await payment.pay(card('XUEBI'))
    vi.advanceTimersByTime(60_000)
  }
  expect(payment.outcome.value).toEqual({ kind: 'earlier', goods: '月卡', isOwn: true })
  payment.dismiss()
  await payment.pay(card('XUEBI'))

  const keys = asked.mock.calls.flatMap(([path, fields]) => path === Ask.SUBMIT ? [(fields as OrderCommon).orderKey!] : [])
  expect(keys.map(key => key === keys[0])).toEqual([true, true, true, false])
  // An `earlier` result is only cleared by `dismiss`. Completing is reserved for `paid`, because
  // the page stays open for another purchase.
  expect(onComplete).not.toHaveBeenCalled()
})

it.each([
  ['tells the buyer that the order is paid', paid, 0, '', { kind: 'earlier', isOwn: true }],
  ['tells the buyer also if it sells something else', paid, 0, '?orderType=Course', { kind: 'earlier', isOwn: false }],
  ['says nothing if the order is unpaid', unpaid, 0, '', undefined],
  ['says nothing to another user', paid, 1000, '', undefined],
])('after a payment that was not checked, the next purchase page %s', async (_, status, other, query, outcome) => {
  await openOrderPage().pay(card())
  // The order page is closed before the payment ends, so no page is left to check the order. Only
  // the `onLoad` of the next order page can find it.
  relaunch(manifest.entry)
  endPayment()
  $cache.setUserInfo({ token: 'mine', userId: userId + other })

  replies[Ask.STATUS] = status
  const payment = openOrderPage(query)
  await vi.advanceTimersByTimeAsync(60_000)
  // `toEqual` ignores fields that are undefined, so the missing `goods` needs no mention. `isOwn`
  // is false with `?orderType=Course` because the purchase remembers the address of its page,
  // including the query.
  expect(payment.outcome.value).toEqual(outcome)
  expect(onComplete).not.toHaveBeenCalled()
})

it('lets the buyer leave an order that gets no reply, and does not open its payment page later', async () => {
  let reply!: (reply: object) => void
  const created = replies[Ask.SUBMIT]
  // The mock returns this promise, so the request stays open until `reply` is called. The usual
  // reply was saved first, so that the late answer is a success that would normally open the
  // payment page.
  replies[Ask.SUBMIT] = new Promise(resolve => reply = resolve)
  const paying = openOrderPage().pay(card())
  await vi.advanceTimersByTimeAsync(5000)
  // Right after the tap the page holds the back key, but after 5 seconds without a reply it lets
  // it through.
  expect(topPage.value!.life.pressBack('key')).toBe(false)
  back()
  expect(notice.kind).toBe('none')

  reply(created)
  expect(await paying).toBe(false)
  expect(openPayment.value).toBeUndefined()
})

it('places no order while the check of the last order gets no reply, and shows an error after 20 seconds', async () => {
  replies[Ask.STATUS] = new Promise(() => {})
  const payment = openOrderPage()
  await payment.pay(card())
  endPayment()
  // Closing the dialog during a check turns `load` into `unknown`; closing it once more clears the
  // result. The unanswered check no longer matters to the dialog, but the order's state is still
  // not known.
  payment.dismiss()
  expect(payment.outcome.value?.kind).toBe('unknown')
  payment.dismiss()

  void payment.pay(card())
  await vi.advanceTimersByTimeAsync(20_000)
  expect(notice).toMatchObject({ kind: 'toast', text: '系统繁忙，请稍后再试' })
  expect(timesAsked(Ask.SUBMIT)).toBe(1)
})

it('does not call a payment failed if its result is unknown, and checks again when the page shows again', async () => {
  replies[Ask.STATUS] = noConnection
  const payment = openOrderPage()
  await payment.pay(card())
  endPayment()
  await vi.advanceTimersByTimeAsync(5000)
  expect(payment.outcome.value?.kind).toBe('unknown')
  payment.dismiss()
  expect(onClose).not.toHaveBeenCalled()

  // Giving up has set `goPay`, and closing the dialog leaves it set, so this show starts a second
  // round of five checks.
  setAway('hidden', true)
  setAway('hidden', false)
  await vi.advanceTimersByTimeAsync(5000)
  expect(payment.outcome.value?.kind).toBe('unknown')

  replies[Ask.STATUS] = paid
  void payment.check()
  setAway('hidden', true)
  setAway('hidden', false)
  await vi.advanceTimersByTimeAsync(5000)
  // Two rounds of five, plus one check that finds the order paid. The last show adds none, because
  // `check` clears `goPay` when it starts.
  expect(timesAsked(Ask.STATUS)).toBe(11) // only one check runs at a time
  expect(onComplete).toHaveBeenCalledOnce()
})

it.each([
  ['has recharged', false, true, 2],
  ['has not', false, false, 1],
  ['has recharged only before the order', true, false, 1],
])('sends users with too few coins to the recharge page, and pays afterwards if the user %s', async (_, earlier, isAutoPay, orders) => {
  replies[Ask.SUBMIT] = { resultCode: 'XUEBI_ERROR' }
  // A recharge counts only if the flag is set after the order was refused. The third row sets it
  // beforehand, and it must not trigger a second order.
  Object.assign(globalData, { isAutoPay: earlier })
  const payment = openOrderPage()
  await payment.pay(card('XUEBI', { groupPayPrice: 1200 }))
  expect(notice.mask).toBe(true) // users who choose other goods now would still pay for these
  vi.advanceTimersByTime(1500)
  // The group price of 1200 takes precedence over the `payPrice` of 1500.
  expect(topPage.value?.address).toBe(`${COINS_PAGE}1200`)

  if (isAutoPay) Object.assign(globalData, { isAutoPay })
  topPage.value!.life.leave()
  await flushPromises()
  expect(timesAsked(Ask.SUBMIT)).toBe(orders)
  expect(globalData.isAutoPay).toBe(false)
})

it.each([
  [ORDER_KINDS.card, { orderId: 'N1' }],
  [ORDER_KINDS.bank, { orderNo: 'N1' }],
])('sends the id of an order in the field that its check expects: %j', async (kind, fields) => {
  // The reply has both ids, and the check must send `N1`, the `orderNo`, in either field. Payment
  // with coins is used because its check follows the order at once and is thus the last request.
  replies = { [kind.orderUrl]: success({ orderId: 'A1', orderNo: 'N1' }) }
  await openOrderPage().pay(card('XUEBI', kind))
  expect(asked).toHaveBeenLastCalledWith(kind.checkUrl, fields)
})

it('treats the pay type 5 as a payment with coins', async () => {
  const payment = openOrderPage()
  // The order carries no `payMethod`, and the default reply even contains a payment page. It must
  // stay closed, and the status is requested at once.
  await payment.pay({ ...ORDER_KINDS.card, orderData: { couponId: '', param: { paytype: 5 } } })
  expect([timesAsked(Ask.STATUS), openPayment.value]).toEqual([1, undefined])
})

it.each([
  [false, 'WX_VIRTUAL'],
  [true, 'WX_VIRTUAL_IOS'],
])('sends a login code with a virtual payment; in a mini-program on iOS: %s', async (isIosXcx, payMethod) => {
  // Only the first reading of the system info gets this value, so the page has to be opened after
  // it is set.
  vi.spyOn($cache, 'getSystemInfo').mockReturnValueOnce({ isIosXcx } as never)
  await openOrderPage().pay(card('WX_VIRTUAL'))
  expect(asked).toHaveBeenLastCalledWith(Ask.SUBMIT, expect.objectContaining({ wxCode: 'code-1', isSlave: 0, payMethod }))
})

it('registers products that are bought together, and places no order if that fails', async () => {
  const combination = { type: 3, sourceClassId: '', addAreaIds: [1011] } as const
  // `as const` makes the list of areas read-only, so it is written again as an ordinary array
  // while `type` keeps its literal type 3.
  const together = { ...ORDER_KINDS.bank, combination: { ...combination, addAreaIds: [1011] } }
  const payment = openOrderPage()
  replies = { [Exam.USER_ADD_AREA]: { resultCode: 'ERROR' } }
  expect(await payment.pay(card('WXH5', together))).toBe(false)
  expect(notice.text).toBe('下单失败，请重试')

  replies = { [Exam.USER_ADD_AREA]: success(77 as never), [Exam.VIP_PAY]: success({ orderId: 'A1', payRedirectPage: PAY_PAGE }) }
  await payment.pay(card('WXH5', together))
  // The registration answers with the id 77, and the order then asks for this product instead of
  // the area 1011.
  expect(asked).toHaveBeenLastCalledWith(Exam.VIP_PAY, expect.objectContaining({ orderType: 10, productIdList: [77] }))
})

it('stores the account that comes with an order if the buyer has no login', async () => {
  const keep = vi.spyOn(loginHelper, 'keepTempInfo').mockResolvedValue(true)
  const miniProgramParams = { username: 'THZ1', password: 'secret' }
  replies = {
    [Ask.SUBMIT]: success({ orderId: 'A1', payData: { payRedirectPage: PAY_PAGE, miniProgramParams } }),
    [Ask.STATUS]: unpaid,
  }
  const payment = openOrderPage()
  await payment.pay(card())
  expect(keep).not.toHaveBeenCalled()

  // The same reply, account included, is used for both orders. Only the missing login decides
  // whether the account is stored, together with the order's id under the name `orderid`.
  $cache.loginOut()
  await payment.pay(card())
  expect(keep).toHaveBeenCalledWith({ ...miniProgramParams, orderid: 'A1' })
})

it('pays inside WeChat only if WeChat returns the open id', async () => {
  // `null` stands for a missing open id: the payment must end with an error before an order goes
  // out without it.
  const openId = vi.spyOn(loginHelper, 'getOpenId').mockResolvedValue(null)
  const payment = openOrderPage()
  expect(await payment.pay(card('WXXCX'))).toBe(false)
  expect(notice.text).toBe('支付失败')
  openId.mockResolvedValue('o-1')
  await payment.pay(card('WXXCX'))
  expect(asked).toHaveBeenLastCalledWith(Ask.SUBMIT, expect.objectContaining({ openId: 'o-1' }))
})

it('passes the payment page to the order page if this page has a payment window', async () => {
  const payment = openOrderPage()
  await payment.pay(card('ALIPAYH5', { isOpenPay: true }))
  // The address is only partly compared, as in the check of `openPayment`, where a time stamp is
  // cut off. The shared payment stays unset, so the payment is not opened in two places.
  expect(onPaymentPage).toHaveBeenCalledWith({ payUrl: expect.stringContaining(PAY_PAGE), payApp: '支付宝' })
  expect(openPayment.value).toBeUndefined()
})
