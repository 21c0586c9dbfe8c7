import { vitalRecords } from '@/shell/vitalRecords'
import { $cache } from '@/utils/cache/userCache'
import type { OrderKind } from './orderKinds'

/** Where and under which id the service knows an order. */
export interface PlacedOrder extends Pick<OrderKind, 'checkUrl' | 'payScene'> {
  orderId: string
}

/** What somebody is buying, from the first request for it until it is known to be paid. */
export interface Purchase {
  /** Whose it is, whoever is logged in by the time it is paid. */
  buyerId: number
  /** Goes along with every try, so that the service finds the order whose reply got lost and charges nothing twice. */
  key: number
  /** The address of the page that sells it. */
  shop: string
  order?: PlacedOrder
}

export type OrderedPurchase = Required<Purchase>

const recordName = (buyerId: number) => `open_purchase_${buyerId}`

/** Each buyer has one. The phone keeps a copy, since it may end the app while they pay. */
const purchases = new Map<number, Purchase | null>()

export const currentBuyerId = () => $cache.getUserId()

export function readPurchase(buyerId = currentBuyerId()): Purchase | null {
  if (!purchases.has(buyerId)) {
    const stored = vitalRecords.get<Purchase | null>(recordName(buyerId))
    purchases.set(buyerId, stored?.key ? { ...stored, buyerId } : null)
  }
  return purchases.get(buyerId) ?? null
}

/** The purchase whose order the service can be asked about. */
export function readOrdered(): OrderedPurchase | null {
  const purchase = readPurchase()
  return purchase?.order?.checkUrl ? { ...purchase, order: purchase.order } : null
}

function keep(buyerId: number, purchase: Purchase | null) {
  purchases.set(buyerId, purchase)
  vitalRecords.set(recordName(buyerId), purchase)
}

export const keepPurchase = (purchase: Purchase) => keep(purchase.buyerId, purchase)

export const isOpen = ({ buyerId, key }: Purchase) => readPurchase(buyerId)?.key === key

/** Only a payment ends a purchase: a refusal says nothing about the tries before it. */
export function endPurchase(purchase: Purchase) {
  if (isOpen(purchase)) keep(purchase.buyerId, null)
}
