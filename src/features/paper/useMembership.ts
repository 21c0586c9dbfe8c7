import { ref } from 'vue'
import { fetchMembership } from '@/features/bank/membership'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

/** Whether the user is a member of the chosen subject's bank; unknown at first. A purchase counts from the next show. */
export function useMembership() {
  const isMember = ref<boolean>()

  onShow(async () => {
    const exam = $cache.getExamClass()
    if (isMember.value || !exam?.tids?.length) return

    isMember.value = (await fetchMembership(exam))?.isMember ?? isMember.value
  })

  return isMember
}
