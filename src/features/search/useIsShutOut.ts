import { ref } from 'vue'
import { brand } from '@/config/brand'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

const isShutOutNow = () => brand.hidesSearchFromStrangers && $cache.getSystemInfo().isXcx && !$cache.isLoginSync()

/** Whether the ways to search that need a login are hidden from the user, in place of leading to it. */
export function useIsShutOut() {
  const isShutOut = ref(isShutOutNow())
  onShow(() => isShutOut.value = isShutOutNow())
  return isShutOut
}
