import { watch } from 'vue'
import { openPayment } from './payment'
import type { Page } from './stack'
import { getCurrentPages, pressBackKey, relaunch, topPage } from './stack'

/**
 * The browser's history follows the page stack: one entry for each page, with the page's address, and one more for an open
 * payment app. So the browser's back button works as the phone's back key.
 *
 * The state of an entry contains its place in the row. Place 0 is below the app, so that the app also
 * notices a press on its lowest page.
 */
interface Place {
  at: number
  /** Addresses of the pages on the stack. */
  pages?: string[]
}

/** Longest time in ms to wait for a move in the history. The browser moves within a few ms, but reports nothing if it refuses. */
const MOVE_AT_MOST = 1000

let at = 0
/** Place of the lowest page. Entries below it are left from before the user typed an address. */
let base = 1
let arrived: (() => void) | undefined
let following = Promise.resolve()

/** Keys of the app's own entries. `move` uses them, because a web page in a frame can add entries between them. */
const keys = new Map<number, string>()

const hashOf = (address: string) => `#${address}`
const addressInBar = () => location.hash.slice(1)

/** Addresses of the pages to open, the lowest first: the address in the bar, with the pages below it when it was open before. */
export function askedPages(): string[] {
  const { pages } = (history.state ?? {}) as Partial<Place>
  const asked = addressInBar()
  return pages?.at(-1) === asked ? pages : [asked].filter(Boolean)
}

const placeOfTop = () => base + getCurrentPages().length - 1 + Number(!!openPayment.value)

function move(steps: number): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(finish, MOVE_AT_MOST)
    function finish() {
      clearTimeout(timer)
      arrived = undefined
      resolve()
    }
    arrived = finish
    at += steps
    const key = keys.get(at)
    if (key) void Promise.allSettled(Object.values(navigation.traverseTo(key)))
    else history.go(steps)
  })
}

/** Stores these pages in the entry at the present place. */
function write(how: 'pushState' | 'replaceState', pages: readonly Page[]) {
  const addresses = pages.map(page => page.address)
  history[how]({ at, pages: addresses } satisfies Place, '', hashOf(addresses.at(-1)!))

  const { navigation } = window as Partial<Window>
  if (navigation?.currentEntry) keys.set(at, navigation.currentEntry.key)
}

async function follow() {
  const pages = getCurrentPages()
  const top = pages.at(-1)
  if (!top) return

  const wanted = placeOfTop()
  if (at > wanted) await move(wanted - at)
  if (at === wanted) write('replaceState', pages)
  while (at < wanted) {
    at += 1
    write('pushState', pages.slice(0, Math.max(1, at - base + 1)))
  }
  document.title = top.life.title ?? top.record.title
}

/** Safari refuses the 101st change within 30 seconds, for example when a user leafs through many questions. The next change then catches up. */
const keepUp = () => {
  following = following.then(follow, follow)
}

/** Opens an address that the user has typed, or an entry from before such an address. */
function openTyped(place: Place | null, onUnknown: (address: string) => void) {
  at = place?.at ?? at + 1
  const asked = askedPages()
  if (relaunch(...asked)) base = at - getCurrentPages().length + 1
  else asked.forEach(onUnknown)
  keepUp()
}

interface HistoryEvents {
  /** The back key was pressed on the lowest page. */
  onRootBack: () => void
  onUnknown: (address: string) => void
}

export function followStack({ onRootBack, onUnknown }: HistoryEvents) {
  const place = history.state as Place | null
  if (place?.at) {
    at = place.at
    base = at - getCurrentPages().length + 1
  } else {
    history.replaceState({ at: 0 } satisfies Place, '')
  }

  addEventListener('popstate', (event) => {
    if (arrived) return arrived()

    const place = event.state as Place | null
    const steps = at - (place?.at ?? -1)
    if (!place || (place.at > 0 && place.at < base)) return openTyped(place, onUnknown)
    if (steps <= 0) { // the forward button, which a phone does not have
      at = place.at
      return keepUp()
    }

    at = place.at
    let outcome = pressBackKey()
    for (let press = 1; press < steps && outcome === 'back'; press++) outcome = pressBackKey()
    const kept = Math.min(steps, placeOfTop() - at)
    if (kept > 0) following = following.then(() => move(kept)) // moves forward again over the entries of the pages that stay open
    keepUp()
    if (outcome === 'root') onRootBack()
  })

  watch(() => [topPage.value, ...getCurrentPages().map(page => page.address), openPayment.value], keepUp, { immediate: true })
}
