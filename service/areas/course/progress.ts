import { and, desc, eq } from 'drizzle-orm'
import type { Unit } from '../../content/courses'
import type { Db } from '../../database/connection'
import type { Somebody } from '../account/tables'
import { studiedLessons } from './tables'

const inCourse = (courseId: number, uid: number) => and(eq(studiedLessons.uid, uid), eq(studiedLessons.courseId, courseId))

export function noteStudy({ id: lessonId, courseId }: Unit, { uid }: Somebody, db: Db) {
  db.delete(studiedLessons).where(and(inCourse(courseId, uid), eq(studiedLessons.lessonId, lessonId))).run()
  db.insert(studiedLessons).values({ uid, courseId, lessonId }).run()
}

/** The ids of the lessons that the person has begun in a course, the latest first. */
export const studiedIn = (courseId: number, person: Somebody | undefined, db: Db): number[] => person
  ? db.select().from(studiedLessons).where(inCourse(courseId, person.uid)).orderBy(desc(studiedLessons.id)).all().map(row => row.lessonId)
  : []

/** All lessons that the person has begun in any course, the latest first. */
export const studiesOf = ({ uid }: Somebody, db: Db) =>
  db.select().from(studiedLessons).where(eq(studiedLessons.uid, uid)).orderBy(desc(studiedLessons.id)).all()
