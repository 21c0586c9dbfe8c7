import { useBusy } from '@/composables/useBusy'
import { usePage } from '@/shell/page'

interface Goods {
  hasBuy: () => boolean
  /** See `useFetched`. */
  bringUpToDate: () => Promise<boolean>
}

/** For buy buttons. Waits until the page is up to date, and does nothing if the user has bought the goods meanwhile. */
export function useBuying<Args extends unknown[]>({ hasBuy, bringUpToDate }: Goods, buy: (...args: Args) => unknown) {
  const page = usePage()

  return useBusy(async (...args: Args) => {
    const hadBuy = hasBuy()
    if (await bringUpToDate() && (hadBuy || !hasBuy()) && page.isTop()) void buy(...args)
  }).run
}
