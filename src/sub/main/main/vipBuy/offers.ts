/** The rules of the product page: which offers are listed together, and what each offer includes. */
import type { BuyArea, Extra } from '@/api/areas'
import type { ShopBrand } from '@/config/shopBrand'
import type { Privilege } from '@/features/purchase/privileges'
import { privilege, STUDY_PRIVILEGES } from '@/features/purchase/privileges'

/** An area, or a single product in the same form. `areaType` is then "Paper", "Ebook" or "Course". "souti" is a package with searches. */
export interface Offer extends BuyArea {
  /** Only for courses. */
  classPathIds?: string
}

export interface Offers {
  offers: Offer[]
  /** The offer that is chosen at first. */
  first?: Offer
}

export const isPackage = ({ areaType }: Offer) => areaType === 'group' || areaType === 'souti'

/** Number of days for which the buyer can use the offer; 0 for a printed book, which has no limit. */
export const daysOf = ({ areaType, paperMaterial, expDay }: Offer) => areaType === 'Ebook' && paperMaterial ? 0 : expDay || 365

const priceOf = ({ price = 0 }: Offer) => price

const cheapestFirst = (areas: BuyArea[]): Offer[] => areas
  .map(area => area.areaType === 'group' && area.soutiCount ? { ...area, areaType: 'souti' } : area)
  .toSorted((one, other) => priceOf(one) - priceOf(other))

/** The area with this id and all more expensive areas, or all areas of its series. If there is no such area, all areas. */
export function areaOffers(areas: BuyArea[], mainId: number, brand: Pick<ShopBrand, 'seriesTags' | 'prefersPackage'>): Offers {
  const all = cheapestFirst(areas)
  const named = all.find(({ id }) => id === mainId)
  if (!named) return { offers: all, first: (brand.prefersPackage && all.find(({ areaType }) => areaType === 'group')) || all[0] }

  const series = brand.seriesTags.find(tag => named.tags?.includes(tag))
  const offers = all.filter(offer => series ? offer.tags?.includes(series) : offer === named || priceOf(offer) > priceOf(named))
  return { offers, first: named }
}

/** The product, followed by the areas that cost at least as much. */
export const productOffers = (product: Offer, areas: BuyArea[]): Offers =>
  ({ offers: [product, ...cheapestFirst(areas).filter(area => priceOf(area) >= priceOf(product))], first: product })

/** Writes numbers from 10,000 on in units of 10,000: 25,000 becomes "2W". */
const shortCount = (count: number) => count >= 10_000 ? `${Math.floor(count / 10_000)}W` : String(count)

export function figuresOf({ areaType, videoNum, soutiCount, otherData: { mn, zt, total } = {} }: Offer) {
  const figures = [
    { name: '视频课程', unit: '节课', count: areaType === 'group' && videoNum, image: '/exam/buy_tc_kcsp.png' },
    { name: '搜题次数', unit: '次', count: areaType === 'souti' && soutiCount, image: '/exam/buy_tc_stk.png' },
    { name: '模拟试卷', unit: '套', count: mn, image: '/exam/buy_mnsjtc.png' },
    { name: '历年真题', unit: '套', count: zt, image: '/exam/buy_lnzttc.png' },
    { name: '试题量', unit: '道', count: total, image: '/exam/buy_stltc.png' },
  ]
  return figures.flatMap(({ count, ...figure }) => count ? [{ ...figure, count: shortCount(count) }] : [])
}

const OF_KIND: Partial<Record<string, Privilege[]>> = {
  group: STUDY_PRIVILEGES,
  souti: [privilege('语音搜题', 'yyst'), privilege('拍照搜题', 'pzst')],
}

const EXTRAS: [Extra, Privilege][] = [
  ['jpsp', privilege('精讲视频', 'jjsp')],
  ['cjsp', privilege('串讲视频', 'cjsp')],
  ['stjj', privilege('试题讲解', 'stjj')],
  ['dzjy', privilege('电子知识集锦', 'dzjy')],
  ['zzkjppt', privilege('培训讲义', 'kjppt')],
  ['zzjy', privilege('纸质知识集锦', 'zzjy')],
  ['zzm1', privilege('内部教材', 'zzm1')],
  ['zzm2', privilege('纸质培训讲义', 'zzm2')],
  ['zzm3', privilege('纸质知识集锦', 'zzjy')],
  ['zzm4', privilege('习题集', 'zzm4')],
  ['dzm1', privilege('电子知识集锦', 'dzjy')],
  ['dzm2', privilege('电子培训讲义', 'dzm2')],
]

/** The privileges of an offer. Only offers with a question bank have any. */
export const privilegesOf = ({ isTiku, areaType, otherData }: Offer): Privilege[] =>
  isTiku ? [...OF_KIND[areaType] ?? [], ...EXTRAS.filter(([flag]) => otherData?.[flag]).map(([, extra]) => extra)] : []

/** The kind of coupon that is offered together with this offer. */
export const giftTypeOf = (offer: Offer) => isPackage(offer) ? 'package' : offer.areaType === 'Course' ? 'course' : 'vipbuy'
