import type { CarrierButton, CarrierLook } from './carrierLook'
import { deviceInfo } from './device'
import { overlays } from './overlays'
import { coverPages, setAway } from './stack'
import { storage } from './storage'

/** How the user left the carrier's view; `openid` and `accessToken` prove the phone's number to the service. */
type CarrierAnswer =
  | { kind: 'agreed', openid: string, accessToken: string }
  | { kind: 'otherWay' | 'closed' }

const CARRIER = 'carrier'

let uncover = () => {}

/** `localStorage.phone_carrier = false` takes the SIM card out; the carrier needs a connection too. */
const isReachable = () => storage.get('phone_carrier') !== false && navigator.onLine

const loadView = () => import('./CarrierView.vue')

/** Gets the view ready; false when there is no one-key login on this phone now. */
export const preLogin = async () => isReachable() && loadView().then(() => true, () => false)

/** The carrier's one-key view. It stands over the app until `closeCarrierView`, and only its first answer counts. */
export async function showCarrierView(look: CarrierLook): Promise<CarrierAnswer> {
  const { default: component } = await loadView()
  const kind = await new Promise<CarrierButton>((onAnswer) => {
    overlays.set(CARRIER, { component, props: { look, onAnswer } })
    uncover = coverPages(() => onAnswer('closed'))
    setAway(CARRIER, true)
  })
  if (kind !== 'agreed') return { kind }

  const openid = deviceInfo().deviceId
  return { kind, openid, accessToken: `${openid}.${Date.now()}` }
}

export function closeCarrierView() {
  uncover()
  overlays.delete(CARRIER)
  setAway(CARRIER, false)
}
