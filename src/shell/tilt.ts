import { onScopeDispose, ref } from 'vue'

/** By how many degrees a control is turned to stay upright for the user. */
export type ScreenAngle = 0 | 90 | -90

/** A phone that leans further to a side than this, in degrees, lies on it. */
const ON_ITS_SIDE = 45

/** Follows the tilt sensor as long as the component lives; without one the phone stays upright. */
export function useScreenAngle() {
  const angle = ref<ScreenAngle>(0)

  function follow({ gamma }: DeviceOrientationEvent) {
    if (!gamma || Math.abs(gamma) <= ON_ITS_SIDE) angle.value = 0
    else angle.value = gamma < 0 ? 90 : -90
  }

  addEventListener('deviceorientation', follow)
  onScopeDispose(() => removeEventListener('deviceorientation', follow))
  return angle
}
