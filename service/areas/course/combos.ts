/** Combos, and the classes in which combos and courses are listed. The code of such a class is its path. */
import { Course } from '@/api'
import type { CourseClass } from '@/api/course'
import type { ExamClass } from '../../content/catalogue'
import { classById, classesIn } from '../../content/catalogue'
import type { Combo } from '../../content/combos'
import { comboById, combos } from '../../content/combos'
import { courses, standsIn } from '../../content/courses'
import { pageOf } from '../../database/paging'
import { answer, refuse } from '../../http/answer'
import { sumOf } from '../../numbers'
import { mayUse } from '../purchase/rights'
import { isFreeForStudents } from './rights'
import { comboRow, courseRow } from './rows'

function introductionOf({ aim, courses, price, days }: Combo) {
  const apart = sumOf(courses, course => course.price)
  return `<p>${aim}</p><p>${courses.length}门课程同时开通，有效期${days}天，比单独购买节省${Math.round(100 - 100 * price / apart)}%。</p>`
}

answer(Course.GET_COMBON_LIST, ({ classCode, pageNum, pageSize }, call) => {
  const listed = combos.filter(({ examClass }) => examClass.classPath.startsWith(classCode ?? ''))
  return pageOf(listed.map(combo => comboRow(combo, call)), pageNum, pageSize)
})

answer(Course.COMBO_DETAIL, ({ id }, call) => {
  const combo = comboById(id) ?? refuse('NOT_FOUND', '套餐不存在或已下架')
  return {
    combo: { ...comboRow(combo, call), content: introductionOf(combo), courseList: combo.courses.map(course => courseRow(course, call)) },
    permision: !!call.visitor && mayUse('combo', combo.id, call.visitor, call.db),
  }
})

const classOf = ({ shortName, classPath }: ExamClass): CourseClass => ({ name: shortName, code: classPath })

/** The tree of classes, without empty ones. */
const treeOf = (filled: ExamClass[], parentId = 0): CourseClass[] => classesIn(parentId)
  .filter(({ id }) => filled.some(one => standsIn(one, id)))
  .map(node => ({ ...classOf(node), childClass: treeOf(filled, node.id) }))

answer(Course.GET_SUB_CLASS_TREE, ({ type, studentFree }) => treeOf(type === 'TC'
  ? combos.map(({ examClass }) => examClass)
  : courses.filter(course => studentFree !== 'Y' || isFreeForStudents(course)).map(({ subject }) => subject)))

answer(Course.GET_CLASSIFY_BY_ID, ({ classId }) => classOf(classById(classId) ?? refuse('NOT_FOUND', '分类不存在')))
