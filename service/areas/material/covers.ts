/** Draws the covers of materials and of their packages from their names. */
import type { MaterialKind } from '@/api/material'
import { classById } from '../../content/catalogue'
import { materialById, MaterialType } from '../../content/materials'
import { activityById } from '../../content/materials/activities'
import { routes } from '../../http/answer'
import type { Shades } from '../bank/covers'
import { sendCover, sendWords } from '../bank/covers'

const BLUE: Shades = ['#0f56c4', '#3d9bff']
const GREEN: Shades = ['#0c7a55', '#36c08a']
const VIOLET: Shades = ['#4a35b8', '#8a78f5']
const TEAL: Shades = ['#08698a', '#2bb5d1']
const AMBER: Shades = ['#8a4a06', '#e9a23b']
const ORANGE: Shades = ['#c43a12', '#ff8a3d']

const TYPE_SHADES = new Map([
  [MaterialType.book, BLUE],
  [MaterialType.cram, VIOLET],
  [MaterialType.digest, GREEN],
  [MaterialType.download, TEAL],
])

const FORMS: Record<MaterialKind, string> = { tree: '电子书', txt: '在线阅读', file: 'PDF · 可打印', paper: '纸质书 · 邮寄到家' }

export const materialCover = (id: number) => `/service/covers/material/${id}`
export const activityCover = (id: number) => `/service/covers/activity/${id}`

/** Splits a title at the colon into its series and its name. The subject is removed, since it has its own line on the cover. */
function cutTitle(title: string, { name, shortName }: { name: string, shortName: string }) {
  return title.replace(`《${name}》`, '').replace(new RegExp(`^${shortName}`), '').replace(/（.*）$/, '').split('：')
}

routes.get('/covers/material/:id', (c) => {
  const material = materialById(c.req.param('id'))
  if (!material) return c.notFound()

  const subject = classById(material.subjectId)!
  const [title, series = FORMS[material.kind]] = cutTitle(material.title, subject).reverse()
  return sendCover(c, subject, title, series, material.kind === 'paper' ? AMBER : TYPE_SHADES.get(material.type)!)
})

routes.get('/covers/activity/:id', (c) => {
  const activity = activityById(c.req.param('id'))
  if (!activity) return c.notFound()

  const subject = classById(activity.subjectId)!
  return sendCover(c, subject, cutTitle(activity.name, subject)[0], activity.keyword, activity.id % 2 ? ORANGE : AMBER)
})

const GUIDE_SHADES = [BLUE, GREEN, VIOLET, TEAL, AMBER]

/** The image host's covers for guides. They are numbered, and do not belong to certain guides. */
routes.get('/images/asksite/comm/pc/images/guide/:name', (c) => {
  const [, number] = /^kszn(\d{1,2})\.png$/.exec(c.req.param('name')) ?? []
  if (!number) return c.notFound()

  return sendWords(c, '备考必读', '考试指南', '报名 · 考试 · 成绩', GUIDE_SHADES[Number(number) % GUIDE_SHADES.length])
})
