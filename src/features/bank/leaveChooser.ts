import { BrandPages, Pages } from '@/config/pages'
import { back, getCurrentPages } from '@/shell/stack'
import { globalData } from '@/utils/comm/core/globalData'
import { route } from '@/utils/comm/core/route'

/** The pages that ask the user to choose an exam, by the name that they send as `sourcePage`. */
const CALLERS: Record<string, string> = {
  courseIndex: BrandPages.COURSE_TAB,
  courseList: BrandPages.COURSES,
  docIndex: BrandPages.MATERIALS_HOME,
  guideIndex: BrandPages.GUIDES_HOME,
  aiIndex: BrandPages.AI_HOME,
}

export const isForCourses = (sourcePage = '') => sourcePage === 'courseIndex' || sourcePage === 'courseList'

/** Number of steps back to the page of a link; 0 if this page is not open below the current one. */
export function stepsBackTo(link: string): number {
  const ending = link.split('/-').at(-1)!
  const pages = getCurrentPages()
  const at = pages.findIndex(({ record }) => record.path.endsWith(ending))
  return at < 0 ? 0 : pages.length - 1 - at
}

/** Opens the next page of a choice, which may follow the previous page so quickly that it would be taken for a double tap. */
export const goOn = (link: string) => route.toUrl(link, { isPreRep: false })

/** Goes back to a page if it is open below the current one, otherwise opens the page. */
export function returnTo(link: string) {
  const steps = stepsBackTo(link)
  if (steps) back(steps)
  else goOn(link)
}

/** Called after the choice of a subject: opens the page that asked for the choice, or else `home`. */
export function leaveChooser(sourcePage = '', home = Pages.BANK_HOME) {
  globalData.isSubject = true
  const isExamIndex = sourcePage === 'examIndex' && home === BrandPages.BANK_TAB
  returnTo(CALLERS[sourcePage] ?? (isExamIndex ? BrandPages.EXAM_HOME : home))
}
