import { deviceInfo } from './device'
import { log } from './log'

export interface PushMessage {
  title?: string
  /** What the sender attached: a record, or its text. */
  payload?: unknown
  type?: string
  /** iOS: the system has shown the message by itself. */
  aps?: unknown
}

/** The user tapped a notification, or a message came while the app runs. */
type PushEvent = 'click' | 'receive'

/**
 * No push service reaches a browser; an event on the window plays one:
 * `dispatchEvent(new CustomEvent('phonepush-receive', { detail: { payload: { content: '…' } } }))`.
 */
const played = (event: PushEvent) => `phonepush-${event}`

/** The phone's client of the push service. */
export const push = {
  /** Without an id as long as the service has not registered the phone. */
  clientInfo: async (): Promise<{ clientid?: string }> => ({ clientid: deviceInfo().deviceId }),

  on: (event: PushEvent, listener: (message: PushMessage) => void) =>
    addEventListener(played(event), message => listener((message as CustomEvent<PushMessage>).detail)),

  /** Shows a notification of the app's own, if the user allows them; with `cover` it replaces the last one. */
  createMessage(content: string, payload: unknown, { title = '', cover = false }: { title?: string, cover?: boolean }) {
    try { // some browsers show notifications for installed apps only, or none
      // eslint-disable-next-line app/old-browsers
      const notification = new Notification(title, { body: content, tag: cover ? 'app' : '' })
      notification.onclick = () => dispatchEvent(new CustomEvent(played('click'), { detail: { title, payload } }))
    } catch (error) {
      log.debug('no notification', error)
    }
  },
}
