/** Draws covers from the names of products, so that every product has its own. */
import type { Context } from 'hono'
import { html } from 'hono/html'
import type { ExamClass } from '../../content/catalogue'
import { classById, examOf } from '../../content/catalogue'
import { routes } from '../../http/answer'
import { findPackage } from './packages'

export type Shades = [dark: string, light: string]

const PACKAGE_SHADES: Shades = ['#14306b', '#3f6fd1']

export function sendCover(c: Context, examClass: ExamClass, title: string, line: string, shades: Shades) {
  // For a subject, the heading joins the short names of exam and subject. For an exam both are the
  // same name, and the Set keeps it once.
  const heading = [...new Set([examOf(examClass.id)!.shortName, examClass.shortName])].join(' · ')
  return sendWords(c, heading, title, line, shades)
}

/** Sends a picture with three lines of text on a coloured background. The title is the large line in the middle. */
export async function sendWords(c: Context, heading: string, title: string, line: string, [dark, light]: Shades) {
  // A title is shrunk to fit a width of about 610 units: up to 7 characters stay at size 84, while
  // 10 characters get 61. `html` escapes the texts, and its result can be a promise, hence the
  // `await`.
  const picture = await html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 750 420" font-family="sans-serif" fill="#fff">
    <linearGradient id="ground" x2="1" y2="1"><stop stop-color="${dark}"/><stop offset="1" stop-color="${light}"/></linearGradient>
    <rect width="750" height="420" fill="url(#ground)"/>
    <circle cx="690" cy="40" r="190" opacity=".1"/>
    <circle cx="640" cy="430" r="130" opacity=".1"/>
    <text x="70" y="130" font-size="40" opacity=".9">${heading}</text>
    <text x="68" y="238" font-size="${Math.min(84, 610 / title.length)}" font-weight="700">${title}</text>
    <rect x="70" y="280" width="72" height="8" rx="4" opacity=".7"/>
    <text x="70" y="346" font-size="32" opacity=".9">${line}</text>
  </svg>`
  // A browser may keep the picture for 86400 seconds, one day, so a changed title can show up that
  // much later.
  return c.body(String(picture), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' })
}

/**
 * The path after `/service` must match the route below, or the rows link to covers that are not
 * found.
 */
export const packageCover = (id: number, origin: string) => `${origin}/service/covers/package/${id}`

routes.get('/covers/package/:id', (c) => {
  const found = findPackage(c.req.param('id'))
  if (!found) return c.notFound()

  const { classId, plan, contents } = found
  return sendCover(c, classById(classId)!, plan.title, `${contents.length}项内容 · ${plan.days}天畅学`, PACKAGE_SHADES)
})
