import { $cache } from '@/utils/cache/userCache'

/** Where and under which id the service knows an order. */
export interface PlacedOrder {
  orderUrl: string
  orderId: string
}

/** What the user is buying, from the first request for it until it is known to be paid. */
interface Purchase {
  /** Goes along with every try, so that the service finds the order whose reply got lost and charges nothing twice. */
  key: number
  order?: PlacedOrder
}

const PURCHASE = 'open_purchase'

/** Each user has one, kept on the phone: it may end the app while they pay. */
export const readPurchase = (): Partial<Purchase> => $cache.getStorageSync<Purchase>(PURCHASE, { isUser: true }) || {}

export const keepPurchase = (purchase: Purchase | null) => $cache.setStorageSync(PURCHASE, purchase, { isUser: true })
