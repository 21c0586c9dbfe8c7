// What the benches of all areas measure with.
import type { Browser, CDPSession, Locator, Page } from '@playwright/test'
import type { Service } from '../../service/server'

export const SLOWER = 4
const ROUNDS = 15

/** 10 Mbit/s, and 40 ms to the service and back. */
const MOBILE_NETWORK = { offline: false, latency: 40, downloadThroughput: 1_250_000, uploadThroughput: 625_000 }

/** What the file of an area is handed: it exports `default async function (bench: Bench)`. */
export interface Bench {
  browser: Browser
  /** Serves the built app; each area has one of its own. */
  service: Service
  /** The address of the gallery, which is built when first asked for. */
  gallery: () => Promise<string>
  /** The address of the build that `--against` names. */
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
  /** The app may put its files on the phone; that would disturb what is measured meanwhile. */
  installs?: boolean
}

/** A new, slow phone with the app's first page on its screen. It is put away when the area is done. */
export async function openPhone(browser: Browser, address: string, { isOnMobileNetwork, installs }: PhoneOptions = {}) {
  const page = await browser.newPage({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    serviceWorkers: installs ? 'allow' : 'block',
  })
  await page.addInitScript(() => {
    if (window !== top) return

    localStorage.setItem('welcometk', '"1"')
    // the first page is painted two frames after it stands in the document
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

/** Lays a link over the screen. Its tap is timed until the new page's first frame, and until the first with its own content. */
function offerLink(address: string) {
  const TOP = '.page:not(.covered)'
  const CONTENT = `${TOP} .content > *`
  const before = document.querySelector(TOP)
  const link = document.body.appendChild(document.createElement('div'))
  link.style.cssText = 'position: fixed; inset: 0; z-index: 99999'

  // the browser's own figure, from the tap until its next frame is on the screen; it tells none under 16 ms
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
    await new Promise(resolve => setTimeout(resolve)) // the frame is out
    const drawn = performance.now() - timeStamp
    const painted = await Promise.race([nextPaint, new Promise<number>(resolve => setTimeout(resolve, 500, drawn))])
    resolve({ frame: isInNextPaint ? painted : drawn, content: isWholeAtOnce ? painted : drawn })
  }))
  return { times }
}

/** By a real tap, since a browser answers one with a frame before it does anything else. */
export async function timeMove(page: Page, address: string) {
  const link = await page.evaluateHandle(offerLink, address)
  await page.waitForTimeout(50) // the link is drawn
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

/** Bytes of the page's data, its elements and listeners. Compiled code, which grows as it warms up, and the browser's own are left out. */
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

/** From what a finger does to the frame that shows what came of it. */
async function measureTouches(target: Locator, touches: Touch[], rest?: () => Promise<unknown>) {
  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    times.push(await target.evaluate(async (element, touches) => {
      await new Promise(requestAnimationFrame)
      await new Promise(resolve => setTimeout(resolve))
      const start = performance.now()
      for (const touch of touches) element.dispatchEvent(new PointerEvent(touch.type, { bubbles: true, isPrimary: true, ...touch }))
      await new Promise(requestAnimationFrame)
      await new Promise(resolve => setTimeout(resolve)) // the frame is out
      return performance.now() - start
    }, touches))
    await rest?.()
    await target.page().waitForTimeout(400)
  }
  return ms(median(times))
}

export const measureTap = (page: Page, name: string, rest?: () => Promise<unknown>) =>
  measureTouches(page.getByRole('button', { name }), [{ type: 'click' }], rest)

/** To the left. */
export const measureSwipe = (area: Locator) => measureTouches(area, [{ type: 'pointerdown', clientX: 300 }, { type: 'pointerup', clientX: 50 }])

/** Frames that came late while a finger does something on the page. */
export async function measureFrames(page: Page, name: string, gesture: (session: CDPSession) => Promise<unknown>) {
  // as text: the loader of this file would name the function, and the page does not know how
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

/** The same while it scrolls through the page on the screen. */
export const measureScroll = (page: Page, name: string) => measureFrames(page, name, session =>
  session.send('Input.synthesizeScrollGesture', { x: 180, y: 600, yDistance: -12_000, speed: 3000, gestureSourceType: 'touch' }))
