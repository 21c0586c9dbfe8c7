/*
 * Checks what the phone's back key does to popups in a page. Each test mounts boxes that share one
 * `PageLife`, opens them by name through a reactive set, then presses the key; the names left in
 * the set are the boxes that stayed open.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import { h, nextTick, reactive } from 'vue'
import { PAGE, PageLife } from '@/shell/page'
import Popup from './Popup.vue'

enableAutoUnmount(afterEach)

/** A page with one box for each name. `shown` holds the names of the open boxes. */
function pageWith(boxes: Record<string, { closable?: boolean, onBack?: () => void }>) {
  const life = new PageLife('/sub/test')
  const shown = reactive(new Set<string>())
  const draw = () => Object.entries(boxes).map(([name, props]) =>
    h(Popup, { ...props, 'show': shown.has(name), 'onUpdate:show': () => shown.delete(name) }))
  mount(draw, { global: { provide: { [PAGE as symbol]: life } } })
  return {
    shown,
    open(name: string) {
      // The box gets its new `show` only with the next rendering, so callers must await `open`
      // before they press the key.
      shown.add(name)
      return nextTick()
    },
    pressBack: () => life.pressBack('key'),
  }
}

it.each([
  ['closes a closable box', {}, true, false],
  ['is left to the page when the box is not closable', { closable: false }, false, true],
  ['only emits `back` when the parent listens for it', { closable: false, onBack: () => {} }, true, true],
])('the back key %s', async (_, box, isDealtWith, staysOpen) => {
  const { open, pressBack, shown } = pageWith({ box })
  await open('box')
  expect([pressBack(), shown.has('box')]).toEqual([isDealtWith, staysOpen])
})

it('the back key closes the newest box, wherever it is in the page', async () => {
  const { open, pressBack, shown } = pageWith({ dialog: {}, sheet: {} })
  // `sheet` comes second in the page but opens first, so the order of opening decides, not the
  // position.
  await open('sheet')
  await open('dialog')
  pressBack()
  expect([...shown]).toEqual(['sheet'])
})
