/*
 * Buys different kinds of goods through the pages that sell them, and checks the way from the
 * choice to the stored order. The tests open a page as a sample user, choose products, compare the
 * price on the button, pay, and then look at the last order in the service or at the page that the
 * purchase unlocks. Prices on the pages are in yuan and amounts in orders are in fen, so ¥70.2 has
 * to appear as 7020. Several tests hold back or replace a reply of the service to fix the moment
 * at which a page receives its data.
 */
import { LI } from '../../service/areas/account/samples'
import { claimedCoupons, groupOrders } from '../../service/areas/purchase/tables'
import { Common } from '../../src/api/common'
import { Course } from '../../src/api/course'
import { Exam } from '../../src/api/exam'
import { Pages } from '../../src/config/pages'
import { giveCoins, lastOrder, payByWeChat } from '../paying'
import type { Phone } from '../phone'
import { expect, test } from '../phone'
import { button, buttonWith, go } from '../taps'

/**
 * Credits the coins before the page opens, so the balance is there when the app first asks for it.
 */
async function arrive(phone: Phone, address: string, { username = 'lixiaolei', subjectId = 1011 } = {}) {
  giveCoins(phone, LI.uid)
  await phone.arriveAt(address, { person: username, subjectId })
}

/**
 * Returns a locator, which is looked up afresh on each use, so it stays usable after the page has
 * redrawn its list.
 */
const tick = ({ top }: Phone, name: string) => top.getByRole('checkbox', { name })
const option = ({ top }: Phone, name: string) => top.getByRole('radio', { name })

/** Pays for an order that has just been placed. On iOS, the order itself has already taken the coins. */
async function pay(phone: Phone) {
  if (phone.os === 'android') await payByWeChat(phone)
}

test('opens a locked paper after the user has bought its bank together with another one', { tag: '@both' }, async ({ phone, page }) => {
  await arrive(phone, `${Pages.PAPERS}?pid=0`)
  await buttonWith(phone, '（三）').click()
  await buttonWith(phone, '背题模式').click()
  await page.getByRole('button', { name: '购买题库' }).click()
  await tick(phone, '建设工程法规').click()
  await option(phone, '30天').click()
  await expect(buttonWith(phone, '立即购买')).toContainText('70.2')
  await buttonWith(phone, '立即购买').click()
  await pay(phone)
  // The same button that led to the purchase dialog before must now open the questions, so the
  // page has to notice the new right without being opened again.
  await buttonWith(phone, '背题模式').click()
  await expect(page).toHaveURL(/test\/test\?/)
  expect(lastOrder(phone)).toMatchObject({ amount: 7020, lines: [{ productId: 1011, days: 30 }, { productId: 1012, days: 30 }] })
})

test('opens a single paper right after its purchase', { tag: '@ios' }, async ({ phone, page }) => {
  await arrive(phone, `${Pages.PAPERS}?pid=0`)
  await buttonWith(phone, '（三）').click()
  await buttonWith(phone, '背题模式').click()
  await page.getByRole('button', { name: '购买试卷' }).click()
  // There is no payment step after this, because on iOS the order itself takes the coins.
  await buttonWith(phone, '立即开通').click()
  await buttonWith(phone, '背题模式').click()
  await expect(page).toHaveURL(/test\/test\?/)
  expect(lastOrder(phone)).toMatchObject({ amount: 600, lines: [{ kind: 'paper' }] })
})

// Inside this loop, `pay` is the label of the button that places the order, and hides the function
// `pay` above. `details` is the endpoint that tells the page whether the goods are owned, and
// `study` is the button of an owner.
for (const { name, address, details, pay, study } of [
  { name: 'a course', address: `${Pages.COURSE}?id=101101`, details: Course.DETAIL, pay: /(立即|直接)购买/, study: '开始学习' },
  { name: 'a combo of courses', address: `${Pages.COMBO}?id=1011`, details: Course.COMBO_DETAIL, pay: '立即支付', study: '开始学习' },
  { name: 'a book', address: `${Pages.MATERIAL}?id=1011001`, details: Exam.GET_MATERIAL_BY_ID, pay: '立即开通', study: '立即阅读' },
]) {
  test(`does not sell ${name} again to a user who returns from the purchase on a slow network`, { tag: '@ios' }, async ({ phone, service }) => {
    await arrive(phone, address)
    await go(phone, /^立即购买$/)
    await expect(buttonWith(phone, pay)).toBeEnabled()
    // Releases the delayed reply. The promise below runs its callback at once, so `answer` already
    // holds the real `resolve` when the order is placed.
    let answer = () => {}
    // Set only after the order page is ready. Earlier, it would hold back the first load of the
    // details instead of the one after the purchase.
    service.reply<unknown, unknown>(details, { delay: new Promise<void>(resolve => answer = resolve) })
    await buttonWith(phone, pay).click()
    await phone.expectAddress(address)
    // The page still shows its old state here, with the buy button. The tap must wait for the
    // details rather than lead to a second order.
    await button(phone, '立即购买').click()
    answer()
    await expect(buttonWith(phone, study)).toBeVisible()
    // Seeing the study button is not enough: the early tap must not have opened the order page
    // either.
    await phone.expectAddress(address)
  })
}

