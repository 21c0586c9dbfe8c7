/*
 * Keeps the courses that a person has marked as favourites, one row per person and course, and
 * finds the id of such a row.
 */
import { and, eq } from 'drizzle-orm'
import type { CourseFavourite } from '@/api/course'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { findCourse } from './rights'
import { subjectToFile } from './rows'
import { favouriteCourses } from './tables'

export const favouriteIdOf = (courseId: number, { uid }: Somebody, db: Db) =>
  db.select().from(favouriteCourses).where(and(eq(favouriteCourses.uid, uid), eq(favouriteCourses.courseId, courseId))).get()?.id

/** Adds a favourite course. Adding it again changes nothing. */
export function favourCourse({ resId, tclassId }: CourseFavourite, { user, db }: Call) {
  const course = findCourse(resId)
  // The unique index on uid and courseId is what makes a repeat harmless; the first row stays,
  // with its first tclassId even if another subject is named now.
  db.insert(favouriteCourses).values({ uid: user.uid, courseId: course.id, tclassId: subjectToFile(course, tclassId) }).onConflictDoNothing().run()
}
