/** How courses and combos are sold. */
import { Course } from '@/api'
import { readTiers, savingOf, tierRate } from '@/api/prices'
import { comboById } from '../../content/combos'
import { configs } from '../../content/configs'
import type { Course as VideoCourse } from '../../content/courses'
import { courseById } from '../../content/courses'
import { STUDENT_COURSE_SHARE } from '../../content/students'
import { answer, refuse, refuseShape } from '../../http/answer'
import type { Person } from '../account/tables'
import { takeOrder } from '../purchase/ordering'
import { statusOf } from '../purchase/orders'
import { distinct, notForSale, priceOf, sell } from '../purchase/products'
import type { Goods, Item, OrderLine } from '../purchase/tables'
import { isSoldAlone } from './rows'

/** A course as part of another product, for the days of that product. */
export const courseItem = ({ id, name }: VideoCourse, days: number): Item => ({ kind: 'course', productId: id, name, days })

export function courseLine(id: number): OrderLine {
  const course = courseById(id)
  return course?.price && isSoldAlone(course) ? { ...courseItem(course, course.days), price: course.price } : notForSale()
}

export function comboLine(id: number): OrderLine {
  const { id: productId, name, price, days, courses } = comboById(id) ?? notForSale()
  return { kind: 'combo', productId, name, price, days, includes: courses.map(course => courseItem(course, days)) }
}

sell('course', {
  couponType: 3,

  /** Several courses are cheaper together. */
  combined({ courseIdList = [] }) {
    const lines = distinct(courseIdList).map(courseLine)
    return { lines, saving: savingOf(priceOf(lines), tierRate(readTiers(configs.course_discount), lines.length)) }
  },
})

sell('combo', { couponType: 4 })

/**
 * The goods at the student price. Normally the line itself gets cheaper, so that a coupon applies to the lower
 * price. In a group all members buy the same line, so there the discount is a separate saving.
 */
function forStudent(line: OrderLine, isForGroup: boolean, { isStudent }: Person): Goods {
  if (!isStudent || line.kind !== 'course') refuse('STUDENT_ERROR', '大学生优惠仅限认证学生购买单门课程')

  const saving = savingOf(line.price, STUDENT_COURSE_SHARE)
  return isForGroup ? { lines: [line], saving } : { lines: [{ ...line, price: line.price - saving }] }
}

answer(Course.CREATE, (order, call) => {
  const lineOf = { KC: courseLine, TC: comboLine }
  if (!Object.hasOwn(lineOf, order.orderType)) refuseShape()

  const line = lineOf[order.orderType](order.productId)
  return takeOrder(order.asStudent ? forStudent(line, !!order.group, call.user) : { lines: [line] }, order, call)
})

answer(Course.INFO, ({ orderId }, call) => statusOf(orderId, call))
