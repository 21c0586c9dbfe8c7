/*
 * Checks that a delayed departure waits until its page is on top again. Fake timers and the
 * `isTop` flag let the delay run out while another page covers the form.
 */
import { mount } from '@vue/test-utils'
import { expect, it, onTestFinished, vi } from 'vitest'
import { defineComponent } from 'vue'
import { PAGE, PageLife } from '@/shell/page'
import { useLeaveLater } from './useLeaveLater'

it('leaves only when its page is on top, and only once', () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  let isTop = false
  const life = new PageLife('/form', {}, () => isTop)
  const go = vi.fn()
  mount(defineComponent(() => {
    useLeaveLater()(1500, go)
    return () => null
  }), { global: { provide: { [PAGE as symbol]: life } } })
  life.load()
  vi.advanceTimersByTime(1500)
  expect(go).not.toHaveBeenCalled()

  isTop = true
  // The first show leaves the page and clears the pending departure, so the second show finds
  // nothing to do.
  for (const step of ['show', 'hide', 'show'] as const) life[step]()
  expect(go).toHaveBeenCalledOnce()
})
