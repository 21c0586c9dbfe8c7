import { brand } from '@/config/brand'
import { $cache } from '@/utils/cache/userCache'

/** The brand's title if the brand has one, otherwise the page's own title. A mini-program always shows the page's own title. */
export const barTitleOr = (ownTitle: string) => (!$cache.getSystemInfo().isXcx && brand.pageTitle) || ownTitle
