import { isRegionFirst } from '@/config/brand'
import { Pages } from '@/config/pages'
import { useBankVisit } from '@/features/bank/useBankVisit'
import type { ExamClass } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'

/** Courses can be browsed before any exam is chosen. */
const NO_CLASS: ExamClass = {
  cid: 0, cname: '', sid: 0, sname: '', tikuType: 'system', tids: [], tid: 0, tIndex: 0, tclassPath: '', tclassName: '', tCode: '',
}

/** Subject, region and user of a page of courses, at each of its shows. `requireChoices` sends away who has yet to choose. */
export const useCourseVisit = (requireChoices = () => true) =>
  useBankVisit({ requireClass: () => requireChoices() ? $cache.getExamClass(true) ?? NO_CLASS : null })

/** Opens the subjects of the exam or, without one, the catalogue. Both lead back to the page that is named. */
export function chooseSubject({ sid, sname }: ExamClass, sourcePage: 'courseIndex' | 'courseList') {
  if (isRegionFirst()) route.toUrl(Pages.SUBJECTS, { param: { sourcePage } })
  else if (sid) route.toUrl(Pages.SUBJECTS, { param: { sourcePage, sid, sname } })
  else route.toUrl(Pages.CATALOGUE, { param: { sourcePage } })
}
