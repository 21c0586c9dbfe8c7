import type { StudyPackage } from '@/api/areas'
import { $cache } from '@/utils/cache/userCache'
import { $view } from '@/utils/comm/core/view'

/** What a package costs on this phone, and what it did before a discount. Coins always pay the full price. */
export function packagePrice({ price = 0, salePrice = price }: StudyPackage) {
  const now = $cache.getSystemInfo().isIos ? price : salePrice || price
  return { now: $view.getPriceUnit(now) || '免费', before: now < price ? $view.getPriceUnit(price) : '' }
}
