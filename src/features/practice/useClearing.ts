import { Exam } from '@/api'
import type { Clearing } from '@/api/sequence'
import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { sendProgress } from '@/features/paper/unsentProgress'

/** The records that can be cleared, each with its endpoint and the question that the user has to confirm. */
const RECORDS = {
  point: [Exam.CLEAR_LORE_TEST, '您是否要清除该知识点的做题记录？若有子级知识点，则一同清除。'],
  allPoints: [Exam.CLEAR_LORE_TEST, '您是否要清除知识点的做题记录，包括已做题数、错题数和正确率。'],
  pointsWithRule: [Exam.CLEAR_LORE_TEST, '您是否要清除考点练习的操作记录，包括刷题数量、正确率、出题规则等。'],
  sequence: [Exam.CLEAR_SEQUENCE_TEST, '您是否要清除顺序练习的做题记录，包括已做题数、错题数和正确率。'],
  type: [Exam.CLEAR_SEQUENCE_TEST, '您是否要清除该题型专练所有题型的做题记录。'],
  allTypes: [Exam.CLEAR_SEQUENCE_TEST, '您是否要清除题型专练所有题型的做题记录。'],
  subject: [Exam.CLEAR_CLASS_TEST, '您是否要清除自己所有的操作记录，包括刷题数量、正确率、出题规则等。'],
} as const

export type Records = keyof typeof RECORDS

/** Clears practice records, after a login and the user's confirmation, and tells the user whether that has worked. */
export function useClearing(onCleared: () => unknown) {
  const dialog = useDialog()

  return useBusy(async (records: Records, fields: Clearing) => {
    const [endpoint, content] = RECORDS[records]
    if (!$cache.isLoginSync(true) || await dialog.ask({ content }) !== 'confirm') return

    await sendProgress() // answers that reach the service after the clearing would bring records back
    const { resultCode, resultMsg } = await $req.post(endpoint, fields)
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg || '系统错误，请重试！')

    layer.info('清除成功')
    globalData.refreshModule = 'xxjh|kdlx'
    onCleared()
  }).run
}
