/** Where to look for something that scrolls, as shares of the window's height. Not every sheet reaches the middle. */
const HEIGHTS = [0.5, 0.75, 0.25]

/** The nearest box around an element that the user can scroll, but no text field. Stops at a dialog, so that the page below it doesn't scroll. */
function boxAround(element: Element | null): Element | undefined {
  if (!element) return undefined

  const { overflowY, position } = getComputedStyle(element)
  const scrolls = /auto|scroll/.test(overflowY) && element.scrollHeight > element.clientHeight
  if (scrolls && !element.matches('textarea')) return element
  return position === 'fixed' ? undefined : boxAround(element.parentElement)
}

/** What the user can scroll in the middle of a window. For a frame with a page of the app, this is inside the frame. */
function boxInMiddle({ document, innerWidth, innerHeight }: Window): Element | undefined {
  for (const height of HEIGHTS) {
    const element = document.elementFromPoint(innerWidth / 2, innerHeight * height)
    const page = element instanceof HTMLIFrameElement && element.contentDocument
    const box = page ? boxInMiddle(page.defaultView!) ?? page.documentElement : boxAround(element)
    if (box) return box
  }
  return undefined
}

/** Passes the wheel beside the app on to the app. With Ctrl, the wheel zooms. */
function passOn({ target, deltaY, ctrlKey }: WheelEvent) {
  if (ctrlKey || (target as Element).closest('.phone')) return

  boxInMiddle(window)?.scrollBy(0, deltaY) // don't read `deltaMode`: Firefox would then give lines, not pixels
}

const SCROLLS = /^( |Arrow|Page|Home|End)/

/** Lets keys scroll a page if the focus is on nothing smaller than the page. */
function focusBox({ key }: KeyboardEvent) {
  if (!SCROLLS.test(key) || !document.activeElement?.matches('body, .page, .scroll-box')) return

  const box = boxInMiddle(window) as HTMLElement | undefined
  if (!box) return

  box.tabIndex = 0 // without it, some boxes cannot have the focus, such as the page in a frame
  box.focus({ preventScroll: true, focusVisible: false })
}

/** Lets users of a computer scroll the app without moving the mouse to it. */
export function scrollFromOutside() {
  addEventListener('wheel', passOn, { passive: true })
  addEventListener('keydown', focusBox)
}
