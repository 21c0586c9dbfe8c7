import { and, eq, gt } from 'drizzle-orm'
import type { CardOrigin } from '@/api/searchCards'
import type { Db } from '../../database/connection'
import { DAY, endOfDay, NEVER } from '../../time'
import type { Somebody } from '../account/tables'
import { products } from './products'
import { giveSearches } from './searchCounts'
import type { Item, Order, ProductKind, Right } from './tables'
import { rights } from './tables'

interface Grant extends Somebody {
  orderId?: string
  addTime?: number
  /** The origin of the searches in the item, if they are neither bought nor a gift. */
  origin?: CardOrigin
}

/** The time when a right begins. A renewal begins when the current right ends. Search cards run side by side, each with its own searches. */
export function startOf({ kind, productId }: Item, person: Somebody, addTime: number, db: Db) {
  const running = kind === 'card' ? [] : rightsTo(kind, person, db).filter(right => right.productId === productId)
  return Math.max(addTime, ...running.map(({ until }) => until))
}

/** The end of a right that lasts `days` from `start` on. It includes the whole last day, because most pages show only the date. */
function endOf(days: number, start: number) {
  const end = start + Math.round(days * DAY)
  return Math.min(NEVER, days < 1 ? end : endOfDay(end))
}

/** Gives a person the right to an item and to everything in it. A paid order has an `orderId`, a trial or a prize does not. */
export function grant(item: Item, { uid, orderId, addTime = Date.now(), origin = orderId ? 'BUY' : 'GIFT' }: Grant, db: Db) {
  const { kind, productId, name, days, searches, includes = [] } = item
  const until = days === undefined ? NEVER : endOf(days, startOf(item, { uid }, addTime, db))
  const right = db.insert(rights).values({ uid, kind, productId, name, orderId, addTime, until }).returning().get()
  if (searches) giveSearches(searches, { remark: name, addTime, until, origin }, right, db)
  products.get(kind)?.deliver?.(right, item, db)
  for (const included of includes) grant(included, { uid, orderId, addTime }, db)
}

export function grantOrder({ uid, orderId, lines }: Order, addTime: number, db: Db) {
  for (const line of lines) grant(line, { uid, orderId, addTime }, db)
}

/** The person's rights of this kind that have not expired, or that were still valid at the time `since`. */
export const rightsTo = (kind: ProductKind, { uid }: Somebody, db: Db, since = Date.now()): Right[] => db.select().from(rights)
  .where(and(eq(rights.uid, uid), eq(rights.kind, kind), gt(rights.until, since)))
  .orderBy(rights.id)
  .all()

type Opens = (productId: number, person: Somebody, db: Db) => boolean

const otherWays: { kind: ProductKind, opens: Opens }[] = []

/** Adds another reason why people may use a product, such as having uploaded it. */
export const alsoOpen = (kind: ProductKind, opens: Opens) => otherWays.push({ kind, opens })

export const mayUse = (kind: ProductKind, productId: number, person: Somebody, db: Db): boolean =>
  rightsTo(kind, person, db).some(right => right.productId === productId)
  || otherWays.some(way => way.kind === kind && way.opens(productId, person, db))
