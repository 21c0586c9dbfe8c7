import { BrandPages, Pages } from '@/config/pages'
import { back, getCurrentPages } from '@/shell/stack'
import { globalData } from '@/utils/comm/core/globalData'
import { route } from '@/utils/comm/core/route'

/** The pages that send the user to choose an exam, by the name that they give as `sourcePage`. */
const CALLERS: Record<string, string> = {
  courseIndex: BrandPages.COURSE_TAB,
  courseList: BrandPages.COURSES,
  docIndex: BrandPages.MATERIALS_HOME,
  guideIndex: BrandPages.GUIDES_HOME,
  aiIndex: BrandPages.AI_HOME,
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
export function leaveChooser(sourcePage = '', home = Pages.BANK_HOME) {
  globalData.isSubject = true
  const isExamIndex = sourcePage === 'examIndex' && home === BrandPages.BANK_TAB
  returnTo(CALLERS[sourcePage] ?? (isExamIndex ? BrandPages.EXAM_HOME : home))
}
