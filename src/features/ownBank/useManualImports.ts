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

  return {
    left: computed(() => Math.max(0, count.model.value ?? 0)),
    /** Whether the number of imports is not known, because it is still loading or has failed to load. */
    isUnknown: computed(() => count.model.value === undefined && count.status.value !== ''),
    submissions: uploads.model,
    hasFailed: computed(() => [count, uploads].some(({ status }) => status.value === 'fail')),
    reload,
  }
}
