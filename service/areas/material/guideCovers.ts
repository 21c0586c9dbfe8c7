/** The image host's covers for guides. They go by a number, and none belongs to a guide. */
import { routes } from '../../http/answer'
import type { Shades } from '../bank/covers'
import { sendWords } from '../bank/covers'

const SHADES: Shades[] = [
  ['#0f56c4', '#3d9bff'],
  ['#0c7a55', '#36c08a'],
  ['#4a35b8', '#8a78f5'],
  ['#08698a', '#2bb5d1'],
  ['#8a4a06', '#e9a23b'],
]

routes.get('/images/asksite/comm/pc/images/guide/:name', (c) => {
  const [, number] = /^kszn(\d{1,2})\.png$/.exec(c.req.param('name')) ?? []
  return number ? sendWords(c, '备考必读', '考试指南', '报名 · 考试 · 成绩', SHADES[Number(number) % SHADES.length]) : c.notFound()
})
