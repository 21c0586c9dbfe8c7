import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, onTestFinished, vi } from 'vitest'
import { $cache } from '@/utils/cache/userCache'
import uList from './uList.vue'

/** Mounts a list and answers its requests: `sizes` has the number of rows for each of them, or null for a failure. */
async function listOf(sizes: (number | null)[], totalPages?: number) {
  const asked: number[] = []
  const list = mount(uList, {
    props: {
      'isAuto': true,
      'modelValue': [],
      'onUpdate:modelValue': (modelValue: unknown[]) => list.setProps({ modelValue }),
      async 'onQuery'(pageNum: number) {
        const size = sizes[asked.push(pageNum) - 1]
        await Promise.resolve()
        list.vm.complete(size === null ? null : { datas: Array.from({ length: size }), totalCount: 0, totalPages })
      },
    },
  })
  onTestFinished(() => list.unmount())
  await flushPromises()
  return { list, asked }
}

it.each([
  ['stops after a short page', [3], undefined, [1], ''],
  ['waits for scrolling after a full page', [10], undefined, [1], ''],
  ['goes on after a short page that is not the last', [4, 8], 5, [1, 2], '没有更多了'],
  ['stops after the ninth page', Array.from({ length: 20 }, () => 1), 20, [1, 2, 3, 4, 5, 6, 7, 8, 9], ''],
  ['says that there are no rows', [0], undefined, [1], '暂无数据'],
])('the list %s', async (_, sizes, totalPages, pages, footer) => {
  const { list, asked } = await listOf(sizes, totalPages)
  expect([asked, list.text()]).toEqual([pages, footer])
})

it('requests a failed page again, and ignores `reload` during a request', async () => {
  vi.spyOn($cache, 'isLoginSync').mockReturnValue(true)
  const { list, asked } = await listOf([10, null, 1, 2], 2)
  await list.vm.load()
  expect(list.text()).toContain('加载失败')

  const second = list.vm.load()
  list.vm.reload()
  await second
  list.vm.reload()
  expect(list.props('modelValue')).toHaveLength(11)
  expect(asked).toEqual([1, 2, 2, 1])
})

it('loads more rows near its end, if it has a height of its own', async () => {
  const { list, asked } = await listOf([10, 1])
  await list.setProps({ height: 300, lowerThreshold: 80 })
  Object.defineProperties(list.element, { scrollHeight: { value: 1000 }, clientHeight: { value: 300 } })

  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  for (const [scrollTop, pages] of [[610, [1]], [620, [1, 2]]] as const) {
    list.element.scrollTop = scrollTop
    await list.trigger('scroll')
    await vi.runAllTimersAsync()
    expect(asked).toEqual(pages)
  }
})
