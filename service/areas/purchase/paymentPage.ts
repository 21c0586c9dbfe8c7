import { html } from 'hono/html'
import type { PaymentApp } from '@/api/payChannels'
import { PAY_CHANNELS } from '@/api/payChannels'
import { toYuan } from '@/api/prices'
import type { Db } from '../../database/connection'
import { routes } from '../../http/answer'
import { page, postForm, textPage } from '../../http/pages'
import { personOf } from '../account/names'
import { findOrder, giveUp, nameWithDays, pay } from './orders'
import { priceOf } from './products'
import type { Order } from './tables'

/** Tells the app that the user comes back. Outside the app, the page opens the order's `redirectUrl` instead. */
const leaveScript = html`<script>
      function leave({ address } = {}) {
        if (parent !== window) parent.postMessage({ data: [{ method: 'payEnd' }] }, '*')
        else if (address) location.href = address
      }
    </script>`

const orderActions = postForm(html`
      <button name="action" value="pay">支付</button>
      <button name="action" value="giveUp" class="quiet">放弃支付</button>`)

const STATES: Record<Order['status'], string> = { PAYING: '待支付', PAYED: '支付成功', GIVEN_UP: '已放弃支付，没有扣款', REFUNDED: '已退款' }

const yuan = (fen: number) => `¥${toYuan(fen).toFixed(2)}`

const row = (name: string, value: string) => html`<div><dt>${name}</dt><dd>${value}</dd></div>`

/** The page of the simulated payment app. A user who gives up returns to our app at once. */
function paymentPage({ name, color }: PaymentApp, { orderId, lines, amount, status, redirectUrl }: Order, isLeaving: boolean) {
  const saving = priceOf(lines) - amount
  return page(name, html`
    <style>
      :root { --main: ${color} }
      body { text-align: center } strong { font-size: 40px; line-height: 1.4 }
      dl { margin: 24px 0 } dl div { display: flex; gap: 16px; justify-content: space-between }
      dt { min-width: 0; color: #757575; text-align: left; overflow-wrap: anywhere } dd { flex: none; margin: 0 }
    </style>
    ${leaveScript}
    <p>${STATES[status]}</p>
    <strong>${yuan(amount)}</strong>
    <dl>
      ${lines.map(line => row(nameWithDays(line), yuan(line.price)))}
      ${saving > 0 && row('优惠', `-${yuan(saving)}`)}
      ${row('商户单号', orderId)}
    </dl>
    ${status === 'PAYING' ? orderActions : html`<button data-address="${redirectUrl ?? ''}" onclick="leave(this.dataset)">返回应用</button>`}
    ${isLeaving && html`<script>leave()</script>`}`)
}

/**
 * Writes the bill to the log, as with text messages. The payment page does not show the transaction number,
 * since anybody can pay for an order, and the two numbers together open the buyer's account.
 */
function sendBill({ orderId, transId, ...order }: Order, db: Db) {
  console.log(`Bill for ${personOf(order, db)!.userName}: 交易单号${transId}，商户单号${orderId}`)
}

/** The page on which an order is paid or given up. Paying the same order again changes nothing. */
routes.on(['GET', 'POST'], '/pay/order', async (c) => {
  const { call } = c.var
  const { action } = await c.req.parseBody()
  const found = findOrder(c.req.query('orderId') ?? '', call.db)
  const app = found && PAY_CHANNELS[found.channel]
  if (!app) return c.html(textPage('没有找到', '订单不存在。'), 404)

  const order = call.transaction(() => {
    if (action === 'pay') return pay(found, call.db)
    return action === 'giveUp' ? giveUp(found, call.db) : found
  })
  if (order.transId && !found.transId) sendBill(order, call.db)
  return c.html(paymentPage(app, order, action === 'giveUp' && order.status === 'GIVEN_UP'))
})

routes.get('/invoice/fapiao/reg.do', c => c.html(textPage('发票登记', '这里的订单不会真实扣款，因此不开具发票。')))
