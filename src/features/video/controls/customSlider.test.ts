/*
 * Checks which value a tap on the slider emits, from the place of the tap and the size of the
 * element.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import customSlider from './customSlider.vue'

// The tap is at x 50 and y 150. Of a length of 200, that is 25% across or 75% down, and 25 falls
// back to 20 with steps of 20.
it.each([
  ['sets the value of a horizontal slider', {}, 200, [[25]]],
  ['sets the value of a vertical slider', { vertical: true }, 200, [[75]]],
  ['sets the value to a full step', { step: 20 }, 200, [[20]]],
  ['does not change a disabled slider', { disabled: true }, 200, undefined],
  ['does nothing while the slider has no size', {}, 0, undefined],
])('a tap %s', async (_, props, length, changes) => {
  const slider = mount(customSlider, { props: { label: '进度', value: 10, ...props } })
  const { element } = slider.get('[role=slider]')
  Object.defineProperties(element, { offsetWidth: { value: length }, offsetHeight: { value: length } })

  element.dispatchEvent(Object.assign(new Event('click'), { offsetX: 50, offsetY: 150 }))
  expect(slider.emitted('change')).toEqual(changes)
})
