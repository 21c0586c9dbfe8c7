import { useBusy } from '@/composables/useBusy'
import { usePage } from '@/shell/page'
import { layer } from '@/utils/comm/core/layer'

interface Goods {
  hasBuy: () => boolean
  /** See `useFetched`. */
  isUpToDate: () => Promise<boolean>
}

/** Makes the function of a buy button. It waits until the page knows whether the user has the goods, so that nobody buys them twice. */
export function useBuying<Args extends unknown[]>({ hasBuy, isUpToDate }: Goods, buy: (...args: Args) => unknown) {
  const page = usePage()

  return useBusy(async (...args: Args) => {
    if (!await isUpToDate()) layer.loadFailed()
    else if (!hasBuy() && page.isTop()) void buy(...args)
  }).run
}
