import { isRegionFirst } from '@/config/brand'
import { Pages } from '@/config/pages'
import { useBankVisit } from '@/features/bank/useBankVisit'
import type { ExamClass } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'

/** For users who have not chosen an exam. They can look at courses, too. */
const NO_CLASS: ExamClass = {
  cid: 0, cname: '', sid: 0, sname: '', tikuType: 'system', tids: [], tid: 0, tIndex: 0, tclassPath: '', tclassName: '', tCode: '',
}

/** `useBankVisit` for a page about courses. `requireChoices` returns false after opening a page on which the user has to choose first. */
export const useCourseVisit = (requireChoices = () => true) =>
  useBankVisit({ requireClass: () => requireChoices() ? $cache.getExamClass(true) ?? NO_CLASS : null })

/** Opens the list of subjects or, without an exam, the catalogue. After the choice, the user returns to `sourcePage`. */
export function chooseSubject({ sid, sname }: ExamClass, sourcePage: 'courseIndex' | 'courseList') {
  if (isRegionFirst()) route.toUrl(Pages.SUBJECTS, { param: { sourcePage } })
  else if (sid) route.toUrl(Pages.SUBJECTS, { param: { sourcePage, sid, sname } })
  else route.toUrl(Pages.CATALOGUE, { param: { sourcePage } })
}
