import { deviceInfo } from './device'
import { handOver } from './handOver'
import { setAway } from './stack'
import { storage } from './storage'

/** How the user left the carrier's view; `openid` and `accessToken` prove the phone's number to the service. */
export type CarrierAnswer =
  | { kind: 'agreed', openid: string, accessToken: string }
  | { kind: 'otherWay' }
  | { kind: 'closed' }

/** `localStorage.phone_carrier = false` takes the SIM card out; the carrier needs a connection too. */
export const canLogInByCarrier = () => storage.get('phone_carrier') !== false && navigator.onLine

/** The carrier's one-key view, with the addresses of the terms by their names. The page stays hidden until `closeCarrierView`. */
export async function showCarrierView(terms: Record<string, string>): Promise<CarrierAnswer> {
  setAway('carrier', true)
  const names = Object.keys(terms).map(name => `《${name}》`).join('和')
  const { answer } = await handOver({
    to: '运营商',
    title: `我已阅读并同意${names}并使用本机号码登录`,
    terms,
    answers: [
      { id: 'closed', text: '关闭' },
      { id: 'otherWay', text: '其他登录方式' },
      { id: 'agreed', text: '本机号一键登录', main: true },
    ],
  })
  if (answer !== 'agreed') return { kind: answer }

  const openid = deviceInfo().deviceId
  return { kind: answer, openid, accessToken: `${openid}.${Date.now()}` }
}

export const closeCarrierView = () => setAway('carrier', false)
