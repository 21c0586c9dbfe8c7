import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

/** Runs `load` at each show of the page. The first request opens the login page if needed; users who decline are not sent there again. */
export function onEveryVisit(load: () => unknown) {
  let isFirstShow = true
  onShow(() => {
    if (isFirstShow || $cache.isLoginSync()) void load()
    isFirstShow = false
  })
}
