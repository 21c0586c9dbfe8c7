import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

/** For what is loaded anew at each show. The first request opens the login for who lacks it; who declines is not sent back there. */
export function onEveryVisit(load: () => unknown) {
  let isFirstShow = true
  onShow(() => {
    if (isFirstShow || $cache.isLoginSync()) void load()
    isFirstShow = false
  })
}
