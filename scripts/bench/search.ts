/*
 * Measures on a slow phone how fast the text search opens, and how fast it shows a result. Both
 * measurements share one page, and each round goes back to the tabs before the next begins.
 */
import type { Page } from '@playwright/test'
import { questions } from '../../service/content/questions'
import { Pages } from '../../src/config/pages'
import type { Bench } from './tools'
import { measurePush, median, ms, openPhone, report } from './tools'

/** Measures from the tap on "搜索" to the first question. */
async function measureSearch(page: Page) {
  const times: number[] = []
  for (const { stem } of questions.slice(0, 5)) {
    await page.evaluate(address => examApp.$u.route.toUrl(address, { isPreRep: false }), Pages.TEXT_SEARCH)
    await page.locator('textarea').fill(stem.replace(/<[^>]*>/g, '').slice(0, 30))
    times.push(await page.evaluate(async () => {
      const start = performance.now()
      // A covered page stays in the document, so its buttons have to be left out.
      const buttons = [...document.querySelectorAll<HTMLElement>('.page:not(.covered) button')]
      buttons.findLast(button => button.textContent.trim() === '搜索')!.click()
      do await new Promise(requestAnimationFrame)
      while (!document.querySelector('.page:not(.covered) article .rich-text'))
      // The timer fires after the frame, so that painting it is counted too.
      await new Promise(resolve => setTimeout(resolve))
      return performance.now() - start
    }))
    await page.evaluate(() => history.back())
    // Until the old page is gone, its questions could end the next round's wait too early.
    await page.waitForFunction(() => !document.querySelector('.page:not(.tab)'))
  }
  report('From the tap on search to the first question', ms(median(times)), '300 ms')
}

export default async function ({ browser, service }: Bench) {
  const page = await openPhone(browser, service.url)
  await measurePush(page, `${Pages.TEXT_SEARCH}?source=1`)
  await measureSearch(page)
}
