/*
 * Decides where a tap on a paper leads, by the paper's status: to the paper, to an estimation or
 * to the report. If the brand has its own estimation page, permission and unfinished attempts are
 * handled here; otherwise openTest receives the same access and last-attempt data.
 */
import { TestMode, TestType } from '@/api/attempt'
import type { EstimationPaper } from '@/api/paper'
import { EstimationStatus } from '@/api/paper'
import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { Pages } from '@/config/pages'
import { estimationBrand } from '@/config/paperBrand'
import { useOpenTest } from '@/features/paper/openTest'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'

const CONTINUE = { content: '有未完成的估分，是否继续？', confirmText: '继续估分', cancelText: '重新开始', isShowClose: true }

const accessTo = ({ id, classid }: EstimationPaper) => ({ tclassId: classid, testType: TestType.past, authId: id, mode: TestMode.exam })
/**
 * The province is read at each tap, so a change of region counts at once.
 */
const lastAt = ({ id, classid }: EstimationPaper) => ({ tclassId: classid, provinceCode: $cache.getProvince().code, paperId: id })

/** Handles a tap on the button of a paper. */
export function usePaperAction() {
  const { ownPage } = estimationBrand
  const dialog = useDialog()
  const openTest = useOpenTest()

  /** Opens the estimation, or continues an unfinished one. The user is asked first only if the paper has changed since. */
  async function estimateOnOwnPage(paper: EstimationPaper) {
    // Login is checked first, and without it no permission is requested.
    if (!$cache.isLoginSync(true) || !await examAuthHelper.checkPermission(accessTo(paper), dialog)) return

    const unfinished = await examAuthHelper.getLastTest(lastAt(paper))
    // Without a question the wish is "confirm", which covers both a first estimation and an
    // unfinished one of an unchanged paper.
    const wish = unfinished && paper.isUpdate ? await dialog.ask(CONTINUE) : 'confirm'
    // Closing the dialog stays on the page. Starting again opens the page without a testId, as
    // does a paper with nothing unfinished.
    if (wish !== 'close') route.toUrl(ownPage, { param: { id: paper.id, testId: (wish === 'confirm' && unfinished) || undefined } })
  }

  const estimateInTest = (paper: EstimationPaper) => openTest({
    access: accessTo(paper),
    paper: paper.id,
    last: lastAt(paper),
    query: { mode: TestMode.exam, testType: TestType.past, type: 1, pClassId: paper.classid },
  })

  function viewReport({ id, testId }: EstimationPaper) {
    if (ownPage) route.toUrl(ownPage, { param: { id, testId, isFinsh: 1 }, isLogin: 1 })
    else route.toUrl(Pages.REPORT, { param: { testId, tikuType: 0, isMyIndex: 0 }, isLogin: 1 })
  }

  // One wrapper covers all three actions, so they share a single busy state.
  return useBusy(async (paper: EstimationPaper) => {
    switch (paper.showStatus) {
      case EstimationStatus.practise: return route.toUrl(Pages.PAPER, { param: { id: paper.id } })
      case EstimationStatus.estimate: return ownPage ? estimateOnOwnPage(paper) : estimateInTest(paper)
      case EstimationStatus.estimated: return viewReport(paper)
    }
  }).run
}
