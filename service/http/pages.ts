import { html, raw } from 'hono/html'
import type { Protocol } from '../content/protocols'
import { PAGE_STYLE } from './pageStyle'

type Html = ReturnType<typeof html>

/**
 * Sends the form and shows the reply in the same page. A normal submit would add a page
 * to the history, and the back key would lead to the old form.
 */
const FORM_SCRIPT = html`<script>
      addEventListener('submit', async (event) => {
        event.preventDefault()
        const { target: form, submitter: button } = event
        const body = new FormData(form)
        if (button.name) body.append(button.name, button.value)
        button.disabled = true
        try {
          const reply = await fetch(location.href, { method: 'POST', body })
          if (reply.headers.get('content-type').includes('json')) throw Error((await reply.json()).resultMsg)

          const page = await reply.text()
          document.open()
          document.write(page)
          document.close()
        } catch (error) {
          button.disabled = false
          form.querySelector('output').textContent = error instanceof TypeError ? '当前网络不可用，请重试' : error.message
        }
      })
    </script>`

export const postForm = (fields: Html) => html`<form method="post" enctype="multipart/form-data">
      ${fields}
      <output></output>
    </form>
    ${FORM_SCRIPT}`

/** A page for the app's web view. All texts that are put into it are escaped. */
export const page = (title: string, content: Html) => html`<!doctype html>
<html lang="zh-CN">
  <head>
    <meta charset="UTF-8">
    <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
    <link rel="icon" href="data:,">
    <title>${title}</title>
    <style>${raw(PAGE_STYLE)}</style>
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

export interface LetterForm {
  title: string
  hint: string
  /** The largest number of pictures. Without it, the form has no field for pictures. */
  mostPictures?: number
}

/** A page with a form, which sends the user's text to the page's own address. */
export const letterPage = ({ title, hint, mostPictures }: LetterForm, about = '') => page(title, html`
    <p>${hint}</p>
    ${about && html`<blockquote>${about}</blockquote>`}
    ${postForm(html`
      <textarea name="content" maxlength="1000" required aria-label="内容"></textarea>
      ${mostPictures && html`<label>截图（选填，最多${mostPictures}张）<input type="file" name="pictures" accept="image/*" multiple></label>`}
      <button>提交</button>`)}`)
