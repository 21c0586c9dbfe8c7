import { html } from 'hono/html'
import type { Protocol } from '../content/protocols'

type Html = ReturnType<typeof html>

/** A readable page for the app's web view. Whatever is put into it is escaped. */
export const page = (title: string, content: Html) => html`<!doctype html>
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
      label { display: block; margin-top: 4px; color: #666; font-size: 14px } input { display: block; width: 100%; margin-top: 4px; font: inherit }
      ::file-selector-button { margin-right: 12px; padding: 6px 16px; border: 0; border-radius: 18px; font: inherit; color: #0f5fb8; background: #e2eafd }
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
