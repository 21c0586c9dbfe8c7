import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import customSlider from './customSlider.vue'

it.each([
  ['lying', {}, 200, [[25]]],
  ['upright', { vertical: true }, 200, [[75]]],
  ['in steps', { step: 20 }, 200, [[20]]],
  ['disabled', { disabled: true }, 200, undefined],
  ['not laid out yet', {}, 0, undefined],
])('takes a tap when it is %s', async (_, props, length, changes) => {
  const slider = mount(customSlider, { props: { label: '进度', value: 10, ...props } })
  const { element } = slider.get('[role=slider]')
  Object.defineProperties(element, { offsetWidth: { value: length }, offsetHeight: { value: length } })

  element.dispatchEvent(Object.assign(new Event('click'), { offsetX: 50, offsetY: 150 }))
  expect(slider.emitted('change')).toEqual(changes)
})