test('offers the packages first, and joint memberships on the other tab as soon as they have loaded', async ({ phone, service }) => {
  service.db.insert(claimedCoupons).values({ uid: LI.uid, couponId: 32 }).run()
  let answer = () => {}
  // Holds back the subjects and joint memberships, so the next two expectations prove that the
  // packages and their coupon do not wait for them.
  service.reply(Common.GET_CLASS, { delay: new Promise<void>(resolve => answer = resolve) })
  await arrive(phone, `${Pages.MEMBERSHIP}?orderType=Package&expDay=365`)
  await expect(option(phone, '全科通关班')).toBeChecked()
  await expect(buttonWith(phone, '优惠券')).toContainText('-¥60')
  answer()
  await buttonWith(phone, '联合会员').click()
  await expect(option(phone, '青禾视频')).toBeChecked()
  // The coupon that took ¥60 off the package must disappear with the change to a joint membership,
  // which excludes coupons.
  await expect(buttonWith(phone, '优惠券')).toBeHidden()
  await expect(buttonWith(phone, '立即购买')).toHaveText('¥98 立即购买')
})

test('sends printed materials to the address that the buyer has chosen', async ({ phone }) => {
  await arrive(phone, `${Pages.MEMBERSHIP}?orderType=Package`, { username: 'hanmeimei' })
  await buttonWith(phone, '中山北路').click()
  await phone.top.getByText('东吴南路').click()
  await tick(phone, '施工管理考前密押急救包').click()
  // Adding a product must not reset the address to the one shown at first.
  await expect(buttonWith(phone, '东吴南路')).toBeVisible()
  await buttonWith(phone, '立即购买').click()
  await pay(phone)
  // The order becomes PAYED only after the payment is confirmed, so the newest order is polled
  // rather than read once.
  await expect.poll(() => lastOrder(phone)).toMatchObject({
    status: 'PAYED',
    address: { addr: '东吴南路88号工程项目部' },
    lines: [{ productId: 101905 }, { productId: 1011904 }],
  })
})

test('renews an expired bank with the packages of its own exam, not of the current one', async ({ phone }) => {
  await arrive(phone, Pages.MY_BANKS, { username: 'zhaomin' })
  await go(phone, /续费/)
  // The buyer arrived with subject 1011 as the current one, so this heading shows that the page
  // has switched to the exam of the expired bank.
  await expect(phone.top).toContainText('当前科目：初级会计实务')
  await buttonWith(phone, '学习包').click()
  await expect(phone.top).toContainText('初级会计《经济法》考前冲刺班')
})

test('says that a subject without questions is not sold yet, and does not order it', async ({ phone }) => {
  await arrive(phone, `${Pages.MEMBERSHIP}?tclassId=4102`)
  await expect(phone.top).toContainText('「语文」的题库暂未开售')
  // The subject from the address has nothing to sell, so the button stays disabled until another
  // subject is ticked. The ¥39 below then belongs to that one.
  await expect(buttonWith(phone, '立即购买')).toBeDisabled()
  await tick(phone, '教育综合知识').click()
  await expect(buttonWith(phone, '立即购买')).toHaveText('¥39 立即购买')
})

test('lets the user search for a subject when there are many', async ({ phone, page, service }) => {
  const subject = { code: '', shortName: '', classPath: '', xcounts: 100 }
  const data = Array.from({ length: 16 }, (_, at) => ({ ...subject, id: at + 1, name: `第${at + 1}科` }))
  // Each of the 16 subjects gets one bank for 90 days at 10 yuan, keyed by the subject's id.
  const tikuAreaPrice = Object.fromEntries(data.map(({ id }) => [id, [{ id, days: 90, price: 10 }]]))
  await arrive(phone, Pages.BANK_HOME)
  // Replaced after the home page has opened, so only what loads from here on sees the made-up
  // subjects.
  service.reply(Common.GET_CLASS, { model: { data, tikuAreaPrice } })
  await phone.toUrl(Pages.MEMBERSHIP)
  await buttonWith(phone, '查看更多科目').click()
  const picker = page.getByRole('dialog', { name: '选择科目' })
  // The first search finds a subject and the second finds none. After the failed one, the subject
  // from the first must still be there to tick.
  for (const text of ['第16', '语文']) {
    await picker.getByRole('textbox').fill(text)
    await picker.getByRole('textbox').press('Enter')
  }
  await phone.expectNotice('未搜索到科目')
  await picker.getByRole('checkbox', { name: '第16科' }).click()
  await picker.getByRole('button', { name: '确认' }).click()
  await expect(picker).toBeHidden()
  await expect(tick(phone, '第16科')).toBeChecked()
  // Two banks at 10 yuan make 20, and a tenth off leaves 18, the same reduction as ¥196 to ¥176.4
  // in the last test.
  await expect(buttonWith(phone, '立即购买')).toHaveText('¥18 立即购买')
})

