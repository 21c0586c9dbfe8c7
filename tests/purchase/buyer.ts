import { orders, rights } from '../../service/areas/purchase/tables'
import { Pages } from '../../src/config/pages'
import { confirmPayment, giveCoins } from '../paying'
import type { Phone } from '../phone'
import { expect } from '../phone'
import type { Shop } from './shops'

/** A sample user without purchases or coupons. */
const LI = { uid: 1001, userName: 'lixiaolei' }

/** A user who buys something in a shop: the steps of a purchase, and the failures that can happen. */
export class Buyer {
  constructor(readonly phone: Phone, readonly shop: Shop) {}

  get page() {
    return this.phone.page
  }

  get service() {
    return this.phone.service
  }

  get box() {
    return this.page.getByRole('dialog', { name: '支付结果' })
  }

  /** The headings of all payment results that the buyer has seen, in order. */
  get told() {
    return this.phone.payOutcomes.texts
  }

  get charged() {
    return this.service.rows(orders).filter(({ uid, status }) => uid === LI.uid && status === 'PAYED').length
  }

  get granted() {
    const { kind, productId } = this.shop.grants
    return this.service.rows(rights).filter(right => right.uid === LI.uid && right.kind === kind && right.productId === productId).length
  }

  /** Opens the shop with a logged-in buyer who has enough coins, and chooses the goods. */
  async arrive() {
    giveCoins(this.phone, LI.uid)
    this.shop.prepare?.(this.phone, LI.uid)
    await this.page.clock.install()
    await this.phone.open(Pages.ABOUT)
    await this.phone.logIn(LI.userName)
    await this.enter()
  }

  async enter() {
    await this.phone.toUrl(this.shop.address)
    await this.choose()
  }

  async choose() {
    await expect(this.buyButton).toBeEnabled()
    await this.shop.choose?.(this.phone)
  }

  private get buyButton() {
    return this.phone.top.getByRole('button', { name: this.shop.button ?? '立即购买' })
  }

  /** Orders with a double tap, as users in a hurry do. After a refusal, the sheet with the ways to pay is still open. */
  async buy() {
    const { sheet = '请选择支付方式' } = this.shop
    if (!sheet) return this.buyButton.dblclick()

    const channels = this.page.getByRole('dialog', { name: sheet })
    await this.agreeIfAsked('继续支付')
    if (!await channels.isVisible()) await this.buyButton.dblclick()
    await this.agreeIfAsked('确认购买')
    if (this.phone.os === 'android') await channels.getByRole('button', { name: '微信支付' }).click()
  }

  /** Taps this button if there is one. Some shops ask after a failure, or when the buyer already owns the goods. */
  private async agreeIfAsked(name: string) {
    const yes = this.page.getByRole('button', { name })
    const noButtonWaits = this.page.locator('body:not(:has(button[aria-busy=true]))') // a tapped button looks busy until the page knows whether to ask
    await expect(yes.or(noButtonWaits).first()).toBeVisible()
    if (await yes.isVisible()) await yes.click()
  }

  /** Pays in the payment app, and stays there. */
  pay = () => confirmPayment(this.phone)

  async comeBack() {
    await this.phone.panel('微信支付').getByRole('button', { name: '返回应用' }).first().click()
  }

  /** Returns to the app and waits for all five checks of the payment. The clock is moved forward over the pauses between them. */
  async comeBackAndWait() {
    const hurry = (request: { url: () => string }) => {
      if (request.url().endsWith(this.shop.kind.checkUrl)) void this.page.clock.fastForward(1000).catch(() => {})
    }
    this.page.on('requestfinished', hurry).on('requestfailed', hurry)
    await this.comeBack()
    await expect(this.box.getByRole('button', { name: '关闭' })).toBeVisible()
    this.page.off('requestfinished', hurry).off('requestfailed', hurry)
  }

  async answer(button: string) {
    await this.box.getByRole('button', { name: button }).click()
  }

  /** Places an order that the service accepts, but its reply is lost. */
  async buyWithoutReply() {
    await this.phone.loseNextReply(this.shop.kind.orderUrl)
    await this.buy()
    await this.phone.expectNotice('当前网络不可用')
    await expect(this.phone.top.getByText('正在计算价格')).toBeHidden() // the thesis check asks for its price again
  }

  async logInAgain() {
    await this.phone.expectAddress(Pages.LOGIN)
    await this.phone.logIn(LI.userName)
    await this.phone.pressBack()
  }

  fillStorage = () => this.page.evaluate(() => {
    for (let size = 2 ** 22, count = 0; size >= 1;) {
      try {
        localStorage.setItem(`${count++}`, 'x'.repeat(size))
      } catch {
        size /= 2
      }
    }
  })
}
