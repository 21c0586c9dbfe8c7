import type { BuyArea } from '@/api/areas'
import type { GroupTerms } from '@/api/prices'
import type { Basket } from '@/features/purchase/baskets'
import { areaLine, asGroup, courseBasket } from '@/features/purchase/baskets'
import { ORDER_KINDS } from '@/features/purchase/orderKinds'
import type { Offer } from './offers'
import { isPackage } from './offers'

const ORDER_TYPES: Partial<Record<string, number>> = { Paper: 2, group: 4, souti: 4, Ebook: 9 }

interface Choice {
  offer: Offer
  /** Further areas that are ordered with the offer. */
  added?: BuyArea[]
  /** Set if the buyer wants the price for a group. Packages have no such price. */
  group?: GroupTerms
  /** The offers for which coupons count. Papers and e-books never have coupons. */
  coupons: 'none' | 'notPackages' | 'all'
  classIds?: number[]
}

function areaBasket({ offer, added = [], classIds = [0, 0] }: Choice): Basket {
  const areas = [...added, offer]
  const lines = areas.map(areaLine)
  const hasCoupons = areas.length === 1 && offer.areaType !== 'Paper' && offer.areaType !== 'Ebook'
  const productIds = areas.map(({ id }) => id)
  return {
    lines,
    couponQuestion: hasCoupons ? { productAmount: lines[0].price, productType: isPackage(offer) ? 12 : 6, productIds, classIds } : undefined,
    order: {
      ...ORDER_KINDS.bank,
      isOpenPay: true,
      orderData: { orderType: ORDER_TYPES[offer.areaType] ?? 1, productIdList: productIds, redirectUrl: '' },
    },
  }
}

export function offerBasket(choice: Choice): Basket {
  const { offer, group, coupons } = choice
  const basket = offer.areaType === 'Course' ? courseBasket({ courses: [{ ...offer, name: offer.areaName }] })! : areaBasket(choice)
  if (group && !isPackage(offer)) return asGroup(basket, group)

  const counts = !group && (coupons === 'all' || (coupons === 'notPackages' && !isPackage(offer)))
  return counts ? basket : { ...basket, couponQuestion: undefined }
}
