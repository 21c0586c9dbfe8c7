/*
 * Answers which courses a user has, with the progress in each. Purchase rights and studied lessons
 * are merged into one list of courses. The full list then takes out the courses that a combo
 * already shows, and the filtered list keeps those of one subject or exam.
 */
import { Course } from '@/api'
import type { MyCourseItem, StudiedCourse } from '@/api/course'
import { comboById } from '../../content/combos'
import type { Course as VideoCourse } from '../../content/courses'
import { courseById, lessonById, standsIn } from '../../content/courses'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { rightsTo } from '../purchase/rights'
import { coverOf } from './covers'
import { studiedIn, studiesOf } from './progress'
import { findCourse, ownsCourse } from './rights'
import { comboRow } from './rows'

/**
 * Progress is the share of lessons with a study row, in whole percent: 3 of 8 lessons give 37.5,
 * which is rounded to 38.
 */
const studied = ({ id, name, lessons }: VideoCourse, { user, db, origin }: Call): StudiedCourse => ({
  courseId: id,
  courseName: name,
  imgUrl: coverOf('course', id, origin),
  learnProgress: Math.round(100 * studiedIn(id, user, db).length / lessons.length),
})

/** The user's courses: first the bought ones, the newest first, then free ones that the user has begun. */
export function coursesOfUser({ user, db }: Call): VideoCourse[] {
  const bought = rightsTo('course', user, db).map(({ productId }) => productId).reverse()
  const begun = studiesOf(user, db).map(({ courseId }) => courseId)
  // The Set keeps the first place of a repeated id, so a course both bought and begun stays among
  // the bought ones. The filter matters for trials: watching one leaves a study row, but a course
  // with a price is listed only if the user has a right to it.
  return [...new Set([...bought, ...begun])]
    .flatMap(id => courseById(id) ?? [])
    .filter(course => course.price === 0 || ownsCourse(course, user, db))
}

function lastStudyOf(call: Call) {
  // The latest study comes first, because noteStudy writes a new row each time. Without any study
  // the result is undefined.
  const [last] = studiesOf(call.user, call.db)
  return last && { ...studied(findCourse(last.courseId), call), lastChapterName: lessonById(last.lessonId)?.name ?? '' }
}

/** Lists the user's combos and courses. The courses of a combo are listed only inside it. */
answer(Course.COURSE_LIST, (_, call) => {
  const courses = coursesOfUser(call)
  const comboIds = new Set(rightsTo('combo', call.user, call.db).map(({ productId }) => productId).reverse())
  const combos = [...comboIds].flatMap(id => comboById(id) ?? [])
  // This compares objects, not ids, so a combo must hold the very course objects that courseById
  // returns.
  const singles = courses.filter(course => !combos.some(combo => combo.courses.includes(course)))
  const datas: MyCourseItem[] = [
    ...combos.map((combo): MyCourseItem =>
      ({ productType: 'TC', combo: { ...comboRow(combo, call), userCourseList: combo.courses.map(course => studied(course, call)) } })),
    ...singles.map((course): MyCourseItem => ({ productType: 'KC', course: studied(course, call) })),
  ]
  // The two totals differ: with three courses, two of them inside one combo, totalCount is 2
  // entries and total is 3 courses.
  return { datas, totalCount: datas.length, total: courses.length, lastStudy: lastStudyOf(call) }
})

answer(Course.COURSE_LIST_BY_PARAM, ({ examId, tclassId }, call) => ({
  datas: coursesOfUser(call).filter(({ subject }) => standsIn(subject, tclassId || examId)).map(course => ({ course: studied(course, call) })),
}))
