/** Turns courses and combos into the records that the app expects. */
import type { ChapterNode, CourseCombo, CourseItem } from '@/api/course'
import { SUB_ACCOUNT } from '@/api/course'
import { toYuan } from '@/api/prices'
import { classById } from '../../content/catalogue'
import type { Combo } from '../../content/combos'
import type { Course, Unit } from '../../content/courses'
import { CourseKind, filmOf } from '../../content/courses'
import type { Call } from '../../http/answer'
import type { Video } from '../video/play'
import { coverOf } from './covers'
import { studiedIn } from './progress'
import { findCourse, ownsCourse } from './rights'

const MAIN_ACCOUNT = 1

export const isSoldAlone = ({ kind }: Course) => kind !== CourseKind.coached

export const platIdOf = (course: Course) => isSoldAlone(course) ? MAIN_ACCOUNT : SUB_ACCOUNT

/** The subject under which a note or a favourite is listed: the one that the app names, or the subject of the course. */
export const subjectToFile = ({ subject }: Course, tclassId: number | string = 0) => (classById(tclassId) ?? subject).id

export const courseRow = (course: Course, { visitor, db, origin }: Call): CourseItem => ({
  id: course.id,
  name: course.name,
  imgUrl: coverOf('course', course.id, origin),
  videoNum: course.lessons.length,
  studyNum: course.learners,
  feeType: course.price ? 'pay' : 'free',
  price: toYuan(course.price),
  useDay: course.price ? course.days : undefined,
  platId: platIdOf(course),
  tryPlayChapterId: course.lessons.find(({ trial }) => trial)?.id,
  hasBuy: ownsCourse(course, visitor, db),
})

export const comboRow = ({ id, name, courses, price }: Combo, { origin }: Call): CourseCombo => ({
  id,
  name,
  imgUrl: coverOf('combo', id, origin),
  courseNum: courses.length,
  videoNum: courses.flatMap(({ lessons }) => lessons).length,
  price: toYuan(price),
})

/** The tree of chapters and lessons. Lessons that the user has studied are marked. */
export function chaptersOf(course: Course, { visitor, db }: Call): ChapterNode[] {
  const studied = studiedIn(course.id, visitor, db)
  const lessonOf = (lesson: Unit): ChapterNode => ({
    id: lesson.id,
    name: lesson.name,
    tryPlay: lesson.trial ? 'Y' : 'N',
    kefuTryPlay: lesson.trial === 'wechat' ? 'Y' : 'N',
    duration: filmOf(lesson).seconds,
    loreIds: lesson.pointId?.toString(),
    study: studied.includes(lesson.id),
    lastStudy: studied[0] === lesson.id,
  })
  const nodeOf = (unit: Unit): ChapterNode => unit.children.length
    ? { id: unit.id, name: unit.name, children: unit.children.map(nodeOf) }
    : lessonOf(unit)
  return course.chapters.map(nodeOf)
}

/**
 * The video of a lesson. Most videos are in the video cloud, those of sprint courses at
 * the second vendor, and those on past papers are plain files.
 */
export function videoOf(lesson: Unit): Video {
  const course = findCourse(lesson.courseId)
  const film = filmOf(lesson)
  if (course.kind === CourseKind.sprint) return { id: lesson.id, film, source: 'DKY' }
  return course.kind > CourseKind.pastPaper ? { id: lesson.id, film, source: 'MP4' } : { id: lesson.id, film, platId: platIdOf(course) }
}
