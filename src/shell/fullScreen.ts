import { onScopeDispose, watch } from 'vue'
import { hasWholeScreen } from './system'

/** Turns the screen to landscape. Phones allow this only in full screen, and computers never. */
const lie = () => (screen.orientation as ScreenOrientation & { lock: (to: string) => Promise<void> }).lock('landscape-primary')

async function fill(isWanted: boolean) {
  try {
    if (isWanted) await document.documentElement.requestFullscreen().then(lie)
    else if (hasWholeScreen()) await document.exitFullscreen?.()
  } catch {
    // without full screen, the app fills the browser's window
  }
}

/** Uses full screen while `isWanted` returns true, if the browser allows it. `onLeft` is called when the user leaves full screen. */
export function useFullScreen(isWanted: () => boolean, onLeft: () => void) {
  const tellLeft = () => !hasWholeScreen() && isWanted() && onLeft()

  watch(isWanted, fill)
  document.addEventListener('fullscreenchange', tellLeft)
  onScopeDispose(() => {
    document.removeEventListener('fullscreenchange', tellLeft)
    if (isWanted()) void fill(false)
  })
}
