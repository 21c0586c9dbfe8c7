import { ref } from 'vue'
import { brand } from '@/config/brand'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

const isHiddenNow = () => brand.hidesSearchUntilLogin && $cache.getSystemInfo().isXcx && !$cache.isLoginSync()

/** Whether the ways to search that need a login are hidden from the user, in place of leading to it. */
export function useIsSearchHidden() {
  const isSearchHidden = ref(isHiddenNow())
  onShow(() => isSearchHidden.value = isHiddenNow())
  return isSearchHidden
}
