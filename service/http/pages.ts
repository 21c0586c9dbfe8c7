import { html, raw } from 'hono/html'
import type { Protocol } from '../content/protocols'
import { PAGE_STYLE } from './pageStyle'

type Html = ReturnType<typeof html>

/** A readable page for the app's web view. Whatever is put into it is escaped. */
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
  /** Without it the form takes none. */
  mostPictures?: number
}

/** Sends what somebody writes back to the page's own address. */
export const letterPage = ({ title, hint, mostPictures }: LetterForm, about = '') => page(title, html`
    <p>${hint}</p>
    ${about && html`<blockquote>${about}</blockquote>`}
    <form method="post" enctype="multipart/form-data">
      <textarea name="content" maxlength="1000" required aria-label="内容"></textarea>
      ${mostPictures && html`<label>截图（选填，最多${mostPictures}张）<input type="file" name="pictures" accept="image/*" multiple></label>`}
      <button>提交</button>
    </form>`)
