import { ref } from 'vue'
import { brand } from '@/config/brand'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

const isHiddenNow = () => brand.hidesSearchUntilLogin && $cache.getSystemInfo().isXcx && !$cache.isLoginSync()

/** Whether search functions that need a login are hidden. Otherwise, they open the login page. */
export function useIsSearchHidden() {
  const isSearchHidden = ref(isHiddenNow())
  onShow(() => isSearchHidden.value = isHiddenNow())
  return isSearchHidden
}
