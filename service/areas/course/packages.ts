/** The courses of study packages. */
import { Exam } from '@/api'
import { courseById, courseIdOf, CourseKind } from '../../content/courses'
import { answer } from '../../http/answer'
import { idsIn } from '../../http/protocol'
import { packWith } from '../bank/packages'
import { coverOf } from './covers'
import { courseItem } from './product'
import { chaptersOf, courseRow, platIdOf } from './rows'

/**
 * The order of these kinds is the order of the courses in a package.
 */
const PACKED = [CourseKind.lectures, CourseKind.exercises, CourseKind.sprint, CourseKind.coached]

// A kind for which the subject has no course adds nothing, since flatMap drops the empty array.
// The price is passed on as stored, whereas courseRow converts it with toYuan.
packWith('course', subjectId => PACKED.flatMap(kind => courseById(courseIdOf(subjectId, kind)) ?? []).map(course => ({
  ...courseItem(course, course.days),
  price: course.price,
  imgUrl: coverOf('course', course.id, ''),
  platId: platIdOf(course),
  lessonCount: course.lessons.length,
})))

// Unknown ids are left out instead of refusing the whole request.
answer(Exam.GET_AREA_GROUP_COURSE_DETAIL, ({ courseIds }, call) => idsIn(courseIds)
  .flatMap(id => courseById(id) ?? [])
  .map(course => ({ ...courseRow(course, call), chapterList: chaptersOf(course, call) })))
