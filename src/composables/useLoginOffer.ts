import { $cache } from '@/utils/cache/userCache'

/** Tells whether somebody is logged in. The login is offered once for the page, so that they can decline it. */
export function useLoginOffer() {
  let hasOffered = false

  return () => {
    const isLoggedIn = $cache.isLoginSync(!hasOffered)
    hasOffered ||= !isLoggedIn
    return isLoggedIn
  }
}
