import { onScopeDispose } from 'vue'
import type { PaymentPage } from './payment'
import type { Capture } from './photo'
import type { VideoOptions } from './videoPlayer'

/** The payload of each app-wide event. */
export interface BusEvents {
  subViewPhotoShow: { showType: string }
  subViewPhoto: { type: 'init' } | { type: 'back' } | { type: 'msg', data: Capture }
  subViewSpeechShow: void
  subViewSpeech: { msg: string }
  loadVideo: VideoOptions
  openVipPayWebview: PaymentPage
  openOrderPayWebview: PaymentPage
  openPayManualWebview: PaymentPage
  openPayMyOrderWebview: PaymentPage
  onPageShow: { page: string }
  /** An iOS user has agreed to the terms. */
  consentGiven: void
}

type Listener = (payload: never) => void

const listeners = new Map<keyof BusEvents, Set<Listener>>()

export const bus = {
  on<Name extends keyof BusEvents>(name: Name, listener: (payload: BusEvents[Name]) => void) {
    if (!listeners.has(name)) listeners.set(name, new Set())
    listeners.get(name)!.add(listener)
    return () => {
      listeners.get(name)?.delete(listener)
    }
  },

  emit<Name extends keyof BusEvents>(name: Name, ...[payload]: BusEvents[Name] extends void ? [] : [BusEvents[Name]]) {
    for (const listener of [...listeners.get(name) ?? []]) listener(payload as never)
  },
}

/** Listens until the component is removed. */
export function onBus<Name extends keyof BusEvents>(name: Name, listener: (payload: BusEvents[Name]) => void) {
  onScopeDispose(bus.on(name, listener))
}
