/** Decides which lessons a user may watch. */
import { eq } from 'drizzle-orm'
import type { Course, Unit } from '../../content/courses'
import { courseById, lessonById } from '../../content/courses'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { people } from '../account/tables'
import { alsoOpen, mayUse } from '../purchase/rights'

export const findCourse = (id: number | string) => courseById(id) ?? refuse('NOT_FOUND', '课程不存在或已下架')

export const isFreeForStudents = ({ subject }: Course) => subject.isCollege

alsoOpen('course', (courseId, { uid }, db) => {
  const course = courseById(courseId)
  return !!course && isFreeForStudents(course) && !!db.select().from(people).where(eq(people.uid, uid)).get()?.isStudent
})

export const ownsCourse = ({ id }: Course, person: Somebody | undefined, db: Db) => !!person && mayUse('course', id, person, db)

/** Whether the user may watch a lesson. Some trials ask the user to add customer service in WeChat first; only the app checks that. */
export function mayWatch({ courseId, trial }: Unit, { visitor, db }: Call) {
  const course = findCourse(courseId)
  return !!trial || course.price === 0 || ownsCourse(course, visitor, db)
}

/** Returns the lesson if the user may watch it, otherwise refuses. */
export function openLesson(id: number, call: Call): Unit {
  const lesson = lessonById(id) ?? refuse('NOT_FOUND', '课时不存在')
  return mayWatch(lesson, call) ? lesson : refuse('PERMISSION_ERROR', '购买课程后即可观看')
}
