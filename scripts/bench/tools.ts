// Functions for all measurements.
import type { Browser, CDPSession, Locator, Page } from '@playwright/test'
import type { Service } from '../../service/server'

export const SLOWER = 4
const ROUNDS = 15

/** A network with 10 Mbit/s and a round trip of 40 ms. */
const MOBILE_NETWORK = { offline: false, latency: 40, downloadThroughput: 1_250_000, uploadThroughput: 625_000 }

/** The argument of a measurement. Each file exports `default async function (bench: Bench)`. */
export interface Bench {
  browser: Browser
  /** Serves the built app. Each file gets a new service. */
  service: Service
  /** Returns the address of the gallery, which is built at the first call. */
  gallery: () => Promise<string>
  /** The address of the build named by `--against`. */
  other?: string
}

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]
export const ms = (value: number) => `${value.toFixed(value < 10 ? 1 : 0)} ms`
export const kB = (bytes: number) => `${Math.round(bytes / 1024)} kB`

export function report(name: string, value: string, goal = '') {
  console.log(name.padEnd(48), value.padStart(9), goal && `(goal: ${goal})`)
}

interface PhoneOptions {
  isOnMobileNetwork?: boolean
  /** Whether the app may install its files for use without a network. Installing disturbs other measurements. */
  installs?: boolean
}

/** Opens the first page of the app on a new, slow phone. */
export async function openPhone(browser: Browser, address: string, { isOnMobileNetwork, installs }: PhoneOptions = {}) {
  const page = await browser.newPage({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    serviceWorkers: installs ? 'allow' : 'block',
  })
  await page.addInitScript(() => {
    if (window !== top) return

    localStorage.setItem('welcometk', '"1"')
    // the first page is painted two frames after it was added to the document
    new MutationObserver((_, observer) => {
      if (!document.querySelector('.phone .content > *')) return
      observer.disconnect()
      performance.mark('first page stands')
      requestAnimationFrame(() => requestAnimationFrame(() => performance.mark('first page')))
    }).observe(document, { childList: true, subtree: true })
  })
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  if (isOnMobileNetwork) {
    await session.send('Network.enable')
    await session.send('Network.emulateNetworkConditions', MOBILE_NETWORK)
  }
  await page.goto(address)
  await page.waitForFunction(() => performance.getEntriesByName('first page').length)
  return page
}

/** Covers the screen with a link. Measures from its tap to the first frame of the new page, and to the first frame with its content. */
function offerLink(address: string) {
  const TOP = '.page:not(.covered)'
  const CONTENT = `${TOP} .content > *`
  const before = document.querySelector(TOP)
  const link = document.body.appendChild(document.createElement('div'))
  link.style.cssText = 'position: fixed; inset: 0; z-index: 99999'

  // the browser measures from the tap to the next painted frame, but reports nothing below 16 ms
  const nextPaint = new Promise<number>(resolve => new PerformanceObserver((list, observer) => {
    const [tap] = list.getEntriesByName('click')
    if (!tap) return

    observer.disconnect()
    resolve(tap.duration)
  }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit))

  const times = new Promise<{ frame: number, content: number }>(resolve => link.addEventListener('click', async ({ timeStamp }) => {
    link.remove()
    examApp.$u.route.toUrl(address, { isPreRep: false })
    await new Promise(requestAnimationFrame)
    const isInNextPaint = document.querySelector(TOP) !== before
    const isWholeAtOnce = isInNextPaint && !!document.querySelector(CONTENT)
    while (document.querySelector(TOP) === before || !document.querySelector(CONTENT)) await new Promise(requestAnimationFrame)
    await new Promise(resolve => setTimeout(resolve)) // until the frame is painted
    const drawn = performance.now() - timeStamp
    const painted = await Promise.race([nextPaint, new Promise<number>(resolve => setTimeout(resolve, 500, drawn))])
    resolve({ frame: isInNextPaint ? painted : drawn, content: isWholeAtOnce ? painted : drawn })
  }))
  return { times }
}

/** Measures the opening of a page by a real tap, after which the browser paints a frame before it does anything else. */
export async function timeMove(page: Page, address: string) {
  const link = await page.evaluateHandle(offerLink, address)
  await page.waitForTimeout(50) // until the link is painted
  await page.touchscreen.tap(180, 400)
  return link.evaluate(({ times }) => times)
}

export async function measurePush(page: Page, address: string) {
  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    times.push((await timeMove(page, address)).content)
    await page.evaluate(() => history.back())
    await page.waitForFunction(() => !document.querySelector('.page:not(.tab)'))
  }
  report(`Page push: ${address.split('?')[0].split('/').at(-1)}`, ms(median(times)), '100 ms')
}

/** Counts the bytes of the page's data, its elements and its listeners. Compiled code and the browser's own memory are not included. */
export async function memoryOf(page: Page) {
  const session = await page.context().newCDPSession(page)
  let text = ''
  session.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => text += chunk)
  await session.send('HeapProfiler.takeHeapSnapshot')

  const { snapshot: { meta: { node_fields: fields, node_types: [kinds] } }, nodes: heap } = JSON.parse(text)
  let bytes = 0
  for (let at = 0; at < heap.length; at += fields.length) {
    if (!['code', 'native'].includes(kinds[heap[at]])) bytes += heap[at + fields.indexOf('self_size')]
  }
  return { bytes, ...await session.send('Memory.getDOMCounters') }
}

interface Touch {
  type: string
  clientX?: number
}

/** Measures from a touch to the frame that shows its effect. */
async function measureTouches(target: Locator, touches: Touch[], rest?: () => Promise<unknown>) {
  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    times.push(await target.evaluate(async (element, touches) => {
      await new Promise(requestAnimationFrame)
      await new Promise(resolve => setTimeout(resolve))
      const start = performance.now()
      for (const touch of touches) element.dispatchEvent(new PointerEvent(touch.type, { bubbles: true, isPrimary: true, ...touch }))
      await new Promise(requestAnimationFrame)
      await new Promise(resolve => setTimeout(resolve)) // until the frame is painted
      return performance.now() - start
    }, touches))
    await rest?.()
    await target.page().waitForTimeout(400)
  }
  return ms(median(times))
}

export const measureTap = (page: Page, name: string, rest?: () => Promise<unknown>) =>
  measureTouches(page.getByRole('button', { name }), [{ type: 'click' }], rest)

/** Measures a swipe to the left. */
export const measureSwipe = (area: Locator) => measureTouches(area, [{ type: 'pointerdown', clientX: 300 }, { type: 'pointerup', clientX: 50 }])

/** Reports the share of late frames during a gesture. */
export async function measureFrames(page: Page, name: string, gesture: (session: CDPSession) => Promise<unknown>) {
  // as a text, because tsx would add a helper to a function that the browser lacks
  await page.evaluate(`
    (noted => requestAnimationFrame(function note(now) {
      noted.push(now)
      if (noted === frames) requestAnimationFrame(note)
    }))(frames = [])
  `)
  await gesture(await page.context().newCDPSession(page))
  const frames: number[] = await page.evaluate('frames')
  const late = frames.filter((now, at) => now - frames[at - 1] > 34).length / frames.length
  report(`Late frames: ${name}`, `${(late * 100).toFixed(1)} %`, '0 %')
}

/** Reports the share of late frames while the page scrolls. */
export const measureScroll = (page: Page, name: string) => measureFrames(page, name, session =>
  session.send('Input.synthesizeScrollGesture', { x: 180, y: 600, yDistance: -12_000, speed: 3000, gestureSourceType: 'touch' }))
