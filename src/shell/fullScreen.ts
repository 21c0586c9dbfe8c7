import { onScopeDispose, watch } from 'vue'
import { hasWholeScreen } from './system'

/** Lengthwise, which the phone refuses outside a full screen, and a computer always. */
const lie = () => (screen.orientation as ScreenOrientation & { lock: (to: string) => Promise<void> }).lock('landscape-primary')

async function fill(isWanted: boolean) {
  try {
    if (isWanted) await document.documentElement.requestFullscreen().then(lie)
    else if (hasWholeScreen()) await document.exitFullscreen?.()
  } catch {
    // then the app fills its window
  }
}

/** While `isWanted` holds, the browser gives the app the whole screen, where it can; `onLeft`: the user has taken it back. */
export function useFullScreen(isWanted: () => boolean, onLeft: () => void) {
  const tellLeft = () => !hasWholeScreen() && isWanted() && onLeft()

  watch(isWanted, fill)
  document.addEventListener('fullscreenchange', tellLeft)
  onScopeDispose(() => {
    document.removeEventListener('fullscreenchange', tellLeft)
    if (isWanted()) void fill(false)
  })
}
