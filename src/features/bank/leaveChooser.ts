import { BANK_HOME, BANK_TAB, EXAM_INDEX } from '@/config/bankBrand'
import { back, getCurrentPages } from '@/shell/stack'
import { globalData } from '@/utils/comm/core/globalData'
import { route } from '@/utils/comm/core/route'

/** The pages that send the user to choose an exam, by the name that they give as `sourcePage`. */
export const CALLERS: Record<string, string> = {
  courseIndex: '/pages/-/course/index/index',
  courseList: '/sub/course/-/courseList/courseList',
  docIndex: '/pages/-/doc/index/index',
  guideIndex: '/pages/-/guide/index/index',
  aiIndex: '/pages/-/zhixue/index/index',
}

export const isForCourses = (sourcePage = '') => sourcePage === 'courseIndex' || sourcePage === 'courseList'

/** How many pages lie above the lowest one that a link stands for; 0 when it is not below the top. */
export function stepsBackTo(link: string): number {
  const ending = link.split('/-').at(-1)!
  const pages = getCurrentPages()
  const at = pages.findIndex(({ record }) => record.path.endsWith(ending))
  return at < 0 ? 0 : pages.length - 1 - at
}

/** A step of a choice may follow the one before at once; it is no double tap. */
export const goOn = (link: string) => route.toUrl(link, { isPreRep: false })

/** Back to a page if it lies below, else forward to it. */
export function returnTo(link: string) {
  const steps = stepsBackTo(link)
  if (steps) back(steps)
  else goOn(link)
}

/** After a subject was chosen: to the page that asked for one, or else to the home of the banks. */
export function leaveChooser(sourcePage = '', home = BANK_HOME) {
  globalData.isSubject = true
  const isExamIndex = sourcePage === 'examIndex' && home === BANK_TAB
  returnTo(CALLERS[sourcePage] ?? (isExamIndex ? EXAM_INDEX : home))
}
