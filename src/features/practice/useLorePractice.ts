import { Exam } from '@/api'
import type { LoreNode } from '@/api/practice'
import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { usePage } from '@/shell/page'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { WHOLE_COUNTRY } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

const BY_POINT = 3

const CLEAR = { content: '您是否要清除该知识点的做题记录？若有子级知识点，则一同清除。', confirmText: '确定', cancelText: '取消' }

/** What the rows of `LoreRows` do for the chosen subject. */
export function useLorePractice(onCleared: () => void) {
  const dialog = useDialog()
  const page = usePage()

  async function practise({ loId, lastQuestionId = 0 }: LoreNode) {
    if (!$cache.isLoginSync(true)) return
    if (!await examAuthHelper.checkPermission({ tclassId: 0, testType: BY_POINT, authId: loId }, dialog) || !page.isTop()) return

    route.toUrl('/sub/exam/main/test/test1', { param: { testType: BY_POINT, lastQuestionId, loreId: loId } })
  }

  async function clear({ loId }: LoreNode) {
    if (await dialog.ask(CLEAR) !== 'confirm') return

    const { code: provinceCode = WHOLE_COUNTRY.code } = $cache.getProvince()
    const { resultCode, resultMsg } = await $req.post(Exam.CLEAR_LORE_TEST, { tclassId: 0, provinceCode, loid: loId, isJingpin: 0 })
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg || '系统错误，请重试')

    layer.info('清除成功')
    onCleared()
  }

  return { practise: useBusy(practise).run, clear: useBusy(clear).run }
}
