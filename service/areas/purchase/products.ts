import type { BankOrder, Combination } from '@/api/orders'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import { sumOf } from '../../numbers'
import type { Goods, Item, ProductKind, Right } from './tables'

/** How one kind of product is sold. Each kind has only the fields that it needs. */
export interface Product {
  /** The `couponProductType` of the coupons for this kind. */
  couponType?: number
  /** For the order endpoint that several kinds share: the `orderType` of this kind, and a function that finds the goods by their ids. */
  ordered?: { orderType: number, goodsOf: (productIds: number[], call: Call, order: BankOrder) => Goods }
  /** The goods of this kind among products that are registered together. There may be none. */
  combined?: (combination: Combination, call: Call) => Goods
  /** Gives more than the right itself, in the same transaction. */
  deliver?: (right: Right, item: Item, db: Db) => void
}

export const products = new Map<ProductKind, Product>()

/** Registers how a kind of product is sold; its own area calls this. A kind with its own order endpoint answers that with `takeOrder`. */
export function sell(kind: ProductKind, product: Product) {
  if (products.has(kind)) throw new Error(`${kind} is sold twice`)
  products.set(kind, product)
}

export const notForSale = () => refuse('PRODUCT_ERROR', '商品不存在或已下架')

/** Each id once. A product that is sent twice neither costs double nor counts twice for a discount. */
export const distinct = (ids: (number | string)[]) => [...new Set(ids.map(Number))]

export const priceOf = (lines: { price: number }[]) => sumOf(lines, ({ price }) => price)
