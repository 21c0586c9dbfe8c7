/**
 * Where no soft keyboard comes up, this event on the window plays one; its detail is the keyboard's height in pixels:
 * `dispatchEvent(new CustomEvent('phonekeyboard', { detail: 300 }))`, and 0 to hide it.
 */
const PLAYED = 'phonekeyboard'

/** The keyboard covers what the visible part of the window lacks; a zoomed page is no keyboard. */
const coveredHeight = ({ height, scale }: VisualViewport) => Math.max(0, Math.round(innerHeight - height * scale))

/** Tells each change of the keyboard's height, 0 when it is hidden. Answers how to stop. */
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

export function hideKeyboard() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
