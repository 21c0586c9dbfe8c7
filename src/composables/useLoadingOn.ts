import type { Ref } from 'vue'
import { onReachBottom, onShow } from '@/shell/page'

/** A list goes on at the page's lower edge, and where it has failed when the user comes back, such as from the login. */
export function useLoadingOn(listOf: () => { failed: Ref<boolean>, loadMore: () => Promise<boolean> } | undefined) {
  onReachBottom(() => listOf()?.loadMore())
  onShow(() => listOf()?.failed.value && listOf()!.loadMore())
}
