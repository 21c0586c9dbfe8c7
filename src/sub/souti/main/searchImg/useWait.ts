import { onScopeDispose } from 'vue'
import { hideLoading, showLoading } from '@/shell/notice'

/** Covers the screen while a photo is read. Who leaves the photo meanwhile ends the wait, and its outcome is null. */
export function useWait() {
  let isWaiting = false
  let hasLeft = false

  onScopeDispose(() => {
    hasLeft = true
    if (isWaiting) hideLoading()
  })

  return async <Outcome>(title: string, work: () => Promise<Outcome>): Promise<Outcome | null> => {
    if (hasLeft) return null

    isWaiting = true
    showLoading({ title, mask: true })
    const outcome = await work()
    isWaiting = false
    if (hasLeft) return null

    hideLoading()
    return outcome
  }
}
