import { computed } from 'vue'
import { Exam } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** The number of manual imports that the user has left, and the submitted documents. Both are loaded each time the page shows. */
export function useManualImports() {
  const count = useFetched(() => $req.getData(Exam.GET_UPLOAD_COUNT))
  const uploads = useFetched(() => $req.getData(Exam.IMPORT_MY_CLASS, { uploadType: 'system' }))

  const reload = () => Promise.all([count, uploads].map(({ load, clear }) => $cache.isLoginSync() ? load() : clear()))
  onShow(reload)

  const left = computed(() => Math.max(0, count.model.value ?? 0))

  return {
    left,
    /** Whether the user may have imports although `left` is 0, because the number is still loading or has failed to load. */
    isUnknown: computed(() => left.value === 0 && count.status.value !== ''),
    submissions: uploads.model,
    hasFailed: computed(() => [count, uploads].some(({ status }) => status.value === 'fail')),
    reload,
  }
}
