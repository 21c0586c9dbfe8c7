import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import './webload.vue' // compiled before the time of the first test runs

/** The page on a fresh start of a phone, with the way in which its web page speaks to it. */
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
])('opened with %o is called "%s"', async (query, title) => {
  const { page } = await openPage('android', query)
  expect(page.get('h1').text()).toBe(title)
})

it.each([
  ['android', { y: innerHeight - 100, clientH: 40 }, 240],
  ['android', { y: 300, clientH: 40 }, 0],
  ['android', undefined, 0],
  ['ios', { y: innerHeight - 100, clientH: 40 }, 0],
] as const)('%s: with the field at %o the keyboard lifts the page by %i', async (os, position, lift) => {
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
] as const)('%s: a web page that wants "%s" has the phone ask %i times', async (os, powName, count) => {
  const { post } = await openPage(os)
  const { panels } = await import('@/shell/handOver')
  post({ method: 'judgePerm', param: { powName } })
  expect(panels).toHaveLength(count)
})

it('hands other messages on and ignores an empty one', async () => {
  const handle = vi.fn()
  vi.doMock('@/utils/comm/core/webMessages', () => ({ handleWebMsg: handle }))
  const { post } = await openPage('android')
  post()
  post({ method: 'toBack' }, { method: 'toLogin' })
  expect(handle.mock.calls).toEqual([[{ method: 'toBack' }]])
})
