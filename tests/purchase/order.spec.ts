/*
 * Tests the order page from the choice of a card, bank or combo to the stored order and the page
 * to which the buyer returns. On Android the buyer picks a channel in a sheet, pays in a separate
 * app and comes back to a box that checks the payment; on iOS the order takes coins at once. The
 * helpers open the page and find its parts, and the tests then break single steps: an expired
 * login, a lost reply, a changed price, a used coupon or too few coins. Orders are stored in fen,
 * while the pages show yuan or coins.
 */
import { logins } from '../../service/areas/account/tables'
import { claimedCoupons, orders, searchCounts } from '../../service/areas/purchase/tables'
import { cards } from '../../service/content/products'
import { Ask } from '../../src/api/ask'
import { Coupon } from '../../src/api/coupon'
import { Exam } from '../../src/api/exam'
import { User } from '../../src/api/user'
import { Pages } from '../../src/config/pages'
import { confirmPayment, expectPaid, giveCoins, payAndReturn, paymentApp } from '../paying'
import type { Phone } from '../phone'
import { expect, test } from '../phone'

/** The id of a question about construction management. */
const QUESTION = 10111101

/** Opens the order page on top of another page, to which the buyer returns after the payment. */
async function openOrder(phone: Phone, username?: string, query = `orderType=Ask&centerAskId=${QUESTION}`) {
  await phone.arriveAt(`${Pages.ORDER}?${query}`, { person: username, from: Pages.ABOUT })
  // Waits for the button to be visible, not enabled, because the last test opens the page without
  // any cards to buy.
  await expect(buy(phone)).toBeVisible()
}

const card = ({ top }: Phone, name: string) => top.getByRole('radio', { name })
const buy = ({ top }: Phone) => top.getByRole('button', { name: '立即购买' })
const box = ({ page }: Phone) => page.getByRole('dialog', { name: '支付结果' })

/** Orders with a double tap, as users in a hurry do, and chooses a way to pay. */
async function payBy(phone: Phone, channel: string) {
  await buy(phone).dblclick()
  await phone.page.getByRole('dialog', { name: '请选择支付方式' }).getByRole('button', { name: channel }).click()
}

