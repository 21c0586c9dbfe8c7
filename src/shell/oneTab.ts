import { createApp } from 'vue'
import { storage } from './storage'

/**
 * A phone runs an app only once, so only one browser tab runs the app: two tabs would overwrite each other's login and
 * purchase. The tabs talk through a `BroadcastChannel`, which also works over plain http, unlike the browser's locks.
 */
type Message =
  | { kind: 'anybody?' | 'here' }
  /** Of two claims, the later one counts. */
  | { kind: 'claim', time: number }

/** Stored while a tab runs the app. If it is missing, a new tab starts at once, without asking other tabs. */
const RUNNING = 'phone_running'
/** Written into the window's name, which a reload keeps: another tab has taken over from this one. */
const REPLACED = 'replaced'
/** Time in ms to wait for an answer. A silent tab has crashed, or it sleeps and receives the claim when it wakes up. */
const ANSWER_TIME = 500

/** Browsers that refuse their storage to the app also refuse the channel. Their tabs share no data, so each may run the app. */
function openChannel(): Pick<BroadcastChannel, 'postMessage' | 'onmessage'> {
  try {
    return new BroadcastChannel('phone')
  } catch {
    return { postMessage() {}, onmessage: null }
  }
}

const channel = openChannel()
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
    location.reload() // stops everything that was running here
  })
  addEventListener('pagehide', () => window.name !== REPLACED && storage.remove(RUNNING))
}

/** Resolves when this tab may run the app: at once if no other tab runs it, otherwise when the user takes over. */
export async function claimPhone() {
  const wasReplaced = window.name === REPLACED
  window.name = ''
  if (wasReplaced || (storage.get(RUNNING) && await isAnybodyThere())) await offerTakeOver()
  claim()
}
