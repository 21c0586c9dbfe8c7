/** The texts and pictures of courses on cards and in rows. */
import type { CourseItem } from '@/api/course'
import { brand } from '@/config/brand'
import { Pages } from '@/config/pages'
import { siteConfig } from '@/config/siteConfig'
import { isOnSale } from '@/features/bank/lessons'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { $view } from '@/utils/comm/core/view'

export const COURSES_TITLE = `${siteConfig.appName}课程`

export const coverOf = ({ imgUrl }: { imgUrl?: string }) => $view.setImgSrc(imgUrl || '/comm/courseDefault.png')

export const isFree = ({ feeType }: CourseItem) => feeType === 'free'

/** The text for an amount in yuan. Other than `getPriceUnit`, it also has a text for 0. */
export const courseAmountText = (yuan = 0) => `${$view.getPriceUnit(yuan) || ($cache.getSystemInfo().isIos ? `0${brand.coinName}` : '¥0')}`

/** The text for the price of a course; empty if the course is sold only in packages. */
export function coursePrice(course: CourseItem, { hidesZero = false } = {}) {
  if (!isOnSale(course)) return ''
  if (isFree(course)) return '免费'
  return hidesZero && !course.price ? '' : courseAmountText(course.price)
}

export function actionOf(course: CourseItem, whenFree = '观看') {
  if (isFree(course)) return whenFree
  return course.tryPlayChapterId ? '试看' : '购买'
}

export const openCombo = ({ id }: { id: number }) => route.toUrl(Pages.COMBO, { param: { id } })
