import { watch } from 'vue'
import { openPayment } from './payment'
import type { Page } from './stack'
import { getCurrentPages, pressBackKey, relaunch, topPage } from './stack'

/**
 * The browser's history follows the page stack: an entry a page, the address that of the top page, and one more for
 * a payment app above it. The browser's back button is thereby the phone's back key.
 *
 * An entry's state holds its place in the row; place 0 stands below the app, so that a press on the
 * lowest page reaches us too.
 */
interface Place {
  at: number
  /** The addresses on the stack. */
  pages?: string[]
}

/** The browser answers a move within a few ms; a move it refuses answers never. */
const MOVE_AT_MOST = 1000

let at = 0
/** Place of the lowest page. Lower entries are left from before a typed address. */
let base = 1
let arrived: (() => void) | undefined
let following = Promise.resolve()

/** A frame in which the user goes from page to page leaves entries of its own; the keys of ours lead past them. */
const keys = new Map<number, string>()

const hashOf = (address: string) => `#${address}`
const addressInBar = () => location.hash.slice(1)

/** What the address bar asks for, lowest first: its address, with the pages that were below it when it stood there before. */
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

/** The entry at the present place, for these pages. */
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

const keepUp = () => {
  following = following.then(follow)
}

/** An address that the user typed, or an entry from before one. */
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
    if (steps <= 0) { // forward: a phone has no such key
      at = place.at
      return keepUp()
    }

    at = place.at
    let outcome = pressBackKey()
    for (let press = 1; press < steps && outcome === 'back'; press++) outcome = pressBackKey()
    const kept = Math.min(steps, placeOfTop() - at)
    if (kept > 0) following = following.then(() => move(kept)) // the entries of the pages that stay
    keepUp()
    if (outcome === 'root') onRootBack()
  })

  watch(() => [topPage.value, getCurrentPages().length, openPayment.value], keepUp, { immediate: true })
}
