import { randomUUID } from 'node:crypto'
import type { Page } from '@playwright/test'
import { expect } from '@playwright/test'

/** Records texts that disappear by themselves, such as toasts. A slow machine could look for them too late. */
export class Glimpses {
  /** All recorded texts in the order in which they appeared, also from before a restart of the app. */
  readonly texts: string[] = []
  /** Number of texts that `expect` ignores: all up to the last one that it has found. */
  private passed = 0

  constructor(private readonly page: Page, private readonly selector: string) {}

  /** Starts to record when the app starts the next time. */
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

  /** Waits for a text with these words that has appeared since the last expected one, or that is still visible. */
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
