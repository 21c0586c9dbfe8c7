import type { Directive } from 'vue'

const STOPS = 'button:enabled, input:enabled, textarea:enabled, a[href], [tabindex]:not([tabindex="-1"])'

const openers = new WeakMap<HTMLElement, Element | null>()

/** From the last control to the first and back; in between, Tab moves by itself. */
function turnAtEdge(event: KeyboardEvent) {
  if (event.key !== 'Tab' || event.defaultPrevented) return

  const box = event.currentTarget as HTMLElement
  const stops = [...box.querySelectorAll<HTMLElement>(STOPS)].filter(stop => stop.getClientRects().length > 0)
  const edges = event.shiftKey ? [stops[0], box] : [stops.at(-1)]
  if (stops.length && !edges.includes(event.target as HTMLElement)) return

  event.preventDefault()
  stops.at(event.shiftKey ? -1 : 0)?.focus()
}

/** An open box has the keyboard to itself. When it closes, the button that has opened it gets it back. */
export const vHoldsFocus: Directive<HTMLElement> = {
  mounted(box) {
    openers.set(box, document.activeElement)
    box.tabIndex = -1
    box.focus({ preventScroll: true })
    box.addEventListener('keydown', turnAtEdge)
  },
  beforeUnmount(box) {
    const opener = openers.get(box)
    // a field would bring up the phone's keyboard
    if (box.contains(document.activeElement) && opener instanceof HTMLButtonElement) opener.focus({ preventScroll: true })
  },
}
