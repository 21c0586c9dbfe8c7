import type { BankQuery } from '@/api/sequence'
import { Pages } from '@/config/pages'
import type { ExamClass } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'

/** The exam class; without one the page gives way to the choice of a bank. */
export function requireExamClass(): ExamClass | null {
  const examClass = $cache.getExamClass()
  if (!examClass) route.toRoute($cache.isLoginSync() ? `${Pages.MY_BANKS}?spage=1` : Pages.CATALOGUE, 1)
  return examClass
}

/**
 * The exam class for a page that only the service's banks have: behind a bank of the user's own, the last of them is
 * chosen again. Without any, the page gives way to the choice.
 */
export function leaveOwnBank(): ExamClass | null {
  const examClass = $cache.getExamClass(true)
  if (!examClass && isOwnBankChosen()) route.toRoute(Pages.CATALOGUE, 1)
  return examClass
}

export const isOwnBankChosen = () => $cache.getExamClass()?.tikuType === 'person'

/** How a request names a bank; 0 is the chosen one. */
export const bankQuery = (tclassId = 0, isOwn = isOwnBankChosen()): BankQuery =>
  isOwn ? { tclassId, tikuType: 'person' } : { tclassId, tikuType: 'system', provinceCode: $cache.getProvince().code }
