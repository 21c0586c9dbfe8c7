import { paperBrand } from '@/config/paperBrand'
import { $cache } from '@/utils/cache/userCache'

/** What stands over a list of papers or the entry of a practice. A brand's name takes its place in the app only. */
export const barTitleOr = (ownTitle: string) => (!$cache.getSystemInfo().isXcx && paperBrand.barTitle) || ownTitle
