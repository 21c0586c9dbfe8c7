import { ref } from 'vue'
import { frameOut } from '@/shell/frame'
import { onLoad } from '@/shell/page'
import { getTclassIdProvince, loadPageSubject } from '@/utils/bus/comm/examSubject'

/**
 * True as soon as the page can load its products: after its first frame, because the page should open without delay, and
 * after the exam in a shared link has become the user's current exam.
 */
export function useLinkedExam() {
  const isReady = ref(false)

  onLoad(async (query) => {
    await frameOut()
    if (query.sid) {
      await getTclassIdProvince(query.sid)
      await loadPageSubject(query)
    }
    isReady.value = true
  })

  return isReady
}
