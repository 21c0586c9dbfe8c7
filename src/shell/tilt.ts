import { onScopeDispose, ref } from 'vue'
import { log } from './log'

/** By how many degrees a control is turned to stay upright for the user. */
export type ScreenAngle = 0 | 90 | -90

/** A phone that leans further to a side than this, in degrees, lies on it. */
const ON_ITS_SIDE = 45

type AskedInTap = Partial<typeof DeviceOrientationEvent> & { requestPermission?: () => Promise<string> }

/** An iPhone tells its tilt only after it was asked in a tap: that which opened the camera, if it still counts, or the next. */
function askForTilt(signal: AbortSignal) {
  const ask = async () => (window.DeviceOrientationEvent as AskedInTap | undefined)?.requestPermission?.()
  ask().catch(() => addEventListener('click', () => void ask().catch(error => log.debug('no tilt', error)), { capture: true, once: true, signal }))
}

/** Follows the tilt sensor as long as the component lives; without one the phone stays upright. */
export function useScreenAngle() {
  const angle = ref<ScreenAngle>(0)

  function follow({ gamma }: DeviceOrientationEvent) {
    if (!gamma || Math.abs(gamma) <= ON_ITS_SIDE) angle.value = 0
    else angle.value = gamma < 0 ? 90 : -90
  }

  const listening = new AbortController()
  addEventListener('deviceorientation', follow, { signal: listening.signal })
  askForTilt(listening.signal)
  onScopeDispose(() => listening.abort())
  return angle
}
