import { createApp } from 'vue'
import { storage } from './storage'

/**
 * A phone runs an app once, and so one tab of the browser is the app: two would write over each other's login and
 * purchase. The tabs talk on a channel, which unlike the browser's locks is there over plain http too.
 */
type Message =
  | { kind: 'anybody?' | 'here' }
  /** Of two claims the later one holds. */
  | { kind: 'claim', time: number }

/** Stored while a tab is the app, so that the usual start has nobody to ask and nothing to wait for. */
const RUNNING = 'phone_running'
/** In the window's name, which outlasts its reload: another tab has taken over from this one. */
const REPLACED = 'replaced'
/** A tab that is silent for so long has crashed, or sleeps and hears of the claim when it wakes. */
const ANSWER_TIME = 500

const channel = new BroadcastChannel('phone')
const tell = (message: Message) => channel.postMessage(message)
const listen = (hear: (message: Message) => void) => channel.onmessage = ({ data }) => hear(data)

const isAnybodyThere = () => new Promise<boolean>((resolve) => {
  listen(({ kind }) => kind === 'here' && resolve(true))
  tell({ kind: 'anybody?' })
  setTimeout(resolve, ANSWER_TIME, false)
})

async function offerTakeOver() {
  const { default: OtherTab } = await import('./OtherTab.vue')
  await new Promise<void>((resolve) => {
    const notice = createApp(OtherTab, {
      onTakeOver() {
        notice.unmount()
        resolve()
      },
    })
    notice.mount('#app')
  })
}

function claim() {
  const time = Math.max(Date.now(), storage.get<number>(RUNNING) ?? 0) + Math.random() // the clock may have been set back
  storage.set(RUNNING, time)
  tell({ kind: 'claim', time })

  listen((message) => {
    if (message.kind === 'anybody?') tell({ kind: 'here' })
    if (message.kind !== 'claim') return
    if (message.time < time) return tell({ kind: 'claim', time })

    window.name = REPLACED
    location.reload() // ends whatever was under way
  })
  addEventListener('pagehide', () => window.name !== REPLACED && storage.remove(RUNNING))
}

/** Ends when this tab is the app: at once if no other one is, else when the user takes over. */
export async function claimPhone() {
  const wasReplaced = window.name === REPLACED
  window.name = ''
  if (wasReplaced || (storage.get(RUNNING) && await isAnybodyThere())) await offerTakeOver()
  claim()
}
