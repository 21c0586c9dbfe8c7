import { Exam } from '@/api'
import { TestType } from '@/api/attempt'
import type { PaperItem } from '@/api/practice'
import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { Pages, PaperList } from '@/config/pages'
import { usePage } from '@/shell/page'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

const PAY_FIRST = { content: '此功能需付费，请购买', confirmText: '立即前往', payTipType: 'secretPaper' }

/** Handles a tap on a paper. For predicted and computer-based papers, the user's right is checked here, for others on the next page. */
export function useOpenPaper(pid: PaperList, tclassId: number) {
  const dialog = useDialog()
  const page = usePage()

  /** Offers the package with the predicted papers. If the subject has no such package, offers the bank. */
  async function offerPredicted() {
    if (await dialog.ask(PAY_FIRST) !== 'confirm') return

    const [pack] = await $req.getData(Exam.GET_ALL_TCLASS_BUY_AREA, { tclassId, areaName: '考前密押急救包', size: 1 }) ?? []
    if (!page.isTop()) return

    if (pack) route.toUrl(Pages.PACKAGE, { param: { id: pack.id, pageFrom: '考前密押页' } })
    else await examAuthHelper.toVip(tclassId, { sceneFrom: examAuthHelper.toSceneFrom(TestType.predicted) })
  }

  function mayOpen({ id: authId, price }: PaperItem): boolean | Promise<boolean> {
    switch (pid) {
      case PaperList.predicted:
        return examAuthHelper.checkPermission({ tclassId, testType: TestType.predicted, authId, onDenied: offerPredicted }, dialog)
      case PaperList.computer:
        return examAuthHelper.checkPermission({ tclassId, testType: TestType.mock, authId, price }, dialog)
      case PaperList.mock:
      case PaperList.past:
      case PaperList.points:
        return true
    }
  }

  return useBusy(async (paper: PaperItem) => {
    if (!await mayOpen(paper) || !page.isTop()) return

    if (pid === PaperList.computer) route.toUrl(Pages.EXAM_ROOM, { param: { id: paper.id } })
    else route.toUrl(Pages.PAPER, { param: { ptype: pid, id: paper.id } })
  }).run
}
