/*
 * Times turning chapters in the reader, then scrolling through a catalogue of 1,000 chapters. The
 * user is logged in through the app's own request service and cache before a book is opened. For
 * the long catalogue, the script changes the service's content in memory, which works because the
 * service runs in this same process.
 */
import type { Page } from '@playwright/test'
import { materialById } from '../../service/content/materials'
import { User } from '../../src/api/user'
import { Pages } from '../../src/config/pages'
import type { Bench } from './tools'
import { measureScroll, median, ms, openPhone, report } from './tools'

const [BOOK, LONG_BOOK] = [1011001, 1012001]

/** Measures from the end of a swipe to the frame that shows the next chapter. */
const turnPage = (page: Page) => page.evaluate(async () => {
  // Holds on to the element of the old chapter: the loop below ends when the app has removed it
  // from the document.
  const shown = document.querySelector('.chapter')!
  // The pointer goes from 320 to 60, so this is a swipe of 260 pixels to the left.
  for (const [type, clientX] of [['pointerdown', 320], ['pointerup', 60]] as const) {
    shown.dispatchEvent(new PointerEvent(type, { clientX, isPrimary: true, bubbles: true }))
  }
  const start = performance.now()
  do await new Promise(requestAnimationFrame)
  while (shown.isConnected)
  await new Promise(resolve => setTimeout(resolve)) // until the frame is painted
  return performance.now() - start
})

async function openBook(page: Page, id: number) {
  await page.evaluate(address => examApp.$u.route.toUrl(address, { isPreRep: false, gtype: 1 }), `${Pages.READER}?id=${id}`)
  await page.waitForTimeout(1500)
}

export default async function ({ browser, service }: Bench) {
  const page = await openPhone(browser, service.url)
  await page.evaluate(async (login) => {
    const { model } = await examApp.$req.post(login, { username: 'hanmeimei', password: 'Tihaizhou2026' })
    examApp.$cache.setUserInfo(model!)
  }, User.LOGIN)

  await openBook(page, BOOK)
  const times: number[] = []
  // Each round swipes forward, so the book needs more chapters than there are rounds; turnPage has
  // no time limit of its own.
  for (let round = 0; round < 15; round++) {
    times.push(await turnPage(page))
    await page.waitForTimeout(300)
  }
  report('Reader: the next chapter', ms(median(times)), '100 ms')

  const book = materialById(LONG_BOOK)!
  const { catalogue } = book
  // This has to happen before the book is opened, as the reader gets its catalogue then.
  book.catalogue = Array.from({ length: 1000 }, (_, at) => ({ id: at + 1, title: `第${at + 1}讲`, isFree: true, text: '<p>正文</p>' }))
  await openBook(page, LONG_BOOK)
  await page.getByRole('button', { name: '目录' }).click()
  await page.waitForTimeout(1000)
  await measureScroll(page, 'a catalogue of 1,000 chapters')
  // Areas that run later share this object, so they need the real catalogue back.
  book.catalogue = catalogue
}
