/*
 * Checks that `useBusy` blocks a second tap and marks the tapped button, and only that one. Real
 * clicks on real elements are needed, because `useBusy` learns the button from a click listener on
 * the window.
 */
import { expect, it } from 'vitest'
import { useBusy } from './useBusy'

function buttonThat(onTap: () => unknown) {
  const button = document.createElement('button')
  button.addEventListener('click', onTap)
  document.body.append(button)
  return button
}

/**
 * A timer runs after the pending promises, and also after the earlier timer with which `useBusy`
 * forgets the tapped control.
 */
const aMoment = () => new Promise(resolve => setTimeout(resolve))

it('runs once for a double tap, and the tapped button looks busy until the action ends, also when it fails', async () => {
  const endings: ((hasWorked: boolean) => void)[] = []
  const inner = useBusy(async () => {})
  const { run } = useBusy(async () => {
    await inner.run() // ends before the outer action does
    if (!await new Promise<boolean>(resolve => endings.push(resolve))) throw new Error('lost')
  })
  // `run` passes the action's error on, so without this catch the failing round would leave an
  // unhandled rejection.
  const button = buttonThat(() => run().catch(() => {}))

  for (const hasWorked of [true, false]) {
    button.click()
    button.click()
    await aMoment()
    expect(button.getAttribute('aria-busy')).toBe('true')

    expect(endings).toHaveLength(1)

    // Taking the ending out empties the list, so the next round can expect exactly one again.
    endings.pop()!(hasWorked)
    await aMoment()
    expect(button.getAttribute('aria-busy')).toBeNull()
  }
})

it('does not mark the last tapped button as busy when the page itself starts an action', async () => {
  const button = buttonThat(() => {})
  button.click()
  await aMoment()
  void useBusy(() => new Promise(() => {})).run()
  expect(button.getAttribute('aria-busy')).not.toBe('true')
})
