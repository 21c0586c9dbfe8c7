import { os } from './system'
import { storage } from './storage'

/** The id of this installation, and the store that the app came from. */
export function deviceInfo(): { deviceId: string, channel: string } {
  let deviceId = storage.get<string>('phone_device_id')
  if (!deviceId) {
    deviceId = Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')
    storage.set('phone_device_id', deviceId)
  }
  return { deviceId, channel: os === 'ios' ? 'ios' : 'allpt' }
}

/** Android's advertising id; a browser has none. */
export const readOaid = async (): Promise<string> => ''
