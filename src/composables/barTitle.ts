import { brand } from '@/config/brand'
import { $cache } from '@/utils/cache/userCache'

/** The brand's name where it takes the place of a page's title; in a mini-program it never does. */
export const barTitleOr = (ownTitle: string) => (!$cache.getSystemInfo().isXcx && brand.pageTitle) || ownTitle
