import type { Page } from '@playwright/test'
import { flawFinder, isBlank } from './flaws'
import { patience } from './machine'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { leaveOutRecords, leaveOutWhatIsEmpty } from './sparseReplies'
import type { Visit } from './visits'
import { visits } from './visits'

const visitsByFolder = new Map<string, Visit[]>()
for (const visit of visits) {
  const folder = visit.path.split('/', 3).join('/')
  visitsByFolder.set(folder, [...visitsByFolder.get(folder) ?? [], visit])
}

/** Wrong values for the fields that pages often read from their address. */
const NONSENSE = '?id=-7&testId=abc&paperId=1e99&type=x&mode=9&orderType=%25&orderNo=%3Cb%3E&code=__proto__&index=99&url=javascript%3A0'

/** Collects all errors in the app, including those for missing files, and the requests that are still running. */
function watch(page: Page) {
  const seen = { faults: [] as string[], requests: new Set<unknown>() }
  page.on('pageerror', error => seen.faults.push(error.message))
  page.on('console', (message) => {
    if (message.type() === 'error') seen.faults.push(`${message.text()} ${message.location().url}`)
  })
  page.on('request', request => request.resourceType() !== 'media' && seen.requests.add(request))
  page.on('requestfailed', request => seen.requests.delete(request))
  page.on('requestfinished', request => seen.requests.delete(request))
  return seen
}

/** Opens each address as the only page, and returns everything that was wrong with it. */
async function faultsOf(phone: Phone, tour: Visit[]) {
  const { page } = phone
  await phone.open()
  const seen = watch(page)
  const findFlaws = await flawFinder(page)

  /** Whether nothing is loading. This is checked twice, because a reply may start another request or open another page. */
  async function isQuiet() {
    const wasQuiet = seen.requests.size === 0
    await page.evaluate(() => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))))
    return wasQuiet && await page.locator('.page[aria-busy=true]:not(.covered)').count() === 0 && seen.requests.size === 0
  }

  /** A page with nothing to show may show a toast and close, so the test waits until the screen is not blank. */
  const hasSettled = async () => await isQuiet() && !await isBlank(page)

  const faults: string[] = []
  for (const visit of tour) {
    await phone.becomes(visit)
    await phone.toUrl(visit.address, { gtype: 3 })
    await expect.poll(hasSettled, { intervals: [10], message: `${visit.address} keeps sending requests or stays blank` }).toBe(true)
    const flaws = await findFlaws()
    faults.push(...[...seen.faults.splice(0), ...flaws].map(fault => `${visit.address}: ${fault}`))
  }
  return faults
}

for (const [folder, tour] of visitsByFolder) {
  const strayTour = (person: string, subjectId: number) =>
    tour.flatMap(({ path }) => [path, path + NONSENSE].map(address => ({ path, address, person, subjectId })))

  test.describe(`every page in ${folder}`, () => {
    test.describe.configure({ timeout: patience(60 + 6 * tour.length) })

    test('opens for a visitor, also with wrong values in its address', async ({ phone }) => {
      expect(await faultsOf(phone, strayTour('', 0))).toEqual([])
    })

    test('opens for a user, also with wrong values in its address', async ({ phone }) => {
      expect(await faultsOf(phone, strayTour('hanmeimei', 1011))).toEqual([])
    })

    test('opens for a new user when the service leaves out empty lists and fields', async ({ phone }) => {
      await leaveOutWhatIsEmpty(phone.page)

      expect(await faultsOf(phone, tour.map(visit => ({ ...visit, person: 'lixiaolei' })))).toEqual([])
    })

    test('opens for a user when the service sends no single records', async ({ phone }) => {
      await leaveOutRecords(phone.page)

      expect(await faultsOf(phone, tour)).toEqual([])
    })

    test('shows its content on a narrow phone', { tag: '@ios' }, async ({ phone }) => {
      await phone.page.setViewportSize({ width: 320, height: 640 })

      expect(await faultsOf(phone, tour)).toEqual([])
    })
  })
}
