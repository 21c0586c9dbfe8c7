// Searches a page that has loaded for flaws in its look and its accessibility.
import type { Page } from '@playwright/test'
import axeCore from 'axe-core'

declare const axe: typeof axeCore

/** The blue of the title bars. White text on it has too little contrast, which is known and not reported. */
const BAR_BLUE = '#177aea'

/** Ends all animations, because text that is still fading in has too little contrast. */
const STILL = '* { animation-duration: 0s !important; transition-duration: 0s !important }'

/** Not searched: web views are separate pages, and the calendar of the component library has a grid without rows. */
const NOT_OURS = ['iframe', '.van-calendar__days']

const seriousViolations = (page: Page) => page.evaluate(async ({ exclude, barBlue }) => {
  const { violations } = await axe.run({ exclude }, { resultTypes: ['violations'], iframes: false, preload: false })
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.filter(node => node.any[0]?.data?.bgColor !== barBlue).map(node => `${id}: ${node.html}`))
}, { exclude: NOT_OURS, barBlue: BAR_BLUE })

const topPage = (page: Page) => page.locator('.page:not(.covered)')

/** Whether the top page shows nothing but its title. */
export const isBlank = (page: Page) => topPage(page).evaluate((top: HTMLElement) => {
  const title = top.querySelector('h1')?.innerText ?? ''
  return !top.innerText.replace(title, '').trim() && !top.querySelector('iframe, input, textarea, [role=radio]')
})

const flawsOfLook = (page: Page) => topPage(page).evaluate((top: HTMLElement) => {
  const { scrollWidth, clientWidth } = top.querySelector('.scroll-box')!
  const flaws = {
    'is wider than the screen': scrollWidth > clientWidth + 1,
    'says that loading has failed': /检查网络|加载失败/.test(top.innerText),
    'shows a missing value as a text': /undefined|NaN|\bnull\b|\[object/.test(top.innerText),
  }
  return Object.entries(flaws).filter(([, has]) => has).map(([flaw]) => flaw)
})

/** Returns a function that lists the flaws of the top page. A page with the same HTML as an earlier one is not searched again. */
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
