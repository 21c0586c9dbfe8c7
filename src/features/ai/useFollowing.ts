import { onScopeDispose } from 'vue'

/** Keeps the end of the chat in sight: however often it is asked, it scrolls once, `delay` ms after the first time. */
export function useFollowing(delay: number, scroll: () => void) {
  let timer: number | undefined

  onScopeDispose(() => clearTimeout(timer))

  return function scrollToBottom() {
    timer ??= window.setTimeout(() => {
      timer = undefined
      scroll()
    }, delay)
  }
}
