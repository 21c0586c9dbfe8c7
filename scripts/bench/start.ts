import type { Browser } from '@playwright/test'
import type { Bench } from './tools'
import { median, ms, openPhone, report } from './tools'

const ROUNDS = 9

/** Reads when the first page was painted, and how many bytes of scripts and styles were loaded before that. */
function readStart() {
  const [{ startTime: time }] = performance.getEntriesByName('first page')
  const [stands] = performance.getEntriesByName('first page stands')
  const files = (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
    .filter(({ name, responseEnd }) => /\.(js|css)$/.test(name) && responseEnd < stands.startTime)
  const [html] = performance.getEntriesByType('navigation') as PerformanceResourceTiming[] // contains styles too
  return { time, size: [html, ...files].reduce((sum, file) => sum + file.transferSize, 0) }
}

async function firstStart(browser: Browser, address: string) {
  const page = await openPhone(browser, address, { isOnMobileNetwork: true })
  const start = await page.evaluate(readStart)
  await page.close()
  return start
}

/** Measures starts without a network, after the app has been installed. */
async function installedStart(browser: Browser, address: string) {
  const page = await openPhone(browser, address, { installs: true })
  await page.evaluate(async () => void await navigator.serviceWorker.ready)
  await page.context().setOffline(true)
  const times = []
  for (let round = 0; round < ROUNDS; round++) {
    await page.goto('about:blank')
    await page.goto(address)
    await page.waitForFunction(() => performance.getEntriesByName('first page').length)
    times.push((await page.evaluate(readStart)).time)
  }
  return median(times)
}

export default async function ({ browser, service, other }: Bench) {
  const ours = []
  const theirs = []
  // in turns, so that other work on the machine slows both builds down equally
  for (let round = 0; round < ROUNDS; round++) {
    ours.push(await firstStart(browser, service.url))
    if (other) theirs.push(await firstStart(browser, other))
  }

  const time = median(ours.map(({ time }) => time))
  report('Script and style before the first page', `${Math.round(ours[0].size / 1024)} KB`, '100 KB')
  report('First page painted, at 10 Mbit/s', ms(time))
  if (other) {
    const otherTime = median(theirs.map(({ time }) => time))
    report('  in the other build', ms(otherTime))
    report('  sooner than there by', `${Math.round((1 - time / otherTime) * 100)} %`)
  }
  report('First page painted, installed and offline', ms(await installedStart(browser, service.url)))
}
