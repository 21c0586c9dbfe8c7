// What can be wrong with a page that stands still.
import type { Page } from '@playwright/test'
import axeCore from 'axe-core'

declare const axe: typeof axeCore

/** White on the title bars' given blue is known to be faint. */
const BAR_BLUE = '#177aea'

/** What is still fading in would count as faint. */
const STILL = '* { animation-duration: 0s !important; transition-duration: 0s !important }'

/** Web views are pages of their own, and the kit of controls draws its calendar's grid without rows. */
const NOT_OURS = ['iframe', '.van-calendar__days']

const seriousViolations = (page: Page) => page.evaluate(async ({ exclude, barBlue }) => {
  const { violations } = await axe.run({ exclude }, { resultTypes: ['violations'], iframes: false, preload: false })
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.filter(node => node.any[0]?.data?.bgColor !== barBlue).map(node => `${id}: ${node.html}`))
}, { exclude: NOT_OURS, barBlue: BAR_BLUE })

const topPage = (page: Page) => page.locator('.page:not(.covered)')

/** There is nothing under its title. */
export const isBlank = (page: Page) => topPage(page).evaluate((top: HTMLElement) => {
  const title = top.querySelector('h1')?.innerText ?? ''
  return !top.innerText.replace(title, '').trim() && !top.querySelector('iframe, input, textarea, [role=radio]')
})

const flawsOfLook = (page: Page) => topPage(page).evaluate((top: HTMLElement) => {
  const { scrollWidth, clientWidth } = top.querySelector('.scroll-box')!
  const flaws = {
    'is wider than the screen': scrollWidth > clientWidth + 1,
    'blames the network': /检查网络|加载失败/.test(top.innerText),
    'shows a value that is none': /undefined|NaN|\bnull\b|\[object/.test(top.innerText),
  }
  return Object.entries(flaws).filter(([, has]) => has).map(([flaw]) => flaw)
})

/** Gives a function that tells the flaws of the page before the user. What looks like a page seen before is not searched again. */
export async function flawFinder(page: Page) {
  await page.addStyleTag({ content: STILL })
  await page.evaluate(axeCore.source)
  const seen = new Set<string>()

  return async () => {
    const html = await topPage(page).innerHTML()
    if (seen.has(html)) return []

    seen.add(html)
    return [...await flawsOfLook(page), ...await seriousViolations(page)]
  }
}
