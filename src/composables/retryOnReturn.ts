import type { Ref } from 'vue'
import { onScopeDispose } from 'vue'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

/**
 * What has failed is asked for again when the page shows anew, such as after the login that was missing. Who has
 * declined it is left alone.
 */
export function retryOnReturn(status: Readonly<Ref<string>>, load: () => unknown) {
  // not by `onShow`: who appears with the failure would hear of the show before it, and ask without end
  onScopeDispose(usePage().on('show', () => status.value === 'fail' && $cache.isLoginSync() && load()))
}
