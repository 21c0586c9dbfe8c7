/*
 * Guards against brand settings that send users to a page this build lacks after they choose a
 * bank.
 */
import { expect, it } from 'vitest'
import { manifest } from '@/manifest'
import { ownBankBrandOf } from './ownBankBrand'
import { BrandPages } from './pages'
import { siteConfig } from './siteConfig'

it.each([
  { siteId: 48 }, { siteId: 50 }, { siteId: 53 }, { appPtType: 'tkptmj' }, { appPtType: 'jfctkpt' },
])('opens a page that exists in this build after a choice on %j', (settings) => {
  // Settings that a row doesn't name come from the build's own `siteConfig`.
  const { afterChoice } = ownBankBrandOf({ ...siteConfig, ...settings })
  // `BANK_TAB` still holds "-", so it matches no path in the manifest and has to be allowed
  // separately.
  expect([BrandPages.BANK_TAB, ...manifest.pages.map(({ path }) => path)]).toContain(afterChoice)
})
