/*
 * Checks the helpers that templates call: picture paths, prices and their units, tap handling and
 * the conversion of lengths. The price cases depend on the phone, which `onPhone` sets in the
 * shared `globalData`. The tap cases dispatch real clicks on small DOM trees, while the router is
 * mocked so that no page opens.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { globalData } from './globalData'
import { route } from './route'
import { $view } from './view'

// Vitest moves this call above the imports, so `$view` gets the mocked router too.
vi.mock('./route')

/**
 * Sets both iOS flags, because `getIosPrice` reads `isIos` and `getPriceUnit` reads `isIosAPP`.
 */
const onPhone = (isIos: boolean) => {
  globalData.sysInfo = { platform: isIos ? 'ios' : 'android', isIos, isIosAPP: isIos } as typeof globalData.sysInfo
}

// Some cases end on iOS and the router mock records its calls, so both are reset.
beforeEach(() => {
  vi.clearAllMocks()
  onPhone(false)
})

// A folder must match in full and at the start, so "/commx/" and a path that is already complete
// stay unchanged.
it.each([
  ['/comm/lec_back_w.png', '/static/images/comm/lec_back_w.png'],
  ['/commx/a.png', '/commx/a.png'],
  ['/static/images/comm/a.png', '/static/images/comm/a.png'],
  ['https://example.com/comm/a.png', 'https://example.com/comm/a.png'],
  [undefined, ''],
])('finds the picture %s at "%s"', (path, address) => {
  expect($view.setImgSrc(path)).toBe(address)
})

// Rounding comes before the unit: 99.999 becomes 100. On iOS the coin name stands behind the
// price, whatever `place` says.
it.each([
  [12.5, undefined, '¥12.5', '12.5学币'],
  ['99.999', undefined, '¥100', '100学币'],
  [12.5, { place: 0 }, '12.5元', '12.5学币'],
  [12.345, { isUnit: false, fixed: 1 }, 12.3, 12.3],
  [0, undefined, '', ''],
  [undefined, undefined, '', ''],
])('the price %s with %j: %s, on iOS %s', (price, options, android, ios) => {
  expect($view.getPriceUnit(price, options)).toBe(android)
  onPhone(true)
  expect($view.getPriceUnit(price, options)).toBe(ios)
})

// A given `unit` replaces the default, but `place` still decides the side. A price of 0 is free,
// also as a text.
it.each([
  [3, undefined, '¥3'],
  [3, { place: 2 }, '3元'],
  [3, { unit: '学币', place: 2 }, '3学币'],
  [3, { isUnit: false }, 3],
  ['0', undefined, '免费'],
])('%s with %j is sold as %s', (price, options, text) => {
  expect($view.setPrice(price, options)).toBe(text)
})

it('returns the name of the coins where users pay with them', () => {
  expect([$view.getIosPrice(), $view.getIosPrice(0)]).toEqual(['学币', ''])
  onPhone(true)
  expect($view.getIosPrice(0)).toBe('学币')
  expect($view.getSiteAdCode('communalFloat')).toBe('thz_communalFloat')
})

/** Taps an element inside a row. `onTap` is the handler of the row. */
function tap(markup: string, onTap: (event: Event) => void) {
  // The click starts on the child, so `target` and `currentTarget` differ, and `onList` shows
  // whether it bubbled past the row.
  const list = document.createElement('div')
  list.innerHTML = markup
  const onList = vi.fn()
  list.addEventListener('click', onList)
  const row = list.firstElementChild as HTMLElement
  row.addEventListener('click', onTap)
  ;(row.firstElementChild as HTMLElement).click()
  return { onList, again: () => (row.firstElementChild as HTMLElement).click() }
}

it('opens the address of the tapped row with its options, and the tap does not reach the list', () => {
  const handler = vi.fn()
  const { onList } = tap(
    '<p data-url="/sub/a" data-is-login="1"><b>题库</b></p>',
    event => $view.toUrl(event, handler, 7),
  )
  // `dataset` turns "data-is-login" into `isLogin` and keeps its value a text. The address itself
  // is not among the options.
  expect(route.toUrl).toHaveBeenCalledWith('/sub/a', { isLogin: '1' })
  expect(handler).toHaveBeenCalledWith(expect.any(Event), 7)
  expect(onList).not.toHaveBeenCalled()
})

it('ignores a second tap, but only on the same element', () => {
  const handler = vi.fn()
  const onTap = (event: Event) => $view.throttle(event, handler, 'A')
  // The long window keeps the second tap inside it, however slowly the test runs.
  const { again } = tap('<p data-repeat="60000"><b>A</b></p>', onTap)
  again()
  expect(handler).toHaveBeenCalledOnce()
  // This builds a new element, and the element is the owner of the throttle.
  tap('<p><b>B</b></p>', onTap)
  expect(handler).toHaveBeenCalledTimes(2)
})

it('converts rpx into pixels', () => {
  // With 1 rpx at half a pixel, 750 rpx are 375 pixels.
  document.documentElement.style.setProperty('--rpx', '0.5px')
  expect([$view.rpx2px(750), $view.rpx2px(750, false)]).toEqual(['375px', 375])
})
