/**
 * On devices without a soft keyboard, this event on the window imitates one. `detail` is the keyboard's height in pixels:
 * `dispatchEvent(new CustomEvent('phonekeyboard', { detail: 300 }))`, and 0 to hide it.
 */
const PLAYED = 'phonekeyboard'

/** Height that the keyboard covers: the part of the window that cannot be seen. A page that is zoomed in does not count. */
const coveredHeight = ({ height, scale }: VisualViewport) => Math.max(0, Math.round(innerHeight - height * scale))

/** Reports each change of the keyboard's height, 0 when the keyboard is hidden. Returns a function that stops the reports. */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  let known = 0
  const tell = (height: number) => {
    if (height === known) return
    known = height
    listener(height)
  }
  const onResize = () => tell(coveredHeight(visualViewport!))
  const onPlayed = (event: Event) => tell((event as CustomEvent<number>).detail)

  window.visualViewport?.addEventListener('resize', onResize)
  addEventListener(PLAYED, onPlayed)
  return () => {
    window.visualViewport?.removeEventListener('resize', onResize)
    removeEventListener(PLAYED, onPlayed)
  }
}

/** Takes the focus from a field. A button keeps it, because it opens no keyboard. */
export function hideKeyboard() {
  if (document.activeElement?.matches('input, textarea')) (document.activeElement as HTMLElement).blur()
}
