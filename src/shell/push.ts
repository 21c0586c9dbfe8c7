import { deviceInfo } from './device'
import { log } from './log'

export interface PushMessage {
  title?: string
  /** Data that the sender has attached, as a record or as JSON text. */
  payload?: unknown
  type?: string
  /** Set on iOS when the system has already shown the message. */
  aps?: unknown
}

/** "click": the user has tapped a notification. "receive": a message has arrived while the app runs. */
type PushEvent = 'click' | 'receive'

/**
 * No push service reaches a browser, so an event on the window imitates a message:
 * `dispatchEvent(new CustomEvent('phonepush-receive', { detail: { payload: { content: '…' } } }))`.
 */
const played = (event: PushEvent) => `phonepush-${event}`

/** The phone's client of the push service. */
export const push = {
  /** The id is missing until the push service has registered the phone. */
  clientInfo: async (): Promise<{ clientid?: string }> => ({ clientid: deviceInfo().deviceId }),

  on: (event: PushEvent, listener: (message: PushMessage) => void) =>
    addEventListener(played(event), message => listener((message as CustomEvent<PushMessage>).detail)),

  /** Shows a notification of the app itself, if the user allows it. With `cover`, it replaces the last one. */
  createMessage(content: string, payload: unknown, { title = '', cover = false }: { title?: string, cover?: boolean }) {
    try { // some browsers show notifications only for installed apps, or not at all
      // eslint-disable-next-line app/old-browsers
      const notification = new Notification(title, { body: content, tag: cover ? 'app' : '' })
      notification.onclick = () => dispatchEvent(new CustomEvent(played('click'), { detail: { title, payload } }))
    } catch (error) {
      log.debug('no notification', error)
    }
  },
}
