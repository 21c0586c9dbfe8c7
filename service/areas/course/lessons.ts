/** The lessons of a course. Videos and handouts are only for users who may watch the lesson. */
import { Course } from '@/api'
import type { LessonHandout } from '@/api/course'
import type { Unit } from '../../content/courses'
import { courseById, courseIdOf, CourseKind, courses, lessonsWithSlides } from '../../content/courses'
import { materials } from '../../content/materials'
import { pointById } from '../../content/pool'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { openExercises } from '../paper/exercises'
import { linkPoints } from '../practice/points'
import { handoutAddress, playInfo, vidOf } from '../video/play'
import { noteStudy } from './progress'
import { findCourse, mayWatch, openLesson } from './rights'
import { chaptersOf, videoOf } from './rows'

answer(Course.CHAPTER_LIST, ({ courseId }, call) => chaptersOf(findCourse(courseId), call))

/** Marks a lesson as studied by the user. Trials can be watched without a login; then nothing is stored. */
answer(Course.ADDSTUDY, ({ chapterId }, call) => {
  const lesson = openLesson(chapterId, call)
  if (call.visitor) noteStudy(lesson, call.visitor, call.db)
  return true
})

answer(Course.PLAY_AUTH, ({ chapterId }, call) => playInfo(videoOf(openLesson(chapterId, call)), call))

/** The lessons that can be downloaded. Only lessons in the video cloud can. */
answer(Course.PLAY_BLW_AUTHS, ({ courseId }, call) => Object.fromEntries(findCourse(courseId).lessons
  .filter(lesson => mayWatch(lesson, call) && !videoOf(lesson).source)
  .map(lesson => [lesson.id, { vid: vidOf(videoOf(lesson)), videoTitle: lesson.name }])))

/** The handouts of a lesson: its slides, or the study materials for its section if it has no slides. */
function handoutsOf(lesson: Unit, call: Call): LessonHandout[] {
  const { id: chapterId, name, pointId } = lesson
  if (lessonsWithSlides.includes(lesson)) {
    const materialUrl = mayWatch(lesson, call) ? handoutAddress(videoOf(lesson), call) : undefined
    return [{ id: chapterId, chapterId, materialTitle: `${name}讲义`, materialAttr: 'file', materialUrl }]
  }
  return materials
    .filter(material => pointId && material.pointId === pointId)
    .map(({ id, title, kind }) => ({ id, chapterId, materialTitle: title, materialAttr: kind }))
}

answer(Course.MATERIAL_LIST, ({ courseId }, call) => findCourse(courseId).lessons.flatMap(lesson => handoutsOf(lesson, call)))

/** Links each knowledge point to its lesson in the lectures of the subject. */
linkPoints((pointId) => {
  const lectures = courseById(courseIdOf(pointById(pointId)!.subjectId, CourseKind.lectures))
  const lesson = lectures?.lessons.find(one => one.pointId === pointId)
  return lesson && { courseId: lesson.courseId, chapterId: lesson.id }
})

openExercises((pointId, call) => courses.some(({ lessons }) => lessons.some(lesson => lesson.pointId === pointId && mayWatch(lesson, call))))