test.describe('on Android', () => {
  test('shows the answer after a user without searches has bought a card', async ({ phone, page, service }) => {
    await phone.open(`${Pages.TEXT_SEARCH}?source=1&key=工程施工质量验收的最小单位是`)
    await phone.logIn('lixiaolei')
    // Has to follow the login and precede the tap on the answer, which must find no searches left
    // and lead to the offer of a card.
    service.db.delete(searchCounts).run()
    // A locator, not a fixed element: after the payment it finds the question again on the page to
    // which the buyer returns.
    const question = phone.top.getByRole('article').first()
    await question.getByRole('button', { name: '查看答案' }).click()
    await page.getByRole('button', { name: '我知道了' }).click()
    await page.getByRole('dialog').getByRole('button', { name: '立即购买' }).click()

    await payBy(phone, '微信支付')
    await payAndReturn(phone)
    await expectPaid(phone)
    // The button to copy appears without another tap on the question, so the answer must have
    // opened by itself.
    await expect(question.getByRole('button', { name: '复制' })).toBeVisible()
  })

  test('lets the buyer log in before the order, charges the price shown, and returns to the previous page', async ({ phone, service }) => {
    await openOrder(phone)
    await expect(phone.top).toContainText('未登录')
    await card(phone, '月卡').click()
    // A single tap, as no sheet is expected here: the page has to open the login instead.
    await buy(phone).click()
    await phone.expectAddress(Pages.LOGIN)
    await phone.logIn('zhaomin')
    await phone.pressBack()

    await expect(phone.top).toContainText('138****1004登录')
    // The card was chosen before the login and must survive it. Its 15 yuan minus a coupon of 3
    // give the 12 yuan in the payment app and the 1200 fen in the order.
    await expect(card(phone, '月卡')).toBeChecked()
    await expect(phone.top).toContainText('总价 ¥15')
    await expect(phone.top).toContainText('已省 ¥3')
    await payBy(phone, '微信支付')
    await expect(paymentApp(phone).getByText('¥12.00')).toBeVisible()
    await payAndReturn(phone)
    await expectPaid(phone)
    await phone.expectAddress(Pages.ABOUT)
    // both coupons save 3 yuan here, and the app prefers the one with a fixed amount
    expect(service.rows(orders).at(-1)).toMatchObject({ uid: 1004, status: 'PAYED', amount: 1200, couponId: 12, channel: 'WXH5' })

    await phone.pressBack() // this is still the lowest page: the payment has left none below it
    await phone.expectAddress(Pages.ABOUT)
  })

  test('checks an unpaid order five times, and uses the same order for the next try', async ({ phone, page, service }) => {
    await openOrder(phone, 'lixiaolei')
    const before = service.rows(orders).length
    await payBy(phone, '支付宝支付')
    await expect(paymentApp(phone).getByRole('heading', { name: '支付宝' })).toBeVisible()
    let checks = 0
    // Adds 1 for each request whose address ends with the status endpoint. It listens from before
    // the return to the app, so the first check is counted too.
    page.on('request', request => checks += Number(request.url().endsWith(Ask.STATUS)))
    await phone.pressBack()
    await expect(box(phone)).toContainText('支付正在验证')
    await expect(box(phone)).toContainText('支付失败')
    // Needs no polling, because the failure is shown only after the last check.
    expect(checks).toBe(5)
    await box(phone).getByRole('button', { name: '关闭' }).click()

    await payBy(phone, '支付宝支付')
    await confirmPayment(phone)
    await phone.panel('支付宝').getByRole('button', { name: '返回应用' }).first().click()
    await expectPaid(phone)
    await phone.expectAddress(Pages.ABOUT)
    // Two attempts with the same channel have left one new order, since the second continued the
    // unpaid one.
    expect(service.rows(orders)).toHaveLength(before + 1)
  })

  test('keeps the coupon when the buyer has to log in again', async ({ phone, page, service }) => {
    await openOrder(phone, 'zhaomin')
    await expect(buy(phone)).toHaveText('¥3 立即购买')
    // Shows that the user's data has arrived, so that request can no longer run into the deleted
    // login.
    await expect(phone.top).toContainText('138****1004')
    // not earlier: another request of the page would notice the expired login before the order
    await page.route(`**/${Ask.SUBMIT}`, (route) => {
      // Ends the login while the order request is on its way, and then lets the request through.
      service.db.delete(logins).run()
      return route.continue()
    }, { times: 1 })
    service.reply(Ask.SUBMIT, { resultCode: 'NOT_LOGIN', times: 1 })
    await payBy(phone, '微信支付')
    await phone.expectAddress(Pages.LOGIN)
    await phone.logIn('zhaomin')
    await phone.pressBack()
    await phone.expectAddress(`${Pages.ORDER}?orderType=Ask&centerAskId=${QUESTION}`)
    // The card costs 6 yuan without a coupon, so ¥3 proves that the coupon is still chosen after
    // the login.
    await expect(buy(phone)).toHaveText('¥3 立即购买')
  })

  test('does not apply a deselected coupon again when the order fails', async ({ phone, page, service }) => {
    await openOrder(phone, 'zhaomin')
    await phone.top.getByRole('button', { name: '优惠券' }).click()
    await page.getByRole('checkbox', { checked: true }).click()
    await page.getByRole('button', { name: '确认选择' }).click()
    // Lasts until the call without options below, so the first attempt to order fails for certain.
    service.reply(Ask.SUBMIT, { isLost: true })
    // Starts listening before the order is placed; after it, the reply could already have passed.
    // The test needs this second load of the coupons, since that is when a deselected one might be
    // chosen again.
    const couponsAgain = page.waitForResponse(`**/${Coupon.GET_USER_COUPONS}`)
    await payBy(phone, '微信支付')
    await (await couponsAgain).finished()
    service.reply(Ask.SUBMIT)
    // The sheet stays open after the failure, so one tap on the channel is enough for the next
    // try.
    await page.getByRole('button', { name: '微信支付' }).click()
    await expect(paymentApp(phone).getByRole('strong')).toHaveText('¥6.00')
  })

  test('does not ask buyers to bind a phone when the app does not know whether they have one', async ({ phone, service }) => {
    service.reply(User.GET_USER_INFO, { isLost: true })
    await openOrder(phone, 'lixiaolei')
    // Waits for the name first. The absence of the hint below would prove nothing on a page that
    // is still loading.
    await expect(phone.top).toContainText('lixiaolei')
    await expect(phone.top).not.toContainText('绑定手机')
  })

  test('sells a bank together with a search card, and adds up their prices', async ({ phone, page, service }) => {
    await openOrder(phone, 'zhaomin')
    await card(phone, '半年卡').click()
    await phone.top.getByRole('checkbox', { name: '施工管理题库' }).click()
    await phone.top.getByRole('button', { name: '优惠券' }).click()
    const coupons = page.getByRole('dialog', { name: '请选择优惠券' })
    // The page prefers the coupon that saves more: 10 yuan off, against 20 percent of the card's
    // 49 yuan, which is 9.8.
    await expect(coupons.getByRole('checkbox', { checked: true })).toContainText('满49元减10元')
    await coupons.getByRole('checkbox', { name: '8折' }).click()
    await coupons.getByRole('button', { name: '确认选择' }).click()

    await buy(phone).click()
    const bill = page.getByRole('dialog', { name: '请选择支付方式' })
    // The discount counts for the card alone: 49 + 69 = 118, minus 49 × 0.2 = 9.8, leaves 108.2.
    // Taken from both products, it would be 23.6. The array demands exactly these four entries in
    // this order.
    await expect(bill.getByRole('definition')).toHaveText(['¥49', '¥69', '-¥9.8', '¥108.2'])
    await bill.getByRole('button', { name: '微信支付' }).click()
    await expect(paymentApp(phone).getByText('¥108.20')).toBeVisible()
    expect(service.rows(orders).at(-1)).toMatchObject({ amount: 10820, couponId: 11, lines: [{ productId: 137 }, { productId: 1011 }] })
  })

  test('asks buyers who leave an order for a bank to stay, unless they may have paid for it', async ({ phone, page, service }) => {
    await openOrder(phone, 'lixiaolei', 'orderType=Exam&tclassId=1012&expDay=365')
    await payBy(phone, '微信支付')
    // The check never gets a reply, so the app cannot know whether the order is paid. In that
    // state, leaving must not bring up the question whether to stay.
    service.reply(Exam.GET_VIP_ORDER, { delay: new Promise(() => {}) })
    await payAndReturn(phone)
    await expect(box(phone)).toContainText('支付正在验证')
    await phone.pressBack()
    await box(phone).getByRole('button', { name: '关闭' }).click()
    await phone.pressBack()
    await phone.expectAddress(Pages.ABOUT)

    await phone.toUrl(`${Pages.ORDER}?orderType=Exam&tclassId=1011`)
    await phone.pressBack()
    const dialog = page.getByRole('dialog', { name: '真的要放弃购买题库吗？' })
    await dialog.getByRole('button', { name: '继续支付' }).click()
    await expect(dialog).toBeHidden()
    // The button on the page must ask the same question as the back key of the phone did before.
    await phone.top.getByRole('button', { name: '返回' }).click()
    await dialog.getByRole('button', { name: '残忍放弃' }).click()
    await phone.expectAddress(Pages.ABOUT)

    await phone.toUrl(`${Pages.ORDER}?orderType=Exam&tclassId=1011`)
    await phone.pressBack()
    // Escape closes the question and keeps the buyer on the order page. From there, two steps back
    // must suffice to leave, without a tap in the dialog.
    await page.keyboard.press('Escape')
    await expect(dialog).toBeHidden()
    await phone.pressBack()
    await phone.pressBack()
    await phone.expectAddress(Pages.ABOUT)
  })
})

