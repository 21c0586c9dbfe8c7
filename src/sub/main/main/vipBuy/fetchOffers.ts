import { Course, Exam } from '@/api'
import type { BuyArea } from '@/api/areas'
import type { Envelope } from '@/api/endpoint'
import { shopBrand } from '@/config/shopBrand'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import type { Offer, Offers } from './offers'
import { areaOffers, productOffers } from './offers'

/** The purchase that the page's address asks for. */
export interface Wish {
  orderType?: string
  mainId: number
  tclassId: number
  /** Ids of further areas that are bought with the chosen offer. */
  addedIds: number[]
  /** Whether only the named product is offered. Coupons then do not count. */
  isSingle: boolean
  /** Whether the user wants the price for a group. Packages have no such price. */
  isGroup: boolean
}

const regionCode = () => $cache.getProvince().code ?? ''

const fetchAreas = (tclassId: number, mainId?: number) =>
  $req.getData(Exam.GET_NEW_ALL_BUY_AREA_DATA, { provinceCode: regionCode(), tclassId, mainId })

const fetchHolders = (materialId: number, materialType?: 'course') =>
  $req.getData(Exam.GET_MATERIAL_BY_AREA, { materialId, materialType, size: 10, areaType: 'group', provinceCode: regionCode(), tclassId: 0 })

/** Returns null if the connection was lost, and undefined if the service does not sell the product. */
const read = <Model>({ resultCode, model }: Envelope<Model>, offerOf: (model: Model) => Offer) =>
  resultCode === 'fails' ? null : model ? offerOf(model) : undefined

interface Kind {
  product: (wish: Wish) => Promise<Offer | null | undefined>
  areas: (wish: Wish) => Promise<BuyArea[] | null>
}

const KINDS: Record<'Paper' | 'Ebook' | 'Course', Kind> = {
  Paper: {
    product: async ({ mainId: paperId, tclassId }) => read(
      await $req.post(Exam.GET_PAPER_DETAILS, { paperId, tclassId, type: 1 }),
      ({ id, paperName = '', price, priceLimit }) => ({ id, areaName: paperName, areaType: 'Paper', price, expDay: priceLimit }),
    ),
    areas: async ({ tclassId, isSingle }) => isSingle ? [] : fetchAreas(tclassId),
  },
  Ebook: {
    product: async ({ mainId: materialId }) => read(
      await $req.post(Exam.GET_MATERIAL_BY_ID, { materialId }),
      ({ id, materialTitle = '', materialAttr, price, priceLimit }) =>
        ({ id, areaName: materialTitle, areaType: 'Ebook', price, expDay: priceLimit, paperMaterial: materialAttr === 'paper' }),
    ),
    areas: ({ mainId }) => fetchHolders(mainId),
  },
  Course: {
    product: async ({ mainId }) => read(
      await $req.post(Course.DETAIL, { id: mainId }),
      ({ course: { id, name = '', price, useDay, classPathIds } }) =>
        ({ id, areaName: name, areaType: 'Course', price, expDay: useDay, courseIds: `,${id},`, classPathIds }),
    ),
    areas: ({ mainId }) => fetchHolders(mainId, 'course'),
  },
}

async function fetchProductOffers(kind: keyof typeof KINDS, wish: Wish): Promise<Offers | null> {
  const { product, areas } = KINDS[kind]
  const [found, holders] = await Promise.all([product(wish), shopBrand.offersAreasWith.includes(kind) ? areas(wish) : []])
  if (found === null) return null
  return found?.id && found.price ? productOffers(found, holders ?? []) : { offers: [] }
}

async function fetchAreaOffers({ tclassId, mainId, isSingle, isGroup }: Wish): Promise<Offers | null> {
  const areas = await fetchAreas(tclassId, mainId || undefined)
  if (!areas) return null

  const { offers, first } = areaOffers(areas, mainId, { ...shopBrand, prefersPackage: shopBrand.prefersPackage && !isGroup })
  return { offers: isSingle && first ? [first] : offers, first }
}

/** Returns null if a reply is missing. If one of the added areas is not on sale, the total is unknown, so nothing is offered. */
export async function fetchOffers(wish: Wish): Promise<Offers & { added: BuyArea[] } | null> {
  const { orderType, addedIds } = wish
  const isProduct = orderType === 'Paper' || orderType === 'Ebook' || orderType === 'Course'
  const [offers, ...details] = await Promise.all([
    isProduct ? fetchProductOffers(orderType, wish) : fetchAreaOffers(wish),
    ...(isProduct ? [] : addedIds).map(id => $req.post(Exam.GET_VIP_DETAIL, { id, tclassId: 0 })),
  ])
  if (!offers || details.some(({ resultCode }) => resultCode === 'fails')) return null

  const added = details.flatMap(({ model }) => model?.area ?? [])
  return added.length === details.length ? { ...offers, added } : { offers: [], added: [] }
}
