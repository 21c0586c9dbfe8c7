import type { CourseCombo, CourseRecord } from '@/api/course'

/** What the checkout sells. The kinds are those of the coupons. */
export interface CourseProduct extends Pick<CourseRecord, 'id' | 'name' | 'imgUrl' | 'price' | 'useDay' | 'classPathIds'> {
  type: typeof COURSE | typeof COMBO
  /** The lessons of a course, or the courses of a combo. */
  videoNum?: number
}

export const COURSE = 3
export const COMBO = '4'

export const comboProduct = ({ id, name, imgUrl, price, courseNum }: CourseCombo): CourseProduct =>
  ({ type: COMBO, id, name, imgUrl, price, videoNum: courseNum })
