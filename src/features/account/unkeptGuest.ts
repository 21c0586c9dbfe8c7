import { $cache } from '@/utils/cache/userCache'

const UNKEPT_GUEST = 'unkept_guest'

/**
 * The last guest whose password the phone could not protect (over plain http), and therefore did not store. With the name,
 * the app can warn this guest before a purchase, and offer the same account at the next login.
 */
export const unkeptGuest = {
  name: () => $cache.getStorageSync<string>(UNKEPT_GUEST),
  remember: (userName: string) => $cache.setStorageSync(UNKEPT_GUEST, userName),
}
