import type { Ref } from 'vue'
import { onReachBottom, onShow } from '@/shell/page'

/** Loads more rows at the page's lower edge, and after a failure when the user comes back, for example from the login page. */
export function useLoadingOn(listOf: () => { failed: Ref<boolean>, loadMore: () => Promise<boolean> } | undefined) {
  onReachBottom(() => listOf()?.loadMore())
  onShow(() => listOf()?.failed.value && listOf()!.loadMore())
}
