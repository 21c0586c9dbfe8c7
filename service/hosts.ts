/*
 * Answers for several web hosts from one Hono app. Endpoints follow one course: `callOf` gathers
 * who is asking, `textOf` fetches the raw text, and `modelOf` finds the handler by its path,
 * started from inside `reply`. The bare import of `./answers` is there for what loading it does.
 * Letters, visits and orders live in the one `state` object that is handed to the hosts, so a
 * change made by one request is seen by the next.
 */
import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { HttpBindings } from '@hono/node-server'
import type { Context } from 'hono'
import { Hono } from 'hono'
import { stream } from 'hono/streaming'
import { addresses, pathOnHost } from './addresses'
import type { AiQuestion } from './ai'
import { aiEvents, eventLine } from './ai'
import { Call, modelOf, reply } from './answer'
import './answers'
import type { builtApp } from './builtApp'
import { protocols } from './content/protocols'
import { giveUp, pay } from './orders'
import { letterPage, paymentPage, protocolPage, textPage } from './pages'
import { readForm, readSigned, sealed } from './protocol'
import { projectFolder } from './settings'
import type { State } from './state'
import { nextId } from './state'
import { updateFile } from './updates'
import type { openUploads } from './uploads'

type Bindings = { Bindings: HttpBindings }
type Asked = Context<Bindings>

const PICTURES = join(projectFolder, 'service/content/pictures')

/** Older visits make room for new ones. */
const VISITS = 1000

/**
 * A header that is missing arrives as undefined, so a call can be without a token or a device id.
 */
const callOf = (c: Asked, state: State) =>
  new Call(state, new URL(c.req.url).origin, c.req.header('token'), c.req.header('deviceId'))

/** The body of a request, or for a GET what stands behind its address. */
const textOf = (c: Asked) => c.req.method === 'GET' ? new URL(c.req.url).search.slice(1) : c.req.text()

/** The business API: signed and enciphered. */
const business = (state: State) => new Hono<Bindings>().all('/*', async (c) => {
  const call = callOf(c, state)
  const text = await textOf(c)
  // A function rather than a value: the signature and the text are read only when `reply` calls
  // it, so whatever they throw arises inside `reply` and not here.
  const model = () => modelOf(pathOnHost(c.req.path), readSigned(text, c.req.header('sign')), call)
  return c.json(sealed(await reply(call, model)))
})

/** Hosts that are asked with plain forms. */
const forms = (state: State) => async (c: Asked) => {
  const call = callOf(c, state)
  const text = await textOf(c)
  // The same handlers as for the business API, but the text is read as a form and the answer goes
  // out unsealed.
  return c.json(await reply(call, () => modelOf(pathOnHost(c.req.path), readForm(text), call)))
}

const config = (state: State) => new Hono<Bindings>()
  .get('/api/config/:page{showProtocol(New)?}', (c) => {
    // `type` wins over `protocolId`. Only a missing `type` is passed over; an empty one still
    // counts.
    const protocol = protocols[c.req.query('type') ?? c.req.query('protocolId') ?? '']
    return protocol ? c.html(protocolPage(protocol)) : c.html(textPage('没有找到', '没有这份协议。'), 404)
  })
  .get('/updates/:name', (c) => {
    const file = updateFile(c.req.param('name'), state)
    return file ? c.body(file) : c.notFound()
  })
  .all('/api/*', forms(state))

function upload(state: State, uploads: ReturnType<typeof openUploads>) {
  const host = new Hono<Bindings>().get('/files/:name', c => uploads.send(c, c.req.param('name')))
  return host.on('POST', ['/image/upload', '/image/base64/upload', '/file/upload'], async (c) => {
    const call = callOf(c, state)
    const fields = await c.req.parseBody()
    // The three addresses share this handler, so `store` gets the path to tell them apart. The
    // base address follows the origin under which the request came in.
    return c.json(await reply(call, () => uploads.store(pathOnHost(c.req.path), fields, addresses(call.origin).uploads)))
  })
}

const statistics = (state: State) => new Hono<Bindings>().post('/module', async (c) => {
  state.visits = [...state.visits, await c.req.json()].slice(-VISITS)
  return c.json({ resultCode: 'SUCCESS' })
})

