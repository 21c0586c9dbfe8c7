/** Courses and combos in the forms in which the app reads them. */
import type { ChapterNode, CourseCombo, CourseItem } from '@/api/course'
import { SUB_ACCOUNT } from '@/api/course'
import { classById } from '../../content/catalogue'
import type { Combo } from '../../content/combos'
import type { Course, Unit } from '../../content/courses'
import { CourseKind } from '../../content/courses'
import type { Call } from '../../http/answer'
import { coverOf } from './covers'
import { studiedIn } from './progress'
import { ownsCourse } from './rights'

const MAIN_ACCOUNT = 1

export const isSoldAlone = ({ kind }: Course) => kind !== CourseKind.coached

/** Notes and favourites stand under the subject that the app names, or else under the course's own. */
export const subjectToFile = ({ subject }: Course, tclassId: number | string = 0) => (classById(tclassId) ?? subject).id

export const courseRow = (course: Course, { visitor, db, origin }: Call): CourseItem => ({
  id: course.id,
  name: course.name,
  imgUrl: coverOf('course', course.id, origin),
  videoNum: course.lessons.length,
  studyNum: course.learners,
  feeType: course.price ? 'pay' : 'free',
  price: course.price / 100,
  useDay: course.price ? course.days : undefined,
  platId: isSoldAlone(course) ? MAIN_ACCOUNT : SUB_ACCOUNT,
  tryPlayChapterId: course.lessons.find(({ trial }) => trial)?.id,
  hasBuy: ownsCourse(course, visitor, db),
})

export const comboRow = ({ id, name, courses, price }: Combo, { origin }: Call): CourseCombo => ({
  id,
  name,
  imgUrl: coverOf('combo', id, origin),
  courseNum: courses.length,
  videoNum: courses.flatMap(({ lessons }) => lessons).length,
  price: price / 100,
})

/** The tree, with what the visitor has studied of it. */
export function chaptersOf(course: Course, { visitor, db }: Call): ChapterNode[] {
  const studied = studiedIn(course.id, visitor, db)
  const nodeOf = ({ id, name, children, trial, pointId }: Unit): ChapterNode => children.length
    ? { id, name, children: children.map(nodeOf) }
    : {
        id,
        name,
        tryPlay: trial ? 'Y' : 'N',
        kefuTryPlay: trial === 'wechat' ? 'Y' : 'N',
        loreIds: pointId?.toString(),
        study: studied.includes(id),
        lastStudy: studied[0] === id,
      }
  return course.chapters.map(nodeOf)
}
