import type { BankOrder, Combination } from '@/api/orders'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import { sumOf } from '../../numbers'
import type { Goods, Item, ProductKind, Right } from './tables'

/** How one kind of product is sold. All that it leaves out, the order book does without. */
export interface Product {
  /** The `couponProductType` of the coupons that are worth something on it. */
  couponType?: number
  /** For the order endpoint that many kinds share: the `orderType` that means this one, and the goods that its ids name. */
  ordered?: { orderType: number, goodsOf: (productIds: number[], call: Call, order: BankOrder) => Goods }
  /** Its share of products that are registered together; no lines where it has none. */
  combined?: (combination: Combination, call: Call) => Goods
  /** What it brings besides its right, in the transaction that grants it. */
  deliver?: (right: Right, item: Item, db: Db) => void
}

export const products = new Map<ProductKind, Product>()

/** Puts a kind on sale, from its own area. One with an order endpoint of its own answers that with `takeOrder`. */
export function sell(kind: ProductKind, product: Product) {
  if (products.has(kind)) throw new Error(`${kind} is sold twice`)
  products.set(kind, product)
}

export const notForSale = () => refuse('PRODUCT_ERROR', '商品不存在或已下架')

/** A product that is named twice is bought once, so that it neither costs double nor counts towards a saving. */
export const distinct = (ids: (number | string)[]) => [...new Set(ids.map(Number))]

export const priceOf = (lines: { price: number }[]) => sumOf(lines, ({ price }) => price)
