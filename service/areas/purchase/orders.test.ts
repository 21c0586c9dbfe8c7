// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { Ask, Exam, User, Xuebi } from '@/api'
import type { BankOrder, CardOrder, Combination, CreatedOrder } from '@/api/orders'
import { cards } from '../../content/products'
import { questions } from '../../content/questions'
import { ask } from '../../testClient'
import { useService } from '../../testService'
import { DAY } from '../../time'
import { orders } from './tables'

const PASSWORD = 'Tihaizhou2026'

const [WEEK_CARD, MONTH_CARD, SEASON_CARD, HALF_YEAR_CARD] = [134, 135, 136, 137]
const [TWENTY_PERCENT, THREE_YUAN, TEN_YUAN_FROM_49, EXPIRED, FOR_BANKS] = [11, 12, 13, 14, 31]

const service = useService()
let zhao: string

beforeEach(async () => {
  zhao = await logIn('zhaomin')
})

const logIn = async (username: string, password = PASSWORD) =>
  (await ask(service.url, User.LOGIN, { username, password })).model!.token

const buyCard = (productId: number, order: Partial<CardOrder> = {}, token = zhao) =>
  ask(service.url, Ask.SUBMIT, { centerAskId: '', siteAskId: '', couponId: '', payMethod: 'WXH5', productId, ...order }, token)

const buyBank = (productId: number, order: Partial<BankOrder> = {}, token = zhao) =>
  ask(service.url, Exam.VIP_PAY, { orderType: 1, productIdList: [productId], couponId: '', payType: 'ALIPAYH5', ...order }, token)

async function buyTogether(goods: Partial<Combination>, order: Partial<BankOrder> = {}) {
  const { model } = await ask(service.url, Exam.USER_ADD_AREA, { type: 1, sourceClassId: '', ...goods }, zhao)
  return buyBank(model!, { orderType: 10, ...order })
}

/** The payment page, before or after a tap on one of its buttons. */
async function paymentPage({ payRedirectPage }: CreatedOrder, action?: 'pay' | 'giveUp') {
  const body = action && new URLSearchParams({ action })
  return (await fetch(`${payRedirectPage}&ts=1`, { method: body ? 'POST' : 'GET', body })).text()
}

const statusOf = async ({ orderId }: CreatedOrder) => (await ask(service.url, Ask.STATUS, { orderId })).model!.status
const userInfo = async (token = zhao) => (await ask(service.url, User.GET_USER_INFO, {}, token)).extraInfoMap!

it.each([
  ['a card', () => buyCard(WEEK_CARD), '9.90'],
  ['a card, whatever price the phone sends', () => buyCard(WEEK_CARD, { payPrice: 1, amount: 1 } as object), '9.90'],
  ['a card with a discount', () => buyCard(WEEK_CARD, { couponId: TWENTY_PERCENT }), '7.92'],
  ['a card that reaches the threshold of a coupon', () => buyCard(HALF_YEAR_CARD, { couponId: TEN_YUAN_FROM_49 }), '39.00'],
  ['a card with banks, to which the coupon does not apply', () =>
    buyTogether({ type: 3, soutiId: MONTH_CARD, addAreaIds: [2011, 1011] }, { couponId: TWENTY_PERCENT }), '140.00'],
  ['a bank for 30 days', () => buyBank(1011030), '39.00'],
  ['three subjects for 90 days', () => buyTogether({ tclassIdList: [1011, 1012, 1013], expireDay: 90 }), '150.45'],
])('charges the right price for %s', async (_, buy, price) => {
  expect(await paymentPage((await buy()).model!)).toContain(`<strong>¥${price}</strong>`)
})

it.each([
  ['somebody else\'s coupon', async () => buyCard(MONTH_CARD, { couponId: THREE_YUAN }, await logIn('lixiaolei')), 'COUPON_ERROR'],
  ['an expired coupon', () => buyCard(MONTH_CARD, { couponId: EXPIRED }), 'COUPON_ERROR'],
  ['a coupon for more expensive cards', () => buyCard(MONTH_CARD, { couponId: TEN_YUAN_FROM_49 }), 'COUPON_ERROR'],
  ['a coupon for banks on a card', () => buyCard(HALF_YEAR_CARD, { couponId: FOR_BANKS }), 'COUPON_ERROR'],
  ['a coupon on several banks', () => buyTogether({ tclassIdList: [1011, 1012], expireDay: 365 }, { couponId: FOR_BANKS }), 'COUPON_ERROR'],
  ['a product that does not exist', () => buyCard(1), 'PRODUCT_ERROR'],
  ['an empty combination', () => buyTogether({ tclassIdList: [] }), 'PRODUCT_ERROR'],
  ['an unknown kind of order', () => buyBank(1011, { orderType: 77 } as object), 'TYPE_ERROR'],
])('refuses an order for %s', async (_, buy, resultCode) => {
  await ask(service.url, User.GET_COUPON, { couponId: FOR_BANKS }, zhao)
  const before = service.rows(orders).length
  expect(await buy()).toMatchObject({ resultCode })
  expect(service.rows(orders)).toHaveLength(before)
})

