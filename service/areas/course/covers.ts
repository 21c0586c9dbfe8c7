/** Draws the covers of courses and combos. */
import { comboById } from '../../content/combos'
import { courseById, CourseKind } from '../../content/courses'
import { routes } from '../../http/answer'
import type { Shades } from '../bank/covers'
import { sendCover } from '../bank/covers'

export const coverOf = (kind: 'course' | 'combo', id: number, origin: string) => `${origin}/service/covers/${kind}/${id}`

/** Colours of the covers. Each pair is for its kind of course and all following kinds, up to the next pair. */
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
