import { vitalRecords } from '@/shell/vitalRecords'
import { $cache } from '@/utils/cache/userCache'
import type { OrderKind } from './orderKinds'

/** The id of an order, and the endpoint that says whether it is paid. */
export interface PlacedOrder extends Pick<OrderKind, 'checkUrl' | 'payScene'> {
  orderId: string
}

/** A purchase, from its first request until it is known to be paid. */
export interface Purchase {
  /** The user who buys, even if another user is logged in when the order is paid. */
  buyerId: number
  /** Sent with every try. If a reply was lost, the service finds the order by this key, and charges nothing twice. */
  key: number
  /** Address of the page where the user buys. */
  shop: string
  order?: PlacedOrder
}

export type OrderedPurchase = Required<Purchase>

const recordName = (buyerId: number) => `open_purchase_${buyerId}`

/** The open purchase of each user. The phone stores a copy, because it may end the app during the payment. */
const purchases = new Map<number, Purchase | null>()

export const currentBuyerId = () => $cache.getUserId()

export function readPurchase(buyerId = currentBuyerId()): Purchase | null {
  if (!purchases.has(buyerId)) {
    const stored = vitalRecords.get<Purchase | null>(recordName(buyerId))
    purchases.set(buyerId, stored?.key ? { ...stored, buyerId } : null)
  }
  return purchases.get(buyerId) ?? null
}

/** The open purchase of the user, if it has an order whose payment can be checked. */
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

/** Only a payment ends a purchase. After a refusal, an earlier try may still be paid. */
export function endPurchase(purchase: Purchase) {
  if (isOpen(purchase)) keep(purchase.buyerId, null)
}
