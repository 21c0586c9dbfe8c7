import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { Pages } from '@/config/pages'
import { usePage } from '@/shell/page'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { isOwnBankChosen, requireExamClass } from './chosenBank'

/** What the address of the sequence page says. */
type SetAddress = {
  testType: number
  /** The set opens behind this question. */
  lastQuestionId: number
  loreId?: number
  questionType?: number
  /** Without one, the chosen bank's. */
  tclassId?: number
  paperType?: number
}

/** The one way into a set of a bank, to be done question by question: the login, the right, the page. */
export function useOpenSet() {
  const dialog = useDialog()
  const page = usePage()

  return useBusy(async (set: SetAddress) => {
    if (!$cache.isLoginSync(true) || !(set.tclassId || requireExamClass())) return

    const access = { tclassId: set.tclassId ?? 0, testType: set.testType, authId: set.loreId }
    const isOpen = (!set.tclassId && isOwnBankChosen() && !set.loreId) || await examAuthHelper.checkPermission(access, dialog)
    if (isOpen && page.isTop()) route.toUrl(Pages.SEQUENCE, { param: set })
  }).run
}
