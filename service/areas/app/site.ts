/** The app's mobile site, and the pages and requests with which people write to the service. */
import { html } from 'hono/html'
import { renderSVG } from 'uqr'
import { Activity, AppConfig, User } from '@/api'
import { addresses } from '../../addresses'
import type { Call } from '../../http/answer'
import { answer, refuseShape, routes } from '../../http/answer'
import { bodyOf } from '../../http/bodies'
import { partsOf } from '../../http/multipart'
import type { LetterForm } from '../../http/pages'
import { letterPage, page, textPage } from '../../http/pages'
import { sendPng } from '../../http/sendPng'
import type { SentFile } from '../../http/uploads'
import { settings } from '../../settings'
import { keepLetter } from './letters'

const CUSTOMER_SERVICE = 1

interface Letter {
  content: string
  about: Record<string, string>
  /** Files whose types and sizes are not checked yet. */
  files: SentFile[]
}

/**
 * Adds a page on which people write to the service. The query of its address says what
 * the letter is about. `keep` can return a text for the writer.
 */
export function desk(path: string, form: LetterForm, keep: (letter: Letter, call: Call) => string | void) {
  routes.get(path, c => c.html(letterPage(form, c.req.query('title'))))
  routes.post(path, async (c) => {
    const { texts, files } = await c.var.call.uploads.receiveForm(partsOf(bodyOf(c), c.req.header('content-type')))
    const { content = refuseShape() } = texts
    const remark = keep({ content, about: { ...c.req.query() }, files: files.filter(({ size }) => size > 0) }, c.var.call)
    return c.html(textPage('提交成功', remark ?? '内容已保存，感谢您的反馈。'))
  })
}

routes.get('/site', c => c.html(page(settings.appName, html`
    <p>搜题、刷题、听课，一个应用就够了。</p>
    <p><a href="/">打开${settings.appName}</a></p>`)))
for (const path of ['/site/chatLink.htm', '/site/kefu/thesis']) {
  desk(path, { title: '联系客服', hint: '目前没有人工客服，请在这里留言。留言会保存下来，供维护人员查看。' }, ({ content, about }, { db }) => {
    keepLetter({ kind: 'KEFU', content, about }, db)
  })
}

const qrCodeOf = (address: string) => renderSVG(address, { border: 4, pixelSize: 16 })

routes.get('/site/contact.png', c => sendPng(c, qrCodeOf(addresses(c.var.call.origin).customerService)))
routes.get('/site/follow.png', c => sendPng(c, qrCodeOf(addresses(c.var.call.origin).home)))

answer(AppConfig.RECORD, ({ feedbackType, content }, { db }) => {
  keepLetter({ kind: feedbackType, content }, db)
})

answer(User.GET_H5_URL, ({ param }, { envelope, origin }) => {
  if (Number(param.urlType) === CUSTOMER_SERVICE) envelope.resultMsg = addresses(origin).customerService
})

// only sibling apps have a page for contests, so no class has a contest here
answer(Activity.GET_CLASS_ACTIVITY_INFO, () => null)
