import { $cache } from '@/utils/cache/userCache'

/** Returns a function that tells whether the user is logged in. It opens the login page only once, so that users can decline. */
export function useLoginOffer() {
  let hasOffered = false

  return () => {
    const isLoggedIn = $cache.isLoginSync(!hasOffered)
    hasOffered ||= !isLoggedIn
    return isLoggedIn
  }
}
