/*
 * Times how fast the pages of a bank open for a user who is logged in. One browser page serves all
 * steps: log in, push the bank home, open it nine times until it is complete, then push the
 * catalogue.
 */
import type { Page } from '@playwright/test'
import { Pages } from '../../src/config/pages'
import { Phone } from '../../tests/phone'
import type { Bench } from './tools'
import { measurePush, median, ms, openPhone, report } from './tools'

/** Measures from the tap until the home of a bank shows its counts, study plan and tiles. */
async function measureWhole(page: Page) {
  const times: number[] = []
  for (let round = 0; round < 9; round++) {
    times.push(await page.evaluate(async (home) => {
      const start = performance.now()
      examApp.$u.route.toUrl(home, { isPreRep: false })
      do await new Promise(requestAnimationFrame)
      while (!document.querySelector('.bank-home:has(.tile-grid em):has(.plan):has(.end)'))
      // A frame callback runs before its frame is painted; the timeout lets the painting happen
      // first, so that it counts too.
      await new Promise(resolve => setTimeout(resolve))
      return performance.now() - start
    }, Pages.BANK_HOME))
    await page.evaluate(() => history.back())
    // Without this wait, the old bank home could still be in the document and end the next round
    // at once.
    await page.waitForFunction(() => !document.querySelector('.page:not(.tab)'))
  }
  report('From the tap to the whole bank home', ms(median(times)), '400 ms')
}

export default async function ({ browser, service }: Bench) {
  const page = await openPhone(browser, service.url)
  const phone = new Phone(page, service, 'android')
  await phone.standIn(1011)
  await phone.logIn('hanmeimei')
  await measurePush(page, Pages.BANK_HOME)
  await measureWhole(page)
  await measurePush(page, Pages.CATALOGUE)
}
