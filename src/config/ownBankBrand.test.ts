import { expect, it } from 'vitest'
import { manifest } from '@/manifest'
import { BANK_TAB } from './bankBrand'
import { ownBankBrandOf } from './ownBankBrand'
import { siteConfig } from './siteConfig'

it.each([
  { siteId: 48 }, { siteId: 50 }, { siteId: 53 }, { appPtType: 'tkptmj' }, { appPtType: 'jfctkpt' },
])('leads a choice on %j to a page that this build has', (settings) => {
  const { afterChoice } = ownBankBrandOf({ ...siteConfig, ...settings })
  expect([BANK_TAB, ...manifest.pages.map(({ path }) => path)]).toContain(afterChoice)
})