it('charges, gives the searches and uses the coupon only once', async () => {
  const order = (await buyCard(SEASON_CARD, { couponId: THREE_YUAN })).model!
  expect(await userInfo()).toMatchObject({ askCount: '0', isAskMember: 'false' })
  const pages = await Promise.all([paymentPage(order, 'pay'), paymentPage(order, 'pay'), paymentPage(order, 'giveUp')])
  expect(pages.filter(page => page.includes('支付成功'))).toHaveLength(3)

  expect([await statusOf(order), await statusOf(order)]).toEqual(['PAYED', 'PAYED'])
  const orderFor = (token: string) => ask(service.url, Exam.GET_VIP_ORDER, { orderNo: order.orderNo! }, token)
  expect((await orderFor(zhao)).model).toEqual({ status: 'PAYED', orderName: '搜题卡（季卡）' })
  expect(await orderFor(await logIn('lixiaolei'))).toMatchObject({ resultCode: 'ORDER_ERROR' })
  expect(await userInfo()).toMatchObject({ askCount: '300', isAskMember: 'true' })
  expect(await buyCard(MONTH_CARD, { couponId: THREE_YUAN })).toMatchObject({ resultCode: 'COUPON_ERROR' })
})

it('makes the coupon of a given-up order usable again, and takes no more payment for the order', async () => {
  const order = (await buyCard(SEASON_CARD, { couponId: THREE_YUAN })).model!
  expect(await paymentPage(order, 'giveUp')).toContain('没有扣款')
  expect(await paymentPage(order, 'pay')).toContain('没有扣款')
  expect(await statusOf(order)).toBe('GIVEN_UP')
  expect(await userInfo()).toMatchObject({ askCount: '0' })
  expect((await buyCard(SEASON_CARD, { couponId: THREE_YUAN })).model!.orderId).not.toBe(order.orderId)
})

it('keeps only one open order, however often a purchase is requested', async () => {
  const [first, again] = await Promise.all([buyCard(SEASON_CARD), buyCard(SEASON_CARD)])
  expect(again).toEqual(first)
  const cheaper = (await buyCard(SEASON_CARD, { couponId: THREE_YUAN })).model!
  expect(await paymentPage(first.model!, 'pay')).toContain('没有扣款')
  expect(await paymentPage(cheaper, 'pay')).toContain('支付成功')
})

it('charges only once when a purchase is repeated after a lost reply, and only the price that was shown', async () => {
  const wang = await logIn('wangfang')
  const buy = (productId: number, orderKey: number, shownPrice: number) =>
    buyCard(productId, { payMethod: 'XUEBI', orderKey, shownPrice }, wang)
  expect(await buy(WEEK_CARD, 1, 600)).toMatchObject({ resultCode: 'PRICE_ERROR' })
  const { model } = await buy(WEEK_CARD, 1, 990)
  const earlier = { model: { ...model, orderName: '搜题卡（周卡）' }, extraInfoMap: { paidBefore: 'Y' } }
  expect([await buy(WEEK_CARD, 1, 990), await buy(MONTH_CARD, 1, 1500)]).toMatchObject([earlier, earlier])
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 2 * DAY }) // the buyer tries again two days later
  expect(await buy(WEEK_CARD, 1, 990)).toMatchObject(earlier)
  vi.useRealTimers()
  expect((await ask(service.url, Xuebi.USER_BALANCE, {}, wang)).model).toBe(2010)

  await buy(WEEK_CARD, 2, 990) // a new purchase with a new key
  expect((await ask(service.url, Xuebi.USER_BALANCE, {}, wang)).model).toBe(1020)
})

it('pays at once with study coins, if there are enough, or with a coupon that covers the whole price', async () => {
  const wang = await logIn('wangfang')
  const buy = (productId: number) => buyCard(productId, { payMethod: 'XUEBI' }, wang)
  const coins = async () => (await ask(service.url, Xuebi.USER_BALANCE, {}, wang)).model

  expect(await buy(HALF_YEAR_CARD)).toMatchObject({ resultCode: 'XUEBI_ERROR' })
  expect(await coins()).toBe(3000)
  expect(await buy(SEASON_CARD)).toMatchObject({ resultCode: 'SUCCESS', extraInfoMap: { buySuccess: 'Y' } })
  expect(await coins()).toBe(100)
  expect(await userInfo(wang)).toMatchObject({ askCount: '305' })

  vi.spyOn(cards.find(({ id }) => id === WEEK_CARD)!, 'price', 'get').mockReturnValue(300)
  expect(await buyCard(WEEK_CARD, { couponId: THREE_YUAN })).toMatchObject({ resultCode: 'SUCCESS', extraInfoMap: { buySuccess: 'Y' } })
  expect(await userInfo()).toMatchObject({ askCount: '40' })
})

it('gives a buyer without a login a new account, which owns the card', async () => {
  const order = (await buyCard(MONTH_CARD, {}, '')).model!
  await paymentPage(order, 'pay')
  const { username, password } = order.miniProgramParams!
  expect(await userInfo(await logIn(username!, password))).toMatchObject({ isAskMember: 'true' })
})

it('offers the banks of the question\'s exam that the buyer does not have, at a lower price', async () => {
  const { id: questionId } = questions.find(({ subjectId }) => subjectId === 1011)!
  const offered = async (token = '') => (await ask(service.url, Exam.QUESTION_AREA, { questionId }, token)).model!
  expect(await offered()).toEqual([
    { id: 1011, areaName: '施工管理题库（365天）', price: 69 },
    { id: 1012, areaName: '工程法规题库（365天）', price: 69 },
    { id: 1013, areaName: '建筑实务题库（365天）', price: 69 },
  ])
  expect((await offered(await logIn('hanmeimei'))).map(({ id }) => id)).toEqual([1012, 1013])
})

it('leads from the payment page only to web addresses', async () => {
  const leadsTo = async (redirectUrl: string) => {
    const order = (await buyCard(MONTH_CARD, { redirectUrl })).model!
    return (await paymentPage(order, 'giveUp')).match(/data-address="(.*?)"/)![1]
  }
  expect(await leadsTo('https://example.org/?a=1')).toBe('https://example.org/?a=1')
  expect(await leadsTo('javascript:alert(1)')).toBe('')
})
