import { computed } from 'vue'
import { Exam } from '@/api'
import { TestMode, TestType } from '@/api/attempt'
import { useBusy } from '@/composables/useBusy'
import { Pages } from '@/config/pages'
import { useBankSection } from '@/features/bank/useBankVisit'
import { PageType, useOpenTest } from '@/features/paper/openTest'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** This week's test of the chosen subject, for pages that call `useBankVisit`. */
export function useWeeklyTest() {
  const openTest = useOpenTest()
  const { model, status, isSettled, reload }
    = useBankSection(({ examClass }) => $req.getData(Exam.GET_MOKAO, { tclassId: examClass.tid }), ['show', 'login'])

  /** Opens the test, or its report if the user has handed it in. */
  const { run: open } = useBusy(async () => {
    if (status.value) await reload() // the earlier reply may not contain the test that the user has just handed in
    if (status.value === 'load') return // the user has chosen another subject
    if (status.value === 'fail') return layer.loadFailed()

    const [test] = model.value ?? []
    if (!test?.id) return layer.info('当前科目暂不支持每周一测')
    if (test.testId) return route.toUrl(Pages.REPORT, { param: { testId: test.testId } })

    await openTest({
      paper: test.id,
      last: { lianxiId: test.id, tclassId: test.classid, provinceCode: $cache.getProvince().code },
      query: { mode: TestMode.exam, testType: TestType.weekly, type: PageType.periodic, pClassId: test.classid },
    })
  })

  return { isSettled, isMissing: computed(() => model.value?.length === 0), open }
}
