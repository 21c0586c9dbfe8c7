import type { Page } from '@playwright/test'
import { Phone } from '../../tests/phone'
import type { Visit } from '../../tests/visits'
import { manifest, stays } from '../../tests/visits'
import type { Bench } from './tools'
import { median, ms, openPhone, report, timeMove } from './tools'

const GOAL = 100
const ROUNDS = 3

/** Time in ms from the start to the first tap. The app uses it to prepare the pages that are one tap away. */
const FIRST_TAP_AFTER = 1200

/** Set PAGES to measure only some pages: `PAGES=sub/exam npm run bench -- everyPage`. */
const asked = new RegExp(process.env.PAGES ?? '')

const shortName = ({ path }: Visit) => path.replace(/\/(\w+)\/\1$/, '/$1').replace(/^\/(sub|pages)\/|\/main(?=\/)/g, '')

async function startAnew(page: Page, address: string) {
  await page.goto('about:blank')
  await page.goto(address)
  await page.waitForFunction(() => performance.getEntriesByName('first page').length)
  await page.waitForTimeout(FIRST_TAP_AFTER)
}

async function backToEntry(phone: Phone) {
  await phone.page.waitForTimeout(300) // until the page has drawn the replies to its requests
  await phone.toUrl(manifest.entry)
  await phone.page.waitForTimeout(100)
}

function reportAll(name: string, times: [Visit, number][], goal?: number) {
  const slowestFirst = times.toSorted(([, a], [, b]) => b - a)
  const late = slowestFirst.filter(([, time]) => goal && time > goal)
  report(`${name}, median`, ms(median(times.map(([, time]) => time))))
  if (goal) report(`  pages within ${goal} ms`, `${times.length - late.length} of ${times.length}`, 'all')
  for (const [visit, time] of slowestFirst.slice(0, Math.max(3, late.length))) report(`  ${shortName(visit)}`, ms(time))
}

/** Measures the first frame of every page in the installed app: as the first page opened after a start, and opened again. */
export default async function ({ browser, service }: Bench) {
  const page = await openPhone(browser, service.url, { installs: true })
  const phone = new Phone(page, service, 'android')
  await page.evaluate(async () => void await navigator.serviceWorker.ready)

  const frames: [Visit, number][] = []
  const first: [Visit, number][] = []
  const later: [Visit, number][] = []
  for (const visit of stays.filter(({ path }) => asked.test(path))) {
    await phone.becomes(visit)
    await startAnew(page, service.url)
    const times = []
    for (let round = 0; round <= ROUNDS; round++) {
      times.push(await timeMove(page, visit.address))
      await backToEntry(phone)
    }
    frames.push([visit, times[0].frame])
    first.push([visit, times[0].content])
    later.push([visit, median(times.slice(1).map(({ content }) => content))])
  }
  reportAll('Opened for the first time: first frame', frames, GOAL)
  reportAll('Opened for the first time: own content', first)
  reportAll('Opened again: own content', later, GOAL)
}
