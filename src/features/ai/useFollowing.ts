import { onScopeDispose } from 'vue'

/** Returns a function that scrolls to the end of the chat after `delay` ms. Further calls during this time have no effect. */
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
