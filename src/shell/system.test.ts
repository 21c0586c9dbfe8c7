/*
 * Checks how the rules of a phone are picked from the browser, the address and an earlier choice.
 * `./system` decides this while it loads, so each start prepares the globals first and then
 * imports a fresh copy.
 */
import { beforeEach, expect, it, vi } from 'vitest'

const IPHONE = 'Mozilla/5.0 (iPhone; CPU iPhone OS 16_0 like Mac OS X) AppleWebKit/605.1.15 Version/16.0 Mobile/15E148 Safari/604.1'
const MAC = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/16.0 Safari/605.1.15'
const ANDROID = 'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/130.0.0.0 Mobile Safari/537.36'

async function startOn(browser: string, address: string, maxTouchPoints = 5) {
  vi.stubGlobal('navigator', { userAgent: browser, maxTouchPoints })
  history.replaceState(null, '', address)
  vi.resetModules()
  return (await import('./system')).os
}

beforeEach(() => localStorage.clear())

// The Mac and the iPad send the same text here; only the touch points, 0 or 5, tell them apart.
it.each([
  ['an iPhone', 'ios', IPHONE, 5],
  ['an iPad, which calls itself a Mac', 'ios', MAC, 5],
  ['a Mac', 'android', MAC, 0],
  ['an Android phone', 'android', ANDROID, 5],
])('on %s, follows the rules of %s', async (_, os, browser, touchPoints) => {
  expect(await startOn(browser, '/', touchPoints)).toBe(os)
})

it('keeps the rules that an address has chosen, until another address changes them', async () => {
  expect(await startOn(IPHONE, '/?os=android')).toBe('android')
  // This address makes no choice, so the stored one wins over the iPhone's own rules.
  expect(await startOn(IPHONE, '/')).toBe('android')
  expect(await startOn(IPHONE, '/?os=ios')).toBe('ios')
})