test.describe('on iOS', { tag: '@ios' }, () => {
  test('charges coins only once after a double tap, and opens the question banks if there is no page below', async ({ phone, service }) => {
    // Opened directly and not through `openOrder`, which would put another page below it.
    await phone.open(`${Pages.ORDER}?orderType=Ask`)
    await phone.standIn(1011) // without an exam, the tab would open the catalogue
    await phone.logIn('wangfang')
    await expect(buy(phone)).toHaveText('6学币 立即购买')
    const before = service.rows(orders).length
    await buy(phone).dblclick()
    await expectPaid(phone)
    await phone.expectAddress(Pages.BANK_TAB)
    // Cuts off the orders that existed before. The array must match in length, so a second order
    // from the double tap would fail here.
    expect(service.rows(orders).slice(before)).toMatchObject([{ amount: 600, channel: 'XUEBI', status: 'PAYED' }])
  })

  test('asks for confirmation when the price has changed since it was shown', async ({ phone, service }) => {
    // The page sees each card 100 fen cheaper than the service sells it, so the month card costs
    // 14 coins instead of 15.
    service.reply(Ask.PRODUCT, { model: cards.map(card => ({ ...card, price: card.price - 100 })) })
    await openOrder(phone, 'wangfang')
    await card(phone, '月卡').click()
    await expect(buy(phone)).toHaveText('14学币 立即购买')
    // Restores the true prices after the page has shown the old one and before the buyer orders.
    service.reply(Ask.PRODUCT)
    await buy(phone).click()
    await phone.expectNotice('价格已更新，请确认后再购买')
    await expect(buy(phone)).toHaveText('15学币 立即购买')
    // The first tap only updated the price. The buyer has to tap again, and the order then carries
    // the 15 coins that the button showed.
    await buy(phone).click()
    await expectPaid(phone)
    expect(service.rows(orders).at(-1)).toMatchObject({ amount: 1500 })
  })

  test('does not charge more than it has shown when the coupon has been used on another phone', async ({ phone, service }) => {
    giveCoins(phone, 1004)
    await phone.arriveAt(`${Pages.BUY_COMBO}?comboId=1011`, { person: 'zhaomin' })
    await expect(phone.top).toContainText('实付：269学币')
    // The coupon disappears after the page has counted it in: 299 − 30 = 269 coins.
    service.db.delete(claimedCoupons).run()
    let answer = () => {}
    // Holds back the new list of coupons, so the second tap falls into the time when the page has
    // not yet learned which ones are left.
    service.reply(Coupon.GET_USER_COUPONS, { delay: new Promise<void>(resolve => answer = resolve) })
    const pay = phone.top.getByRole('button', { name: '立即支付' })
    await pay.click()
    await phone.expectNotice('优惠券不可用')
    await pay.click()
    answer()
    // Instead of taking 299 coins after showing 269, the page must stop, show the new price and
    // leave the decision to the buyer.
    await phone.expectNotice('价格已更新')
    await expect(phone.top).toContainText('实付：299学币')
  })

  test('continues the order after a buyer with too few coins has recharged', async ({ phone, page }) => {
    await openOrder(phone, 'lixiaolei')
    await card(phone, '季卡').click()
    await buy(phone).click()
    await phone.expectNotice('余额不足，请充值')
    // The recharge page receives the price in fen, so 2900 stands for the 29 coins of the card.
    await phone.expectAddress(`${Pages.COINS}?isBackPay=1&price=2900`)

    giveCoins(phone, 1001, 3000)
    // The recharge itself is not played: the coins are credited directly, and this flag is set by
    // hand. Going back must then complete the order without another tap on the buy button.
    await page.evaluate(() => examApp.$u.pub.getApp().globalData.isAutoPay = true)
    await phone.pressBack()
    await expectPaid(phone)
    await phone.expectAddress(Pages.ABOUT)
  })

  test('does not ask buyers who leave an order for a bank to stay', async ({ phone }) => {
    await openOrder(phone, 'lixiaolei', 'orderType=Exam')
    // On Android the same step asks the buyer to stay; here it must lead straight to the previous
    // page.
    await phone.top.getByRole('button', { name: '返回' }).click()
    await phone.expectAddress(Pages.ABOUT)
  })
})

test('loads the search cards again after a failure', async ({ phone, service }) => {
  service.reply(Ask.PRODUCT, { isLost: true })
  await openOrder(phone, 'lixiaolei')
  const retry = phone.top.getByRole('button', { name: '重新加载' })
  await expect(retry).toBeVisible()
  await expect(buy(phone)).toBeDisabled()
  // The normal reply must be back before the tap, or the retry would fail like the first load.
  service.reply(Ask.PRODUCT)
  await retry.click()
  await expect(card(phone, '月卡')).toBeVisible()
  await expect(buy(phone)).toBeEnabled()
})
