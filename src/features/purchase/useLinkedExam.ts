import { ref } from 'vue'
import { frameOut } from '@/shell/frame'
import { onLoad } from '@/shell/page'
import { getTclassIdProvince, loadPageSubject } from '@/utils/bus/comm/examSubject'

/**
 * True once a page can ask what is on sale: after its first frame, so that it opens at once, and after the exam
 * that a shared link names has become the user's.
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
