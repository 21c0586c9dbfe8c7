import { onScopeDispose, ref } from 'vue'
import { log } from './log'

/** The angle in degrees by which a control is turned, so that it is upright for the user. */
export type ScreenAngle = 0 | 90 | -90

/** In degrees. A phone that leans further to one side counts as held on its side. */
const ON_ITS_SIDE = 45

type AskedInTap = Partial<typeof DeviceOrientationEvent> & { requestPermission?: () => Promise<string> }

/** An iPhone reports its tilt only if the app asks during a tap: the one that opened the camera, if it still counts, or the next one. */
function askForTilt(signal: AbortSignal) {
  const ask = async () => (window.DeviceOrientationEvent as AskedInTap | undefined)?.requestPermission?.()
  ask().catch(() => addEventListener('click', () => void ask().catch(error => log.debug('no tilt', error)), { capture: true, once: true, signal }))
}

/** Follows the tilt sensor until the component is removed. Without a sensor, the angle is always 0. */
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
