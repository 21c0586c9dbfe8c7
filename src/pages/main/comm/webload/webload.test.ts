import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import './webload.vue' // compiled before the first test, so that the test does not exceed its time limit

/** Opens the page on a phone without stored data. `post` sends messages like the web page in the frame. */
async function openPage(os: 'android' | 'ios', query = {}) {
  localStorage.setItem('phone_os', JSON.stringify(os))
  vi.resetModules()
  const { PAGE, PageLife } = await import('@/shell/page')
  const { default: webload } = await import('./webload.vue')
  const life = new PageLife('', { url: 'https://bank.example/?word=会计', ...query })
  const page = mount(webload, { global: { provide: { [PAGE as symbol]: life } }, attachTo: document.body })
  const source = page.get('iframe').element.contentWindow
  const post = (...data: unknown[]) => dispatchEvent(new MessageEvent('message', { source, data: { data } }))
  return { page, post }
}

beforeEach(() => localStorage.clear())

it.each([
  [{ title: '帮助' }, '题海舟找答案'],
  [{ wntitle: '活动规则 100%' }, '活动规则 100%'],
])('opened with %o, has the title "%s"', async (query, title) => {
  const { page } = await openPage('android', query)
  expect(page.get('h1').text()).toBe(title)
})

it.each([
  ['android', { y: innerHeight - 100, clientH: 40 }, 240],
  ['android', { y: 300, clientH: 40 }, 0],
  ['android', undefined, 0],
  ['ios', { y: innerHeight - 100, clientH: 40 }, 0],
] as const)('on %s with the tapped field at %o, moves the page up by %i px above the keyboard', async (os, position, lift) => {
  const { page, post } = await openPage(os)
  const { transform } = page.get<HTMLElement>('.view').element.style
  post({ method: 'pageClick', position })
  dispatchEvent(new CustomEvent('phonekeyboard', { detail: 300 }))
  await page.vm.$nextTick()
  expect(page.get<HTMLElement>('.view').element.style.transform).toBe(`translateY(${-lift}px)`)

  dispatchEvent(new CustomEvent('phonekeyboard', { detail: 0 }))
  await page.vm.$nextTick()
  expect(page.get<HTMLElement>('.view').element.style.transform).toBe(transform)
})

it.each([
  ['android', 'record', 1],
  ['android', 'toString', 0],
  ['ios', 'record', 0],
] as const)('on %s, when a web page needs the permission "%s", asks the user %i times', async (os, powName, count) => {
  const { post } = await openPage(os)
  const { panels } = await import('@/shell/handOver')
  post({ method: 'judgePerm', param: { powName } })
  expect(panels).toHaveLength(count)
})

it('passes other messages on and ignores an empty one', async () => {
  const handle = vi.fn()
  vi.doMock('@/utils/comm/core/webMessages', () => ({ handleWebMsg: handle }))
  const { post } = await openPage('android')
  post()
  post({ method: 'toBack' }, { method: 'toLogin' })
  expect(handle.mock.calls).toEqual([[{ method: 'toBack' }]])
})
