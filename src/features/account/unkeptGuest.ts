import { $cache } from '@/utils/cache/userCache'

const UNKEPT_GUEST = 'unkept_guest'

/**
 * The last guest whose password the phone could not protect (plain http), and so has not kept. Their name is
 * remembered, so that they are warned before they buy and led back to their account when they log in again.
 */
export const unkeptGuest = {
  name: () => $cache.getStorageSync<string>(UNKEPT_GUEST),
  remember: (userName: string) => $cache.setStorageSync(UNKEPT_GUEST, userName),
}
