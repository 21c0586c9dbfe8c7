import type { Directive } from 'vue'

const STOPS = 'button:enabled, input:enabled, textarea:enabled, a[href], iframe, [tabindex]:not([tabindex="-1"])'

const openers = new WeakMap<HTMLElement, Element | null>()

/** Moves the focus from the last control to the first, and back. Between them, Tab works by itself. */
function turnAtEdge(event: KeyboardEvent) {
  if (event.key !== 'Tab' || event.defaultPrevented) return

  const box = event.currentTarget as HTMLElement
  const stops = [...box.querySelectorAll<HTMLElement>(STOPS)].filter(stop => stop.getClientRects().length > 0)
  const edges = event.shiftKey ? [stops[0], box] : [stops.at(-1)]
  if (stops.length && !edges.includes(event.target as HTMLElement)) return

  event.preventDefault()
  stops.at(event.shiftKey ? -1 : 0)?.focus()
}

/** Gives the focus back to a button or a dialog. Without one, the top page gets it, because a text field would open the phone's keyboard. */
export function giveFocusBack(to?: Element | null, focusVisible?: boolean) {
  if (to?.matches('button, [role=button], [role=dialog]')) (to as HTMLElement).focus({ preventScroll: true, focusVisible })
  if (document.activeElement !== to) document.querySelector<HTMLElement>('.page:not(.covered)')?.focus({ preventScroll: true })
}

/** Keeps the keyboard's focus inside an open box. When the box closes, the button that opened it gets the focus back. */
export const vHoldsFocus: Directive<HTMLElement> = {
  mounted(box) {
    openers.set(box, document.activeElement)
    box.tabIndex = -1
    box.focus({ preventScroll: true })
    box.addEventListener('keydown', turnAtEdge)
  },
  beforeUnmount(box) {
    if (box.contains(document.activeElement)) giveFocusBack(openers.get(box))
  },
}

/** Gives the focus to a box that appears, unless a control has it. Nobody sees this, but screen readers say the box, and Tab leads into it. */
export const vTakesFocus: Directive<HTMLElement, boolean | undefined> = {
  mounted(box, { value = true }) {
    if (!value || !document.activeElement?.matches('body, .page')) return

    box.tabIndex = -1
    box.style.outline = 'none'
    box.focus({ preventScroll: true })
  },
}
