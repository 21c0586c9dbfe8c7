/** Answers for the page of a course. */
import { eq } from 'drizzle-orm'
import { Course, Exam } from '@/api'
import { toYuan } from '@/api/prices'
import { classesOnPath } from '../../content/catalogue'
import type { Course as VideoCourse } from '../../content/courses'
import { pointById, questionsOf } from '../../content/pool'
import { answer } from '../../http/answer'
import { timeText } from '../../time'
import { FREE_QUESTIONS } from '../paper/exercises'
import { rightsTo } from '../purchase/rights'
import { serviceContacts } from '../purchase/tables'
import { favouriteIdOf } from './favourites'
import { studiedIn } from './progress'
import { findCourse } from './rights'
import { courseRow } from './rows'

const introductionOf = ({ aim, audience, teacher, subject, chapters }: VideoCourse) => [
  `<p>${aim}</p>`,
  `<p><b>适合人群：</b>${audience}</p>`,
  `<p><b>主讲老师：</b>${teacher}，多年讲授《${subject.name}》。</p>`,
  `<p><b>课程内容：</b></p><ul>${chapters.map(({ name }) => `<li>${name}</li>`).join('')}</ul>`,
].join('')

answer(Course.DETAIL, ({ id }, call) => {
  const { visitor, db } = call
  const course = findCourse(id)
  const row = courseRow(course, call)
  const classes = classesOnPath(course.subject.classPath)
  const ends = visitor ? rightsTo('course', visitor, db).filter(right => right.productId === course.id).map(right => right.until) : []
  const favoriteId = visitor && favouriteIdOf(course.id, visitor, db)
  return {
    course: {
      ...row,
      content: introductionOf(course),
      originalPrice: toYuan(course.listPrice),
      lecturerNames: course.teacher,
      tclassPaths: course.subject.classPath,
      classPathIds: classes.map(({ id }) => id).join(),
      classifyList: classes.filter(({ level }) => level <= 2).map(({ id, classPath }) => ({ id, code: classPath })),
    },
    isBuy: row.hasBuy,
    expireTime: ends.length ? timeText(Math.max(...ends)) : undefined,
    isFavorite: !!favoriteId,
    favoriteId,
    lastStudyChapterId: studiedIn(course.id, visitor, db)[0],
  }
})

answer(Course.GET_IS_ADD_KEFU_WEIXIN, (_, { visitor, db }) =>
  visitor && db.select().from(serviceContacts).where(eq(serviceContacts.uid, visitor.uid)).get() ? 'Y' : 'N')

/** The exercise after a lesson. It is so short that users can answer it without the bank. */
answer(Exam.COURSE_PAPER, ({ loId, provinceCode: region }) => {
  const point = pointById(loId)
  const count = point ? questionsOf(point.subjectId, { region, pointId: point.id }).length : 0
  return point && count ? { paperName: `${point.name}课后练习`, count: Math.min(count, FREE_QUESTIONS) } : {}
})
