import type { CarrierButton, CarrierLook } from './carrierLook'
import { deviceInfo } from './device'
import { overlays } from './overlays'
import { coverPages, setAway } from './stack'
import { storage } from './storage'

/** How the user left the carrier's view. `openid` and `accessToken` prove the phone's number to the service. */
type CarrierAnswer =
  | { kind: 'agreed', openid: string, accessToken: string }
  | { kind: 'otherWay' | 'closed' }

const CARRIER = 'carrier'

let uncover = () => {}

/** `localStorage.phone_carrier = false` imitates a phone without a SIM card. The carrier also needs a connection. */
const isReachable = () => storage.get('phone_carrier') !== false && navigator.onLine

const loadView = () => import('./CarrierView.vue')

/** Loads the view. Returns false when this phone has no one-key login at the moment. */
export const preLogin = async () => isReachable() && loadView().then(() => true, () => false)

/** Shows the carrier's one-key view until `closeCarrierView` is called. Only the first answer counts. */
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
