import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { onLoad, onReady, onShow, PAGE, PageLife } from './page'

it('a component that appears late still gets the load, show and ready events of its page', async () => {
  const told: string[] = []
  const piece = defineComponent(() => {
    onLoad(({ id }) => void told.push(`load ${id}`))
    onShow(() => void told.push('show'))
    onReady(() => void told.push('ready'))
    return () => h('i')
  })
  const life = new PageLife('/sub/detail', { id: '7' })
  const appears = ref(false)
  mount(defineComponent(() => () => appears.value ? h(piece) : null), { global: { provide: { [PAGE as symbol]: life } } })
  life.load()
  life.markReady()

  appears.value = true
  await nextTick()
  expect(told).toEqual(['load 7', 'show', 'ready'])

  life.hide()
  life.show()
  expect(told.at(-1)).toBe('show')
  expect(told).toHaveLength(4)
})
