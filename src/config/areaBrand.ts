import type { SiteId } from '@/api/sites'
import type { BankBrand } from './bankBrand'
import { differencesOf } from './brandRule'
import { apps } from './brands/apps'
import { forms, newHomes } from './brands/forms'
import { site1 } from './brands/site1'
import { site34 } from './brands/site34'
import { site48 } from './brands/site48'
import { site49 } from './brands/site49'
import { site50 } from './brands/site50'
import { site53 } from './brands/site53'
import type { CourseBrand } from './courseBrand'
import type { MaterialBrand } from './materialBrand'
import type { MineBrand } from './mineBrand'
import type { OwnBankBrand } from './ownBankBrand'
import type { PackageBrand } from './packageBrand'
import type { EstimationBrand, PaperBrand } from './paperBrand'
import type { PracticeBrand } from './practiceBrand'
import type { PromotionBrand } from './promotionBrand'
import type { SearchBrand } from './searchBrand'
import type { ShopBrand } from './shopBrand'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

interface AreaBrands {
  bank: BankBrand
  course: CourseBrand
  estimation: EstimationBrand
  material: MaterialBrand
  mine: MineBrand
  ownBank: OwnBankBrand
  package: PackageBrand
  paper: PaperBrand
  practice: PracticeBrand
  promotion: PromotionBrand
  search: SearchBrand
  shop: ShopBrand
}

/** How a site differs from the plain brand, for every area; `{}` where it doesn't differ. */
export type SiteAreas = { [Area in keyof AreaBrands]: Partial<AreaBrands[Area]> }

/** How a form of the app, or a single app, differs. Areas without a difference are left out. */
export type SomeAreas = Partial<SiteAreas>

export const sites: Record<SiteId, SiteAreas> = { 1: site1, 34: site34, 48: site48, 49: site49, 50: site50, 53: site53 }

const names: Record<string, SomeAreas> = { 题海舟找答案: { course: { shortcutsCode: 'thz_header_class_blue_config' } } }

/** Returns the settings of the running brand for one area. `plain` has the values for brands without a difference. */
export function areaBrand<Area extends keyof AreaBrands>(area: Area, plain: AreaBrands[Area], settings: BrandSettings = siteConfig): AreaBrands[Area] {
  const differences = differencesOf<SomeAreas>({ sites, forms, newHomes, apps, names }, settings)
  return Object.assign({}, plain, ...differences.map(areas => areas?.[area]))
}
