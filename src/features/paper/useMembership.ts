import { ref } from 'vue'
import { fetchMembership } from '@/features/bank/membership'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

/** Whether the user is a member for the chosen subject; undefined at first. Checked each time the page shows, until it is true. */
export function useMembership() {
  const isMember = ref<boolean>()

  onShow(async () => {
    const exam = $cache.getExamClass()
    if (isMember.value || !exam?.tids?.length) return

    isMember.value = (await fetchMembership(exam))?.isMember ?? isMember.value
  })

  return isMember
}