/** The AI's answers, event by event. */
const ai = (state: State) => new Hono<Bindings>().post('/api/submitAiAskForApp', async (c) => {
  // Of the fields, only the title is decoded, for example from `%E5%BB%BA` to `建`; the others are
  // passed on unchanged.
  const { title, ...question } = await c.req.json<AiQuestion>()
  const events = aiEvents({ ...question, title: decodeURIComponent(title) }, callOf(c, state))
  // Both headers are set before the stream begins, since they can't be changed once the first
  // piece is sent. `stream` names no event type of its own.
  c.header('content-type', 'text/event-stream')
  c.header('cache-control', 'no-store')
  return stream(c, async (out) => {
    for await (const event of events) {
      // Leaving the loop also ends the generator behind it, so no more events are made for a
      // reader who has left. This is noticed when the next event is ready.
      if (out.aborted) return
      // The next event is asked for only after this one is written, which keeps them in order and
      // lets a slow reader slow down the source.
      await out.write(eventLine(event))
    }
  })
})

/** A page on which people write to the service; its address says what about. */
const desk = (state: State, kind: string, title: string, hint: string) => new Hono<Bindings>()
  .get('/', c => c.html(letterPage(title, hint, c.req.query('title'))))
  .post('/', async (c) => {
    const { content } = await c.req.parseBody()
    // `about` takes the whole query: a post to `?title=a` is kept with `{ title: 'a' }`.
    state.letters.push({ id: nextId(state), kind, content: String(content), about: c.req.query(), addTime: Date.now() })
    return c.html(textPage('提交成功', '内容已保存，感谢您的反馈。'))
  })

/** The product's mobile site. */
const site = (state: State) => new Hono<Bindings>()
  .get('/', c => c.html(textPage('题海舟找答案', '搜题、刷题、听课，一个应用就够了。')))
  .route('/chatLink.htm', desk(state, 'KEFU', '联系客服', '本地服务没有人工客服。您的留言会保存下来，供维护者查看。'))
  .route('/userearnings/error_correct_jfc.aspx', desk(state, 'TKERROR', '试题纠错', '请写明题目、答案或解析哪里有错误。'))

/** Where an order is paid for or given up. To pay again for the same order changes nothing. */
const payment = (state: State) => new Hono<Bindings>()
  .all('/callback/*', forms(state))
  .on(['GET', 'POST'], '/order', async (c) => {
    // The order is named in the address and the action in the form, so the same address serves for
    // looking and for acting.
    const order = state.orders.find(({ orderId }) => orderId === c.req.query('orderId'))
    if (!order) return c.html(textPage('没有找到', '订单不存在。'), 404)

    // A GET brings no form. `action` is then undefined, and the page shows the order without
    // changing it.
    const { action } = await c.req.parseBody()
    if (action === 'pay') pay(order, state)
    if (action === 'giveUp') giveUp(order)
    // The second argument is true only if this very request asked to give up and the order now has
    // that status. A later visit to the same order passes false.
    return c.html(paymentPage(order, action === 'giveUp' && order.status === 'GIVEN_UP'))
  })

/**
 * This host needs no state, so it is built once instead of by a function.
 */
const invoice = new Hono<Bindings>()
  .get('/fapiao/reg.do', c => c.html(textPage('发票登记', '本地服务的订单不产生真实付款，因此不开具发票。')))

/** The drawings of sample questions. */
const pictures = new Hono<Bindings>().get('/:name{[\\w-]+\\.svg}', (c) => {
  // The pattern of the route admits only letters, digits, underscores and hyphens before `.svg`.
  // The name therefore holds no slash, and the path stays within the folder.
  const file = join(PICTURES, c.req.param('name'))
  return existsSync(file) ? c.body(readFileSync(file), 200, { 'content-type': 'image/svg+xml' }) : c.notFound()
})

/** The app's own pictures, for cards that leave the app. */
const images = (app?: ReturnType<typeof builtApp>) => new Hono<Bindings>()
  .get('/app/thz/*', c => app?.(c, pathOnHost(c.req.path).slice('app/thz'.length)) ?? c.notFound())

/** The remote service's hosts, each under a path of its own. */
export const hosts = (state: State, uploads: ReturnType<typeof openUploads>, app?: ReturnType<typeof builtApp>) => new Hono<Bindings>()
  .route('/business', business(state))
  .route('/config', config(state))
  .route('/pay', payment(state))
  .route('/upload', upload(state, uploads))
  .route('/stat', statistics(state))
  .route('/ai', ai(state))
  .route('/site', site(state))
  .route('/invoice', invoice)
  .route('/images', images(app))
  .route('/pictures', pictures)
