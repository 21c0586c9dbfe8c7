// Measures the built app on a phone four times slower than this machine: npm run bench
import type { Page } from '@playwright/test'
import { chromium } from '@playwright/test'
import config from '../playwright.config'
import { questions } from '../service/content/questions'
import { startService } from '../service/server'

const SLOWER = 4
const ROUNDS = 15

const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]
const ms = (value: number) => `${value.toFixed(value < 10 ? 1 : 0)} ms`

const report = (name: string, value: string, goal = '') => console.log(name.padEnd(44), value.padStart(9), goal && `(goal: ${goal})`)

const service = await startService({ dist: 'dist' })
const gallery = await startService({ dist: 'node_modules/.cache/gallery' })
const browser = await chromium.launch(config.use!.launchOptions)

async function openPhone(address = service.url): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true })
  const page = await context.newPage()
  await page.addInitScript(() => {
    localStorage.setItem('welcometk', '"1"')
    // the first page is painted two frames after it stands in the document
    new MutationObserver((_, observer) => {
      if (!document.querySelector('.phone .content > *')) return
      observer.disconnect()
      performance.mark('first page stands')
      requestAnimationFrame(() => requestAnimationFrame(() => performance.mark('first page')))
    }).observe(document, { childList: true, subtree: true })
  })
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  await page.goto(address)
  await page.waitForFunction(() => performance.getEntriesByName('first page').length)
  return page
}

async function measureStart() {
  const times: number[] = []
  let size = 0
  for (let round = 0; round < 5; round++) {
    const page = await openPhone()
    const start = await page.evaluate(() => {
      const [{ startTime }] = performance.getEntriesByName('first page')
      const [stands] = performance.getEntriesByName('first page stands')
      const files = (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
        .filter(({ name, responseEnd }) => /\.(js|css)$/.test(name) && responseEnd < stands.startTime)
      return { startTime, size: files.reduce((sum, file) => sum + file.transferSize, 0) }
    })
    times.push(start.startTime)
    size = start.size
    await page.context().close()
  }
  report('Script and style before the first page', `${Math.round(size / 1024)} KB`, '100 KB')
  report('First page painted', ms(median(times)))
}

/** From the tap to the new page's first frame. */
async function measurePush(page: Page, address: string) {
  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    times.push(await page.evaluate(async (address) => {
      const start = performance.now()
      examApp.$u.route.toUrl(address, { isPreRep: false })
      do await new Promise(requestAnimationFrame)
      while (!document.querySelector('.page:not(.covered):not(.tab) .content > *'))
      await new Promise(resolve => setTimeout(resolve)) // the frame is out
      return performance.now() - start
    }, address))
    await page.evaluate(() => history.back())
    await page.waitForFunction(() => !document.querySelector('.page:not(.tab)'))
  }
  report(`Page push: ${address.split('?')[0].split('/').at(-1)}`, ms(median(times)), '100 ms')
}

async function measureRequest(page: Page) {
  const cost = await page.evaluate(() => {
    const calls = 200
    const start = performance.now()
    for (let call = 0; call < calls; call++) {
      const body = examApp.$req.getParam({ keyword: '建设工程施工合同'.repeat(10), pageNum: call, pageSize: 10 })
      examApp.$req.getHeader('application/json', body!)
    }
    return (performance.now() - start) / calls
  })
  report('Request service, per call', ms(cost))
}

/** From the tap on "搜索" to the first question. */
async function measureSearch(page: Page) {
  const times: number[] = []
  for (const { stem } of questions.slice(0, 5)) {
    await page.evaluate(() => examApp.$u.route.toUrl('/sub/souti/main/search/search', { isPreRep: false }))
    await page.locator('textarea').fill(stem.replace(/<[^>]*>/g, '').slice(0, 30))
    times.push(await page.evaluate(async () => {
      const start = performance.now()
      const buttons = [...document.querySelectorAll<HTMLElement>('.page:not(.covered) button')]
      buttons.findLast(button => button.textContent.trim() === '搜索')!.click()
      do await new Promise(requestAnimationFrame)
      while (!document.querySelector('.page:not(.covered) article .rich-text'))
      await new Promise(resolve => setTimeout(resolve))
      return performance.now() - start
    }))
    await page.evaluate(() => history.back())
    await page.waitForFunction(() => !document.querySelector('.page:not(.tab)'))
  }
  report('From the tap on search to the first question', ms(median(times)), '300 ms')
}

/** Frames that came late while a finger scrolls through a page of the gallery. */
async function measureScroll(address: string, name: string) {
  const page = await openPhone(`${gallery.url}/#${address}`)
  // as text: the loader of this file would name the function, and the page does not know how
  await page.evaluate(`
    frames = []
    requestAnimationFrame(function note(now) {
      frames.push(now)
      requestAnimationFrame(note)
    })
  `)
  const session = await page.context().newCDPSession(page)
  await session.send('Input.synthesizeScrollGesture', { x: 180, y: 600, yDistance: -12_000, speed: 3000, gestureSourceType: 'touch' })
  const frames: number[] = await page.evaluate('frames')
  const late = frames.filter((now, at) => now - frames[at - 1] > 34).length / frames.length
  report(`Late frames: ${name}`, `${(late * 100).toFixed(1)} %`, '0 %')
  await page.context().close()
}

console.log(`On a phone ${SLOWER} times slower than this machine:`)
await measureStart()
const page = await openPhone()
await measurePush(page, '/sub/souti/main/search/search?source=1')
await measurePush(page, '/sub/main/main/orderPay/orderPay?orderType=Ask')
await measureSearch(page)
await measureRequest(page)
await page.context().close()
await measureScroll('/longList', '5,000 rows')
await measureScroll('/questions', 'questions, one with 20 options')

await browser.close()
await Promise.all([service.stop(), gallery.stop()])
