/** Courses that are sold together: the three stages of a subject, and the lectures on all subjects of an exam. */
import { sumOf } from '../numbers'
import type { ExamClass } from './catalogue'
import { classes } from './catalogue'
import type { Course } from './courses'
import { CourseKind, coursesOf } from './courses'

export interface Combo {
  /** The id of the exam or subject that the courses are about. */
  id: number
  examClass: ExamClass
  title: string
  name: string
  courses: Course[]
  /** In fen. */
  price: number
  days: number
  aim: string
}

const STAGES: number[] = [CourseKind.lectures, CourseKind.exercises, CourseKind.sprint]

/** About 30 % less than the sum of the courses. The price ends in 9 yuan. */
const priceOf = (courses: Course[]) => Math.round(sumOf(courses, ({ price }) => price) * 0.7 / 1000) * 1000 - 100

function comboOf(examClass: ExamClass): Combo[] {
  const isExam = examClass.level === 2
  const courses = coursesOf(examClass.id).filter(({ kind }) => isExam ? kind === CourseKind.lectures : STAGES.includes(kind))
  if (courses.length < 2) return []

  const title = isExam ? '全科精讲套餐' : '全程套餐'
  return [{
    id: examClass.id,
    examClass,
    title,
    name: isExam ? examClass.name + title : courses[0].name.replace(courses[0].title, title),
    courses,
    price: priceOf(courses),
    days: 365,
    aim: isExam ? '各科教材精讲一次配齐，适合同年报考全部科目的考生。' : '先精讲、再做题、考前冲刺，三个阶段陪你学完一门科目。',
  }]
}

export const combos = classes
  .filter(({ level }) => level > 1)
  .flatMap(comboOf)
  .sort((one, other) => one.examClass.classPath.localeCompare(other.examClass.classPath))

export const comboById = (id: number | string) => combos.find(combo => combo.id === Number(id))
