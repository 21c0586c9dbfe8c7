import type { CourseCombo, CourseRecord } from '@/api/course'

/** The course or combo on the checkout page. Coupons use the same values for `type`. */
export interface CourseProduct extends Pick<CourseRecord, 'id' | 'name' | 'imgUrl' | 'price' | 'useDay' | 'classPathIds'> {
  type: typeof COURSE | typeof COMBO
  /** Number of lessons in a course, or number of courses in a combo. */
  videoNum?: number
}

export const COURSE = 3
export const COMBO = '4'

export const comboProduct = ({ id, name, imgUrl, price, courseNum }: CourseCombo): CourseProduct =>
  ({ type: COMBO, id, name, imgUrl, price, videoNum: courseNum })
