import { Phone } from '../../tests/phone'
import { manifest, stays } from '../../tests/visits'
import type { Bench } from './tools'
import { kB, memoryOf, report } from './tools'

const PUSHES = 200

/** Time in ms after which toasts and the protection against double taps have ended. */
const QUIET_AFTER = 4000

/** Records running timers and opened pages in the browser. It is a text, because tsx would add helpers to a function that the browser lacks. */
const WATCH = `
  timers = new Set()
  for (const kind of ['Timeout', 'Interval']) {
    const set = window['set' + kind]
    const clear = window['clear' + kind]
    window['set' + kind] = (action, delay, ...values) => {
      const timer = set(() => {
        if (kind === 'Timeout') timers.delete(timer)
        action(...values)
      }, delay)
      timers.add(timer)
      return timer
    }
    window['clear' + kind] = timer => clear(timer, timers.delete(timer))
  }
  pagesSeen = []
  new MutationObserver((changes) => {
    const added = changes.flatMap(change => [...change.addedNodes])
    pagesSeen.push(...added.filter(node => node.matches?.('.page:not(.tab)')).map(page => new WeakRef(page)))
  }).observe(document, { childList: true, subtree: true })
`

const pushed = stays.filter(({ path }) => !manifest.tabBar.items.some(({ page }) => page === path))

async function pushAndReturn(phone: Phone, count: number) {
  const { page } = phone
  for (let push = 0; push < count; push++) {
    const visit = pushed[push % pushed.length]
    await phone.becomes(visit)
    await phone.toUrl(visit.address)
    await page.waitForFunction(() => !!document.querySelector('.page:not(.tab) .content > *'))
    await page.waitForTimeout(250) // until the page has drawn the replies to its requests
    await phone.pressBack()
    await page.waitForTimeout(30)
    // on some pages, the back key only opens or closes a dialog: this leaves them too
    await phone.toUrl(manifest.entry)
  }
  await page.waitForTimeout(QUIET_AFTER)
  const memory = await memoryOf(page)
  const pages: string[] = await page.evaluate('pagesSeen.flatMap(page => page.deref()?.ariaLabel ?? [])')
  return { ...memory, pages, timers: await page.evaluate<number>('timers.size') }
}

/** Counts what remains in memory after pages are closed. A first round opens each page once, since its script and caches remain on purpose. */
export default async function ({ browser, service }: Bench) {
  const page = await browser.newPage({ viewport: { width: 375, height: 812 }, serviceWorkers: 'block' })
  await page.addInitScript(WATCH)
  const phone = new Phone(page, service, 'android')
  await phone.open()

  const before = await pushAndReturn(phone, pushed.length)
  const after = await pushAndReturn(phone, PUSHES)
  report(`After ${PUSHES} pushes and returns: pages left`, [after.pages.length, ...new Set(after.pages)].join(' '), '0')
  report('  timers left', String(after.timers), '0')
  report('  more listeners', String(after.jsEventListeners - before.jsEventListeners), '0')
  report('  more elements', String(after.nodes - before.nodes), 'about none')
  report('  more memory', kB(after.bytes - before.bytes))
}
