/** How courses and combos are sold. */
import { Course } from '@/api'
import { readTiers, savingOf, tierRate } from '@/api/prices'
import { comboById } from '../../content/combos'
import { configs } from '../../content/configs'
import type { Course as VideoCourse } from '../../content/courses'
import { courseById } from '../../content/courses'
import { answer, refuseShape } from '../../http/answer'
import { statusOf, takeOrder } from '../purchase/orders'
import { distinct, notForSale, priceOf, sell } from '../purchase/products'
import type { Item, OrderLine } from '../purchase/tables'
import { isSoldAlone } from './rows'

/** A course as something else includes it, for the time of that. */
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

  /** Several are cheaper together. */
  combined({ courseIdList = [] }) {
    const lines = distinct(courseIdList).map(courseLine)
    return { lines, saving: savingOf(priceOf(lines), tierRate(readTiers(configs.course_discount), lines.length)) }
  },
})

sell('combo', { couponType: 4 })

answer(Course.CREATE, (order, call) => {
  const lineOf = { KC: courseLine, TC: comboLine }
  if (!Object.hasOwn(lineOf, order.orderType)) refuseShape()

  return takeOrder({ lines: [lineOf[order.orderType](order.productId)] }, order, call)
})

answer(Course.INFO, ({ orderId }, call) => statusOf(orderId, call))
