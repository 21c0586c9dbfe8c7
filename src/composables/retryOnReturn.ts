import type { Ref } from 'vue'
import { onScopeDispose } from 'vue'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

/**
 * After a failure, loads again when the user returns to the page, for example from the login page. Users who have
 * declined to log in are not asked again.
 */
export function retryOnReturn(status: Readonly<Ref<string>>, load: () => unknown) {
  // not `onShow`: it also runs once for components that appear after the show, so each failure would load again, without end
  onScopeDispose(usePage().on('show', () => status.value === 'fail' && $cache.isLoginSync() && load()))
}
