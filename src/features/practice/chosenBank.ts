import type { BankQuery } from '@/api/sequence'
import { Pages } from '@/config/pages'
import type { ExamClass } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'

/** Returns the chosen exam class. If there is none, the page for choosing a bank replaces the current page. */
export function requireExamClass(): ExamClass | null {
  const examClass = $cache.getExamClass()
  if (!examClass) route.toRoute($cache.isLoginSync() ? `${Pages.MY_BANKS}?spage=1` : Pages.CATALOGUE, 1)
  return examClass
}

/**
 * For pages that don't support banks of the user's own: if the user has chosen such a bank, chooses the last exam
 * of the service again. If there is no such exam, the catalogue replaces the current page.
 */
export function leaveOwnBank(): ExamClass | null {
  const examClass = $cache.getExamClass(true)
  if (!examClass && isOwnBankChosen()) route.toRoute(Pages.CATALOGUE, 1)
  return examClass
}

export const isOwnBankChosen = () => $cache.getExamClass()?.tikuType === 'person'

/** The fields that name a bank in a request. The id 0 means the chosen bank. */
export const bankQuery = (tclassId = 0, isOwn = isOwnBankChosen()): BankQuery =>
  isOwn ? { tclassId, tikuType: 'person' } : { tclassId, tikuType: 'system', provinceCode: $cache.getProvince().code }
