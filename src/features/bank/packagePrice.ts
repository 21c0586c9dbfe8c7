import type { StudyPackage } from '@/api/areas'
import { $cache } from '@/utils/cache/userCache'
import { $view } from '@/utils/comm/core/view'

/** The price of a package, and the price `before` a discount. On iPhones, users pay with coins, for which there are no discounts. */
export function packagePrice({ price = 0, salePrice = price }: StudyPackage) {
  const now = $cache.getSystemInfo().isIos ? price : salePrice || price
  return { now: $view.getPriceUnit(now) || '免费', before: now < price ? $view.getPriceUnit(price) : '' }
}
