/*
 * Plays purchases that go wrong and compares the end state with what a buyer should be left with:
 * the number of paid orders, the number of granted rights and the payment results shown. Each
 * scenario is a row of a table, and the loops at the end turn it into a test for the first shop or
 * for every shop that fits its system. A scenario starts with the goods already chosen, drives the
 * buyer through the steps, and breaks the flow by overriding replies of the service, filling the
 * storage, restarting the app or ending the login.
 */
import { logins } from '../../service/areas/account/tables'
import { User } from '../../src/api/user'
import { Pages } from '../../src/config/pages'
import { paymentApp } from '../paying'
import type { PhoneOptions } from '../phone'
import { expect, test } from '../phone'
import { Buyer } from './buyer'
import { SHOPS } from './shops'

interface Fault {
  where: string
  /**
   * The system to play on. A shop that names a system in `only` skips the faults of the other one.
   */
  on: PhoneOptions['os']
  /** Set if the result depends on what a page sells, or on its endpoints. All other faults are tested only in the first shop. */
  inEveryShop?: true
  play: (buyer: Buyer) => Promise<void>
  charged: number
  granted: number
  /**
   * The complete list of result headings in the order of their appearance, so an extra or repeated
   * message fails the test too.
   */
  told: string[]
}

const [PAID, EARLIER, FAILED, UNKNOWN] = ['支付成功', '之前的订单已支付', '支付失败', '暂时查不到支付结果']

/**
 * Leaves the buyer in the payment app after paying, so each scenario decides how, or whether, the
 * buyer returns.
 */
async function buyAndPay(buyer: Buyer) {
  await buyer.buy()
  await buyer.pay()
}

