import { AxeBuilder } from '@axe-core/playwright'
import type { Page } from '@playwright/test'
import { runnerImport } from 'vite'
import type { Manifest } from '../src/shell/manifest'
import { patience } from './machine'
import type { Phone } from './phone'
import { expect, test } from './phone'

const { manifest } = (await runnerImport<{ manifest: Manifest }>('/src/manifest.ts')).module

const pagesByFolder = new Map<string, string[]>()
for (const { path } of manifest.pages) {
  const folder = path.split('/', 3).join('/')
  pagesByFolder.set(folder, [...pagesByFolder.get(folder) ?? [], path])
}

/** What pages commonly read from their address, none of it as they expect it. */
const NONSENSE = '?id=-7&testId=abc&paperId=1e99&type=x&mode=9&orderType=%25&orderNo=%3Cb%3E&code=__proto__&index=99&url=javascript%3A0'

/** White on the title bars' given blue is known to be faint. */
const BAR_BLUE = '#177aea'

/** What is still fading in would count as faint. */
const STILL = '* { animation-duration: 0s !important; transition-duration: 0s !important }'

/** Collects what goes wrong in the app, a path that the service lacks too, and knows whether a request is under way. */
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

async function seriousFlaws(page: Page) {
  const { violations } = await new AxeBuilder({ page })
    .options({ resultTypes: ['violations'] })
    .exclude('iframe')
    .exclude('.van-calendar__days') // the kit of controls draws this grid without rows
    .setLegacyMode()
    .analyze()
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.filter(node => node.any[0]?.data?.bgColor !== BAR_BLUE).map(node => `${id}: ${node.html}`))
}

/** Opens each address in turn as the only page, and tells what was wrong with it. */
async function faultsOf(phone: Phone, addresses: string[], looksCloser?: (page: Page) => Promise<string[]>) {
  const seen = watch(phone.page)
  const faults: string[] = []
  for (const address of addresses) {
    await phone.toUrl(address, { gtype: 3 })
    await expect(phone.top.and(phone.page.locator('[aria-busy=true]'))).toHaveCount(0)
    await phone.page.evaluate(() => new Promise(requestAnimationFrame))
    await expect.poll(() => seen.requests.size, { intervals: [10, 20, 50], message: `${address} goes on asking` }).toBe(0)
    const flaws = await looksCloser?.(phone.page) ?? []
    faults.push(...[...seen.faults.splice(0), ...flaws].map(fault => `${address}: ${fault}`))
  }
  return faults
}

for (const [folder, paths] of pagesByFolder) {
  const nonsensical = paths.map(path => path + NONSENSE)

  test.describe(`every page in ${folder}`, () => {
    test.describe.configure({ timeout: patience(60 + 6 * paths.length) })

    test('opens for a visitor, whatever its address holds', async ({ phone }) => {
      await phone.open()

      expect(await faultsOf(phone, [...paths, ...nonsensical])).toEqual([])
    })

    test('opens for a user, and can be read and reached', async ({ phone }) => {
      await phone.open()
      await phone.page.addStyleTag({ content: STILL })
      const enter = () => Promise.all([phone.logIn('hanmeimei'), phone.standIn(1011)])
      const last = '/sub/my_info/main/login/login' // it logs out
      const inOrder = (addresses: string[]) => addresses.toSorted((a, b) => Number(a.startsWith(last)) - Number(b.startsWith(last)))

      await enter()
      const bare = await faultsOf(phone, inOrder(paths), seriousFlaws)
      await enter()

      expect([...bare, ...await faultsOf(phone, inOrder(nonsensical))]).toEqual([])
    })
  })
}
