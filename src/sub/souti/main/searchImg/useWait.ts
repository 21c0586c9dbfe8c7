import { onScopeDispose } from 'vue'
import { hideLoading, showLoading } from '@/shell/notice'

/** Shows a loading message while a photo is being read. If the user leaves the photo in the meantime, the result is null. */
export function useWait() {
  let isWaiting = false
  let hasLeft = false

  onScopeDispose(() => {
    hasLeft = true
    if (isWaiting) hideLoading()
  })

  return async <Outcome>(title: string, work: (hasLeft: () => boolean) => Promise<Outcome>): Promise<Outcome | null> => {
    if (hasLeft) return null

    isWaiting = true
    showLoading({ title, mask: true })
    const outcome = await work(() => hasLeft)
    isWaiting = false
    if (hasLeft) return null

    hideLoading()
    return outcome
  }
}
