import type { GateOptions } from '@/features/purchase/useSearchGate'
import { useSearchGate } from '@/features/purchase/useSearchGate'
import { permision } from '@/utils/bus/comm/permision'
import { route } from '@/utils/comm/core/route'
import { throttle } from '@/utils/comm/core/throttle'

const TAP_WINDOW = 1500

/** Opens the search by photo, after the gate and the camera permission. "phone_my" searches the user's own bank. */
export function usePhotoEntry(options?: GateOptions, kind: 'phone' | 'phone_my' = 'phone') {
  const gate = useSearchGate()

  async function enter() {
    if (await gate.mediaSearch('PHOTO', options) && await permision.isAuthCarmera()) route.goSearch(kind)
  }

  return { startPhoto: () => throttle(enter, TAP_WINDOW, gate) }
}
