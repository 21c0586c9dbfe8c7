import type { Ref } from 'vue'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

/** What has failed is asked for again when the page shows, such as after the login that was missing. Who has declined it is left alone. */
export function retryOnReturn(status: Readonly<Ref<string>>, load: () => unknown) {
  onShow(() => status.value === 'fail' && $cache.isLoginSync() && load())
}