const FAULTS: Fault[] = [
  {
    where: 'the storage is full', on: 'android', inEveryShop: true,
    charged: 1, granted: 1, told: [PAID],
    async play(buyer) {
      await buyer.fillStorage()
      await buyAndPay(buyer)
      await buyer.comeBack()
    },
  },
  {
    where: 'the reply to the order is lost', on: 'android',
    charged: 1, granted: 1, told: [PAID],
    async play(buyer) {
      await buyer.buyWithoutReply()
      await buyAndPay(buyer)
      await buyer.comeBack()
    },
  },
  {
    where: 'the buyer does not pay', on: 'android',
    charged: 0, granted: 0, told: [FAILED],
    async play(buyer) {
      await buyer.buy()
      await buyer.comeBackAndWait()
    },
  },
  {
    where: 'the buyer gives up the order, and then buys after all', on: 'android',
    charged: 1, granted: 1, told: [PAID],
    async play(buyer) {
      await buyer.buy()
      await paymentApp(buyer.phone).getByRole('button', { name: '放弃支付' }).click()
      await buyer.phone.expectNotice('已放弃支付，没有扣款')
      // `buy` looks once, without waiting, whether the sheet is open, and skips the buy button if
      // it is. A sheet that is still closing would mislead it.
      await expect(buyer.page.getByRole('dialog', { name: '请选择支付方式' })).toBeHidden()
      await buyAndPay(buyer)
      await buyer.phone.pressBack() // closes the payment app, also after a tap inside it
    },
  },
  {
    where: 'the payment is confirmed only after the last check', on: 'android', inEveryShop: true,
    charged: 1, granted: 1, told: [FAILED, EARLIER],
    async play(buyer) {
      await buyAndPay(buyer)
      // The payment is already confirmed in the service. These five replies hide that from the
      // five checks of one round, and later requests get the true state again.
      buyer.service.reply(buyer.shop.kind.checkUrl, { model: { status: 'PAYING' }, times: 5 })
      await buyer.comeBackAndWait()
      await buyer.answer('关闭')
      // The new attempt must discover the paid order instead of placing another, so `charged`
      // stays at 1.
      await buyer.buy()
    },
  },
  {
    where: 'the requests that check the payment are lost', on: 'android',
    charged: 1, granted: 1, told: [UNKNOWN, PAID],
    async play(buyer) {
      await buyAndPay(buyer)
      // Has no `times`, so it lasts until the call without options further down restores the
      // normal reply.
      buyer.service.reply(buyer.shop.kind.checkUrl, { isLost: true })
      await buyer.comeBackAndWait()
      buyer.service.reply(buyer.shop.kind.checkUrl)
      await buyer.answer('重新查询')
    },
  },
  {
    where: 'the requests that check the payment get no reply', on: 'android',
    charged: 1, granted: 1, told: [UNKNOWN],
    async play(buyer) {
      await buyAndPay(buyer)
      buyer.service.reply(buyer.shop.kind.checkUrl, { delay: new Promise(() => {}) })
      await buyer.comeBack()
      await expect(buyer.box).toContainText('支付正在验证')
      // The promise above never settles, so the page has to give up by its own time limit. Moving
      // the clock by 20 seconds reaches that limit without a real wait.
      await buyer.page.clock.fastForward(20_000)
      await expect(buyer.box).toContainText(UNKNOWN)
      await buyer.phone.pressBack()
      await expect(buyer.box).toBeHidden()
    },
  },
  {
    where: 'the phone ends the app during the payment', on: 'android',
    charged: 1, granted: 1, told: [EARLIER],
    async play(buyer) {
      await buyAndPay(buyer)
      await buyer.phone.restart()
      await buyer.answer('完成')
      await expect(buyer.page).not.toHaveURL(url => url.hash === `#${buyer.shop.address}`)
    },
  },
  {
    where: 'the login expires during the check, and the buyer buys once more', on: 'android',
    charged: 2, granted: 2, told: [PAID, PAID],
    async play(buyer) {
      await buyAndPay(buyer)
      buyer.service.reply(User.GET_USER_INFO, { resultCode: 'NOT_LOGIN', times: 1 })
      // Holds the reply to the check until the login page is open, so the result arrives while the
      // buyer is no longer on the shop's page. The promise starts waiting here, before the buyer
      // comes back.
      buyer.service.reply(buyer.shop.kind.checkUrl, { delay: buyer.phone.expectAddress(Pages.LOGIN), model: { status: 'PAYED' }, times: 1 })
      await buyer.comeBack()
      await expect.poll(() => buyer.told).toContain(PAID)
      await buyer.logInAgain()
      await buyer.phone.expectAddress(Pages.ABOUT)
      await buyer.enter()
      await buyAndPay(buyer)
      await buyer.comeBack()
    },
  },
  {
    where: 'the check is refused because the login has expired', on: 'android',
    charged: 1, granted: 1, told: [UNKNOWN, PAID],
    async play(buyer) {
      await buyAndPay(buyer)
      buyer.service.db.delete(logins).run()
      await buyer.comeBack()
      // The refusal must have been reported before the new login; the second heading, PAID, then
      // has to follow without another tap on the result.
      await expect.poll(() => buyer.told).toContain(UNKNOWN)
      await buyer.logInAgain()
    },
  },
  {
    where: 'a second tab opens during the payment', on: 'android',
    charged: 1, granted: 1, told: [PAID],
    async play(buyer) {
      await buyAndPay(buyer)
      // A page of the same browser context shares its storage with the first one, as a second tab
      // does.
      const second = await buyer.page.context().newPage()
      await second.goto(buyer.page.url())
      await expect(second.getByRole('heading')).toHaveText('应用已在另一个窗口打开')
      await buyer.comeBack()
    },
  },
  {
    where: 'the reply is lost and the storage is full', on: 'ios', inEveryShop: true,
    charged: 1, granted: 1, told: [EARLIER],
    async play(buyer) {
      await buyer.fillStorage()
      await buyer.buyWithoutReply()
      await buyer.buy()
    },
  },
  {
    where: 'the reply is lost, the storage is full, and the app starts again', on: 'ios',
    charged: 1, granted: 1, told: [EARLIER],
    async play(buyer) {
      await buyer.fillStorage()
      await buyer.buyWithoutReply()
      await buyer.phone.restart()
      // The choice of goods is made again after the restart, before the next order.
      await buyer.choose()
      await buyer.buy()
    },
  },
  {
    where: 'the reply is lost, and the login has expired at the next try', on: 'ios',
    charged: 1, granted: 1, told: [EARLIER],
    async play(buyer) {
      await buyer.buyWithoutReply()
      // Refuses just the second attempt. The third one, after the login, must still find the order
      // whose reply was lost.
      buyer.service.reply(buyer.shop.kind.orderUrl, { resultCode: 'NOT_LOGIN', times: 1 })
      await buyer.buy()
      await buyer.logInAgain()
      await buyer.phone.expectAddress(buyer.shop.address)
      await buyer.buy()
    },
  },
  {
    where: 'the reply is lost, and the buyer buys once more after a restart', on: 'ios',
    charged: 2, granted: 2, told: [EARLIER, PAID],
    async play(buyer) {
      await buyer.buyWithoutReply()
      await buyer.phone.restart()
      await buyer.choose()
      await buyer.buy()
      // The buyer knows about the earlier order now and wants another, so this time a second
      // charge is correct.
      await buyer.answer('继续购买')
      await buyer.buy()
    },
  },
]

for (const shop of SHOPS) {
  // `end` collects the remaining fields, `charged`, `granted` and `told`, which are exactly the
  // keys of the object polled below.
  for (const { where, on, inEveryShop, play, ...end } of FAULTS) {
    // For a shop without `only`, the right side falls back to `on` itself, so the comparison lets
    // both systems through.
    if ((!inEveryShop && shop !== SHOPS[0]) || on !== (shop.only ?? on)) continue

    test(`${shop.name}: charges, grants and reports correctly when ${where}`, { tag: `@${on}` }, async ({ phone }) => {
      const buyer = new Buyer(phone, shop)
      await buyer.arrive()
      await play(buyer)
      // Polls because a confirmation or heading may still arrive after the last step of the
      // scenario.
      await expect.poll(() => ({ charged: buyer.charged, granted: buyer.granted, told: buyer.told })).toEqual(end)
    })
  }
}
