import { Blob } from 'node:buffer'
import { beforeEach, expect, it, vi } from 'vitest'

const file = (text: string) => new Blob([text]) as unknown as globalThis.Blob

/** Starts the app on the phone. */
async function start() {
  vi.resetModules()
  const { panels } = await import('./handOver')
  return { ...await import('./runtime'), panels }
}

const reload = vi.fn()

beforeEach(() => {
  localStorage.clear()
  reload.mockClear()
  vi.stubGlobal('location', { pathname: '/', search: '', reload })
})

it('uses a newer patch from the next start on', async () => {
  const first = await start()
  expect(await first.installPatch(file('{"version":"5.6.10"}'))).toBe(true)
  expect(first.resourceVersion()).toBe('5.6.5')

  const next = await start()
  expect([next.appVersion(), next.resourceVersion()]).toEqual(['5.6.5', '5.6.10'])
})

it.each(['{"version":"5.6.5"}', '{"version":"5.6.4"}', '{}', '<html>'])('refuses the patch %s', async (text) => {
  const phone = await start()
  expect(await phone.installPatch(file(text))).toBe(false)
})

it.each([
  ['cancel', '5.6.5', '#/sub/setUp', 0],
  ['install', '6.0.0', '', 1],
])('asks before it installs a package: %s', async (answer, version, address, restarts) => {
  document.location.hash = '#/sub/setUp'
  const phone = await start()
  const installed = phone.installPackage(file(''), '6.0.0')
  phone.panels[0].answer(answer, '')
  expect(await installed).toBe(answer === 'install')
  expect(document.location.hash).toBe(address)
  expect(reload).toHaveBeenCalledTimes(restarts)
  expect((await start()).appVersion()).toBe(version)
})

it.each([
  ['https://a.cn/doc.pdf', 1],
  ['HTTP://a.cn', 1],
  ['javascript:alert(1)', 0],
  ['/sub/my/main/about/about', 0],
])('opens %s in the browser %d times', async (url, times) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  vi.spyOn(console, 'error').mockReturnValue()
  const { openBrowser } = await start()
  openBrowser(url)
  expect(open).toHaveBeenCalledTimes(times)
})
