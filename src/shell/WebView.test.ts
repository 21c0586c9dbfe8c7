import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import WebView from './WebView.vue'

const show = (src: string) => mount(WebView, { props: { src }, attachTo: document.body })

it.each([
  ['https://bank.example/a?b=1', 'allow-scripts allow-forms allow-popups allow-same-origin'],
  ['/service/site/page.html', 'allow-scripts allow-forms allow-popups'],
  ['/hybrid/html/../../service/site/page.html', 'allow-scripts allow-forms allow-popups'],
  ['/hybrid/html/page.html?a=1', 'allow-scripts allow-forms allow-popups allow-same-origin'],
  ['javascript:alert(1)', undefined],
  ['', undefined],
])('gives %s a frame that cannot reach the app, unless the page is packaged with it', (src, sandbox) => {
  const view = show(src)
  expect(view.find('iframe').exists()).toBe(sandbox !== undefined)
  if (sandbox) expect(view.get('iframe').attributes('sandbox')).toBe(sandbox)
})

it('reports only the messages of its own page', () => {
  const view = show('https://bank.example/')
  const post = (source: Window | null, data: unknown) => dispatchEvent(new MessageEvent('message', { source, data }))
  const own = view.get('iframe').element.contentWindow
  post(window, { data: ['foreign'] })
  post(own, 'no record')
  post(own, { data: [{ method: 'toBack' }] })
  expect(view.emitted('message')).toEqual([[[{ method: 'toBack' }]]])
})

it('ignores messages from another site that a packaged page has led to', () => {
  const view = show('/hybrid/html/page.html')
  const source = view.get('iframe').element.contentWindow
  for (const origin of ['https://elsewhere.example', location.origin]) {
    dispatchEvent(new MessageEvent('message', { source, origin, data: { data: [origin] } }))
  }
  expect(view.emitted('message')).toEqual([[[location.origin]]])
})

it('shows a notice without a network, and loads the page when the network is back', async () => {
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const view = show('https://bank.example/')
  expect(view.text()).toContain('当前网络不可用')

  await view.get('button').trigger('click')
  expect(view.find('iframe').exists()).toBe(false)

  online.mockReturnValue(true)
  await view.get('button').trigger('click')
  expect(view.get('iframe').attributes('src')).toBe('https://bank.example/')
})
