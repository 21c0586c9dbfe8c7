import { expect, it } from 'vitest'
import { manifest } from '@/manifest'
import { ownBankBrandOf } from './ownBankBrand'
import { BrandPages } from './pages'
import { siteConfig } from './siteConfig'

it.each([
  { siteId: 48 }, { siteId: 50 }, { siteId: 53 }, { appPtType: 'tkptmj' }, { appPtType: 'jfctkpt' },
])('leads a choice on %j to a page that this build has', (settings) => {
  const { afterChoice } = ownBankBrandOf({ ...siteConfig, ...settings })
  expect([BrandPages.BANK_TAB, ...manifest.pages.map(({ path }) => path)]).toContain(afterChoice)
})
