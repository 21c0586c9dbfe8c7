import { TestMode } from '@/api/attempt'
import type { TestRecord } from '@/api/records'
import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { Pages } from '@/config/pages'
import { useOpenTest } from '@/features/paper/openTest'
import { isRenewed, renewedLesson } from '@/features/paper/renewedLesson'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { route } from '@/utils/comm/core/route'
import type { RecordScope } from './retake'
import { isPractice, resumptionOf, retakeOf } from './retake'

export interface RecordAction {
  text: string
  picture: string
  run: () => void
}

const GO_ON = { content: '有未完成的估分，是否继续？', confirmText: '继续估分', cancelText: '重新估分', isShowClose: true }

const action = (text: string, picture: string, run: () => void): RecordAction => ({ text, picture: `/my/csjl_${picture}.png`, run })

/** Returns a function that creates the buttons of a record. */
export function useRecordActions(scope: RecordScope) {
  const dialog = useDialog()
  const openTest = useOpenTest()
  const tikuType = Number(scope.isOwn)

  function retake(record: TestRecord, mode?: TestMode) {
    const { testType, tclassId: classId, classLoreid: loId, totalQuestion: questionCount } = record
    return openTest(isRenewed(testType) ? renewedLesson({ classId, loId, questionCount }) : retakeOf(record, scope, mode))
  }

  /** Estimates the score of a paper again. If there is an unfinished attempt, the user can continue with that instead. */
  const { run: estimateAgain } = useBusy(async (record: TestRecord) => {
    const { id: testId, pid, tclassId, newProvinceCode } = record
    const unfinished = await examAuthHelper.getLastTest({ tclassId, provinceCode: newProvinceCode, paperId: pid })
    const wish = unfinished ? await dialog.ask(GO_ON) : 'cancel'
    if (wish === 'cancel') route.toUrl(Pages.ESTIMATION, { param: { id: pid, testId } })
    if (wish === 'confirm') await openTest(resumptionOf({ ...record, id: Number(unfinished) }, scope))
  })

  return (record: TestRecord): RecordAction[] => {
    const { id: testId, testType, tclassId: pClassId } = record
    const [again, otherMode, picture] = isPractice(record) ? ['重新刷题', '刷题模式', 'st'] : ['重新考试', '考试模式', 'cz']
    const open = (page: string, param: Record<string, number>) => () => route.toUrl(page, { param })
    const toReport = open(Pages.REPORT, { testId, tikuType, isMyIndex: Number(scope.isMyIndex) })

    if (record.mode === 'gf') return [
      action('重新估分', 'bt', () => estimateAgain(record)),
      action('评估结果', picture, toReport),
    ]
    if (record.mode === 'bt2') return [
      action('重新背题', 'bt', () => retake(record, TestMode.recite)),
      action(otherMode, picture, () => retake(record)),
    ]
    if (record.iscomplete !== 1) return [
      action(again, picture, () => retake(record)),
      action('继续答题', 'bt', () => openTest(resumptionOf(record, scope))),
    ]
    return [
      action(again, picture, () => retake(record)),
      ...record.unscoredCount ? [action('继续估分', 'bt', open(Pages.ESTIMATION, { testId }))] : [],
      action('答案解析', 'dajx', open(Pages.ANSWER_KEY, { pClassId, testId, tikuType, testType })),
      action('测试报告', 'csbg', toReport),
    ]
  }
}
