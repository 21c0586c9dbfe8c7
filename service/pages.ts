import { html } from 'hono/html'
import type { Protocol } from './content/protocols'
import { priceOf } from './orders'
import type { Order } from './state'

type Html = ReturnType<typeof html>

/** A readable page for the app's web view. Whatever is put into it is escaped. */
const page = (title: string, content: Html) => html`<!doctype html>
<html lang="zh-CN">
  <head>
    <meta charset="UTF-8">
    <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
    <link rel="icon" href="data:,">
    <title>${title}</title>
    <style>
      body { margin: 0 auto; max-width: 640px; padding: 20px 16px 40px; font: 16px/1.75 system-ui, sans-serif; color: #333; background: #fff }
      h1 { margin: 0 0 12px; font-size: 20px } h2 { margin: 24px 0 4px; font-size: 17px } p { margin: 0 0 8px }
      textarea { box-sizing: border-box; width: 100%; height: 140px; padding: 12px; border: 1px solid #ddd; border-radius: 8px; font: inherit }
      button { width: 100%; height: 44px; margin-top: 12px; border: 0; border-radius: 22px; font: inherit; color: #fff; background: var(--main, #177aea) }
      button.quiet { color: #666; background: #f5f7f8 }
      blockquote { margin: 0 0 12px; padding: 8px 12px; border-radius: 8px; background: #f5f7f8 }
    </style>
  </head>
  <body>
    <h1>${title}</h1>
    ${content}
  </body>
</html>`

export const protocolPage = ({ title, sections }: Protocol) => page(title, html`${sections.map(([heading, ...paragraphs]) => html`
    <h2>${heading}</h2>
    ${paragraphs.map(text => html`<p>${text}</p>`)}`)}`)

export const textPage = (title: string, ...paragraphs: string[]) =>
  page(title, html`${paragraphs.map(text => html`<p>${text}</p>`)}`)

/** Sends what somebody writes back to the page's own address. */
export const letterPage = (title: string, hint: string, about = '') => page(title, html`
    <p>${hint}</p>
    ${about && html`<blockquote>${about}</blockquote>`}
    <form method="post">
      <textarea name="content" maxlength="1000" required aria-label="内容"></textarea>
      <button>提交</button>
    </form>`)

/** Tells the phone that the user comes back to the app. Without one around it, the page goes where the order says. */
const leaveScript = html`<script>
      function leave({ address } = {}) {
        if (parent !== window) parent.postMessage({ data: [{ method: 'payEnd' }] }, '*')
        else if (address) location.href = address
      }
    </script>`

const orderActions = html`
    <form method="post">
      <button name="action" value="pay">支付</button>
      <button name="action" value="giveUp" class="quiet">放弃支付</button>
    </form>`

const STATES: Record<Order['status'], string> = { PAYING: '待支付', PAYED: '支付成功', GIVEN_UP: '订单已取消，没有扣款' }

const yuan = (fen: number) => `¥${(fen / 100).toFixed(2)}`

const row = (name: string, value: string) => html`<div><dt>${name}</dt><dd>${value}</dd></div>`

/** Plays the payment app. Whoever gives up is back in the app at once. */
export function paymentPage({ orderId, lines, amount, channel, status, redirectUrl }: Order, isLeaving: boolean) {
  const isAlipay = channel === 'ALIPAYH5'
  const saving = priceOf(lines) - amount
  return page(isAlipay ? '支付宝' : '微信支付', html`
    <style>
      :root { --main: ${isAlipay ? '#1268dc' : '#067d42'} }
      body { text-align: center } strong { font-size: 40px; line-height: 1.4 }
      dl { margin: 24px 0 } dl div { display: flex; gap: 16px; justify-content: space-between }
      dt { flex: none; color: #757575 } dd { margin: 0; overflow-wrap: anywhere }
    </style>
    ${leaveScript}
    <p>${STATES[status]}</p>
    <strong>${yuan(amount)}</strong>
    <dl>
      ${lines.map(({ name, days, price }) => row(`${name} ${days}天`, yuan(price)))}
      ${saving > 0 && row('优惠', `-${yuan(saving)}`)}
      ${row('订单号', orderId)}
    </dl>
    ${status === 'PAYING' ? orderActions : html`<button data-address="${redirectUrl ?? ''}" onclick="leave(this.dataset)">返回应用</button>`}
    ${isLeaving && html`<script>leave()</script>`}`)
}