test('offers a lower price from customer service for one course, and sells the course that the user chooses instead', async ({ phone, page }) => {
  await arrive(phone, `${Pages.ORDER}?orderType=Course&courseId=101101`)
  await expect(buttonWith(phone, '专属客服优惠价')).toContainText('¥189.05')

  await buttonWith(phone, '查看更多课程').click()
  const picker = page.getByRole('dialog', { name: '选择课程' })
  // Unticks the course that came with the address. A click needs exactly one match, so this also
  // fails if more than one course is ticked at the start.
  await picker.getByRole('checkbox', { checked: true }).click()
  await picker.getByRole('textbox').fill('考前冲刺')
  await picker.getByRole('textbox').press('Enter')
  await picker.getByRole('checkbox', { name: /法规.*考前冲刺/ }).click()
  await picker.getByRole('button', { name: '确认' }).click()
  await expect(picker).toBeHidden()
  // The text check accepts a single element, so a course left over from before would fail it.
  await expect(phone.top.getByRole('checkbox', { checked: true })).toHaveText(/考前冲刺/)
  await buttonWith(phone, '直接购买').click()
  await pay(phone)
  // The full 99 yuan: the offer from customer service belonged to the other course.
  await expect.poll(() => lastOrder(phone)).toMatchObject({ status: 'PAYED', amount: 9900, lines: [{ productId: 101204 }] })
})

test('charges the lower price after the buyer has asked customer service for it', async ({ phone, page, service }) => {
  await arrive(phone, `${Pages.ORDER}?orderType=Course&courseId=101101`)
  await buttonWith(phone, '专属客服优惠价').click()
  await page.getByRole('button', { name: '同意' }).click()
  // Waits until the service has stored the coupon. A return before that could load the old price
  // again.
  await expect.poll(() => service.rows(claimedCoupons)).toContainEqual(expect.objectContaining({ uid: LI.uid }))
  await phone.panel('微信').getByRole('button', { name: '返回应用' }).click()
  await expect(buttonWith(phone, '立即购买')).toHaveText('¥189.05 立即购买')
  await buttonWith(phone, '立即购买').click()
  await pay(phone)
  await expect.poll(() => lastOrder(phone)).toMatchObject({ status: 'PAYED', amount: 18905 })
})

test('tells members which rights they already have, and starts a group after the purchase', async ({ phone, page, service }) => {
  await arrive(phone, `${Pages.PRODUCT}?mainId=1011&group=1`, { username: 'hanmeimei' })
  await expect(phone.top).toContainText('¥98 拼团¥68.6')
  await buttonWith(phone, '立即拼团').click()
  await expect(page.getByRole('dialog')).toContainText('此题库中包含的施工管理分类已有权限')
  await page.getByRole('button', { name: '继续购买' }).click()
  await pay(phone)
  // The group price takes 30 percent off: 98 × 0.7 = 68.6 yuan, stored as 6860 fen.
  await expect.poll(() => lastOrder(phone)).toMatchObject({ status: 'PAYED', amount: 6860 })
  // The id is read once, when this line runs, so it depends on the poll above having seen the paid
  // order first.
  await phone.expectAddress(`${Pages.GROUP_PROGRESS}?orderPay=1&orderNo=${service.rows(groupOrders).at(-1)!.orderId}`)
})

test('loads a failed list of banks again, and opens the order with the price of the chosen products', async ({ phone, service }) => {
  await arrive(phone, Pages.BANK_HOME)
  service.reply(Exam.GET_VIP_AREA_LIST, { isLost: true })
  await phone.toUrl(Pages.BANK_OFFERS)
  await expect(buttonWith(phone, '加载失败')).toBeVisible()
  service.reply(Exam.GET_VIP_AREA_LIST)
  await buttonWith(phone, '加载失败').click()
  await buttonWith(phone, '施工管理题库（365天）').click()
  await buttonWith(phone, '题库组合').click()

  // Compares the total on the offer page with the price on the order page, then opens the offer
  // and its combinations again for the next choice. `toPay` differs from `total` only when a
  // discount applies, as with ¥196 and ¥176.4.
  async function expectOrderOf(total: string, toPay = total) {
    await expect(phone.top).toContainText(`总计${total}`)
    await go(phone, '立即购买')
    await expect(phone.top.locator('.order-footer').getByRole('button', { name: '立即购买' })).toContainText(toPay)
    await phone.toUrl(`${Pages.BANK_OFFER}?id=1011`, { gtype: 1 })
    await buttonWith(phone, '题库组合').click()
  }

  await expectOrderOf('¥98')
  await tick(phone, '工程法规题库').click()
  await expectOrderOf('¥196', '¥176.4')
  await tick(phone, '工程法规题库').click()
  await option(phone, '全科通关班').click()
  await option(phone, '施工管理刷题搜题包').click()
  // Packages are radio buttons, so the second choice has to replace the first, and the ¥109 below
  // is the price of that one package.
  await expect(phone.top.getByRole('radio', { checked: true })).toContainText('刷题搜题包')
  await expectOrderOf('¥109')
})
