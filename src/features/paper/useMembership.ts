import { ref } from 'vue'
import { User } from '@/api'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** Whether the user has bought the bank of the chosen subject or exam; unknown at first. A purchase counts from the next show. */
export function useMembership() {
  const isMember = ref<boolean>()

  onShow(async () => {
    const exam = $cache.getExamClass()
    if (isMember.value || !exam?.tids?.length) return

    const banks = await $req.getData(User.AREA_LIST)
    if (banks) isMember.value = banks.some(({ tclassId }) => tclassId === exam.tid || tclassId === exam.sid)
  })

  return isMember
}
