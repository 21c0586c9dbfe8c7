import { expect, it } from 'vitest'
import type { CourseItem } from '@/api/course'
import { actionOf, coursePrice } from './courseView'

it.each<[Partial<CourseItem>, string, string]>([
  [{ feeType: 'pay', price: 99.999 }, '¥100', '购买'],
  [{ feeType: 'pay', price: 12.5, tryPlayChapterId: 7 }, '¥12.5', '试看'],
  [{ feeType: 'pay', price: 0 }, '¥0', '购买'],
  [{ feeType: 'free', price: 30, tryPlayChapterId: 7 }, '免费', '观看'],
  [{ feeType: 'pay', price: 599, platId: 24 }, '', '购买'],
])('shows the course %o with the price "%s" and the action "%s"', (fields, price, action) => {
  const course = { id: 1, name: '', ...fields }
  expect([coursePrice(course), actionOf(course)]).toEqual([price, action])
})
