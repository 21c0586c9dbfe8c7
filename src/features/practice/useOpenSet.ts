import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { Pages } from '@/config/pages'
import { usePage } from '@/shell/page'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { isOwnBankChosen, requireExamClass } from './chosenBank'

/** The fields in the address of the sequence page. */
type SetAddress = {
  testType: number
  /** The set opens at the question after this one. */
  lastQuestionId: number
  loreId?: number
  questionType?: number
  /** Missing for the chosen bank. */
  tclassId?: number
  paperType?: number
}

/** Opens a set of questions that are answered one by one, if the user is logged in and has the right to practise them. */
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
