/** Covers are drawn from the names, so that every course has its own. */
import type { Context } from 'hono'
import { html } from 'hono/html'
import type { ExamClass } from '../../content/catalogue'
import { examOf } from '../../content/catalogue'
import { comboById } from '../../content/combos'
import { courseById, CourseKind } from '../../content/courses'
import { routes } from '../../http/answer'

export const coverOf = (kind: 'course' | 'combo', id: number, origin: string) => `${origin}/service/covers/${kind}/${id}`

type Shades = [dark: string, light: string]

/** By the first kind of course that has them. */
const SHADES: [number, Shades][] = [
  [CourseKind.lectures, ['#0f56c4', '#3d9bff']],
  [CourseKind.guide, ['#0c7a55', '#36c08a']],
  [CourseKind.exercises, ['#4a35b8', '#8a78f5']],
  [CourseKind.sprint, ['#c43a12', '#ff8a3d']],
  [CourseKind.coached, ['#1c2740', '#4b5f8c']],
  [CourseKind.topic, ['#08698a', '#2bb5d1']],
  [CourseKind.pastPaper, ['#9c2350', '#ec6088']],
]
const COMBO_SHADES: Shades = ['#8a4a06', '#e9a23b']

async function sendCover(c: Context, examClass: ExamClass, title: string, line: string, [dark, light]: Shades) {
  const heading = [...new Set([examOf(examClass.id)!.shortName, examClass.shortName])].join(' · ')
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
  return c.body(String(picture), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' })
}

routes.get('/covers/course/:id', (c) => {
  const course = courseById(c.req.param('id'))
  if (!course) return c.notFound()

  const [, shades] = SHADES.findLast(([kind]) => kind <= course.kind)!
  return sendCover(c, course.subject, course.title, `主讲 ${course.teacher}`, shades)
})

routes.get('/covers/combo/:id', (c) => {
  const combo = comboById(c.req.param('id'))
  return combo ? sendCover(c, combo.examClass, combo.title, `${combo.courses.length}门课程一次学完`, COMBO_SHADES) : c.notFound()
})
