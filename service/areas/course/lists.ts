/** Lists of courses, and the search for them. */
import { Course, Exam } from '@/api'
import type { BrandCourseQuery, CourseFilter } from '@/api/course'
import type { PageQuery } from '@/api/endpoint'
import { findNamed } from '@/api/findNamed'
import { classByCode, examOf } from '../../content/catalogue'
import type { Course as VideoCourse } from '../../content/courses'
import { CourseKind, coursesOf, namesOfCourse } from '../../content/courses'
import { pageOf } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { isFreeForStudents } from './rights'
import { courseRow, isSoldAlone } from './rows'

/** The kinds of courses that a subject shows first. */
const FEATURED: number[] = [CourseKind.lectures, CourseKind.guide, CourseKind.exercises]
const AT_A_GLANCE = 6

/** A search for free courses in general, such as "免费的网课". */
const ANY_FREE = /^\s*免费[的网视频课程\s]*$/

type Ranking = (one: VideoCourse, other: VideoCourse) => number

/** The courses that match a filter: in the order of `ranking`, or the closest ones first if the filter has a name. */
function matching({ tclassId, classCode, provinceCode, name, feeType, studentFree, excludeYk }: CourseFilter, ranking: Ranking = () => 0) {
  const found = coursesOf(tclassId, provinceCode).filter(course =>
    course.subject.classPath.startsWith(classCode ?? '')
    && (!feeType || (feeType === 'free') === (course.price === 0))
    && (studentFree !== 'Y' || isFreeForStudents(course))
    && (!excludeYk || isSoldAlone(course))).sort(ranking)
  if (!name) return found

  return ANY_FREE.test(name) ? found.filter(({ price }) => !price) : findNamed(found, name, namesOfCourse)
}

function pageOfCourses(found: VideoCourse[], { pageNum, pageSize }: PageQuery, call: Call) {
  const { datas, totalCount } = pageOf(found, pageNum, pageSize)
  return { datas: datas.map(course => courseRow(course, call)), totalCount }
}

const brandList = (ranking: Ranking) => ({ page, limit, areaCode, ...filter }: BrandCourseQuery, call: Call) =>
  pageOfCourses(matching({ ...filter, provinceCode: areaCode }, ranking), { pageNum: page, pageSize: limit }, call)

answer(Course.GET_COURSE_LIST, (ask, call) => pageOfCourses(matching(ask), ask, call))
answer(Course.GET_HOT_COURSE_MC, brandList((one, other) => other.learners - one.learners))
answer(Course.GET_INTEREST_RECOM_COURSE_DATA_MC, brandList((one, other) => one.kind - other.kind))

/** Featured courses of a subject. Without a subject, they are the lectures of several subjects. */
for (const endpoint of [Course.GET_JINGPIN_COURSE, Course.GET_SITE_JINGPIN_COURSE]) {
  answer(endpoint, ({ tclassId, areaCode }, call) => coursesOf(tclassId, areaCode)
    .filter(({ kind }) => tclassId ? FEATURED.includes(kind) : kind === CourseKind.lectures)
    .slice(0, AT_A_GLANCE)
    .map(course => courseRow(course, call)))
}

/** The subject's other courses, then those of the other subjects of its exam. */
answer(Course.GET_TCLASS_RELATE_COURSES, ({ tclassId, areaCode }, call) => {
  const own = tclassId ? coursesOf(tclassId, areaCode).filter(({ kind }) => !FEATURED.includes(kind)) : []
  const others = coursesOf(examOf(tclassId)?.id, areaCode)
    .filter(({ subject, kind }) => tclassId ? subject.id !== Number(tclassId) : kind === CourseKind.guide)
  return [...own, ...others].slice(0, AT_A_GLANCE).map(course => courseRow(course, call))
})

for (const endpoint of [Course.GET_COURSE_LIST_BY_TIKU_EXAM_SUBJECT_ID, Course.GET_EXAM_COURSE_LIST]) {
  answer(endpoint, ({ tclassId2, tclassId3, areaCode }, call) =>
    coursesOf(tclassId3 || tclassId2, areaCode).map(course => courseRow(course, call)))
}

answer(Course.GET_COURSE_COUNT_BY_TIKU_CLASS_ID, ({ tclassId }) => coursesOf(tclassId).length)

/** The lectures of a subject, since they follow its knowledge points. */
answer(Exam.GET_LORE_TREE_RELATE_COURSE, ({ code }, call) => {
  const subject = code ? classByCode(code) : undefined
  return subject ? coursesOf(subject.id).filter(({ kind }) => kind === CourseKind.lectures).map(course => courseRow(course, call)) : []
})
