import { randomUUID } from 'node:crypto'
import type { Page } from '@playwright/test'
import { expect } from '@playwright/test'

/** What goes by itself, such as a toast, may be gone before a slow machine looks for it. So it is noted as it comes. */
export class Glimpses {
  /** In the order in which they came, through all restarts of the app. */
  readonly texts: string[] = []
  /** How many of them the journey has passed. */
  private passed = 0

  constructor(private readonly page: Page, private readonly selector: string) {}

  /** From the next start of the app on. */
  async watch() {
    const teller = randomUUID()
    await this.page.exposeFunction(teller, (text: string) => this.texts.push(text))
    await this.page.addInitScript(([selector, teller]) => {
      let last: string | undefined
      new MutationObserver(() => {
        const text = document.querySelector(selector)?.textContent
        if (text && text !== last) Reflect.get(window, teller)(text)
        last = text
      }).observe(document, { childList: true, characterData: true, subtree: true })
    }, [this.selector, teller])
  }

  /** One with these words has come since the last that was expected, or stands still. */
  async expect(words: string | RegExp) {
    const wanted = typeof words === 'string' ? expect.stringContaining(words) : expect.stringMatching(words)
    const recent = async () => {
      const standing = await this.page.locator(this.selector).allTextContents()
      return [...this.texts.slice(this.passed), ...standing]
    }
    await expect.poll(recent, { intervals: [20, 50, 100] }).toContainEqual(wanted)
    this.passed = Math.max(this.passed, this.texts.findLastIndex(text => wanted.asymmetricMatch(text)) + 1)
  }
}
