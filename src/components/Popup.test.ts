import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import { h, nextTick, reactive } from 'vue'
import { PAGE, PageLife } from '@/shell/page'
import Popup from './Popup.vue'

enableAutoUnmount(afterEach)

/** A page with a box for each name; `shown` holds those that are open. */
function pageWith(boxes: Record<string, { closable?: boolean, onBack?: () => void }>) {
  const life = new PageLife('/sub/test')
  const shown = reactive(new Set<string>())
  const draw = () => Object.entries(boxes).map(([name, props]) =>
    h(Popup, { ...props, 'show': shown.has(name), 'onUpdate:show': () => shown.delete(name) }))
  mount(draw, { global: { provide: { [PAGE as symbol]: life } } })
  return {
    shown,
    open(name: string) {
      shown.add(name)
      return nextTick()
    },
    pressBack: () => life.pressBack('key'),
  }
}

it.each([
  ['closes what the user may close', {}, true, false],
  ['passes a box that cannot be closed, so that the page can be left', { closable: false }, false, true],
  ['is the business of a box that asks for it', { closable: false, onBack: () => {} }, true, true],
])('the back key %s', async (_, box, isDealtWith, staysOpen) => {
  const { open, pressBack, shown } = pageWith({ box })
  await open('box')
  expect([pressBack(), shown.has('box')]).toEqual([isDealtWith, staysOpen])
})

it('closes the box that opened last, wherever it stands in the page', async () => {
  const { open, pressBack, shown } = pageWith({ dialog: {}, sheet: {} })
  await open('sheet')
  await open('dialog')
  pressBack()
  expect([...shown]).toEqual(['sheet'])
})
