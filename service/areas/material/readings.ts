/** Decides who may read a material, and stores what readers have done with it. */
import { and, eq, sql } from 'drizzle-orm'
import type { Material } from '../../content/materials'
import { materialById } from '../../content/materials'
import type { Db } from '../../database/connection'
import { refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { mayUse } from '../purchase/rights'
import { materialCounts, readings } from './tables'

/**
 * Ids from requests may be text or numbers, and callers go on with the result without checking it.
 */
export const findMaterial = (id: number | string) => materialById(id) ?? refuse('NOT_FOUND', '资料不存在')

/** Whether the person may read the material. Everybody may read free materials. */
export const owns = ({ id, price }: Material, person: Somebody | undefined, db: Db) =>
  !price || (!!person && mayUse('material', id, person, db))

export const refuseUnpaid = () => refuse('PERMISSION_ERROR', '请先购买该资料')

/**
 * Undefined until something was noted for this user and material, so callers need a default.
 */
export const readingOf = ({ id }: Material, { uid }: Somebody, db: Db) =>
  db.select().from(readings).where(and(eq(readings.uid, uid), eq(readings.materialId, id))).get()

type Progress = Pick<typeof readings.$inferInsert, 'isStudied' | 'lastChapter'>

/**
 * There is one row for each user and material. Fields missing from `progress` keep their stored
 * value, so noting a chapter does not clear the study mark. `materialId` is set again because an
 * update needs at least one column, and `progress` may be empty when only the row is wanted.
 */
export const noteReading = ({ id }: Material, progress: Progress, { uid }: Somebody, db: Db) => db.insert(readings)
  .values({ uid, materialId: id, ...progress })
  .onConflictDoUpdate({ target: [readings.uid, readings.materialId], set: { materialId: id, ...progress } })
  .returning().get()

/**
 * Before the first count there is no row, and zeros are sent.
 */
export const countsOf = ({ id }: Material, db: Db) =>
  db.select().from(materialCounts).where(eq(materialCounts.materialId, id)).get() ?? { views: 0, shares: 0, downloads: 0 }

/**
 * The first count inserts a row with 1. Later ones add 1 within the statement, so 4 becomes 5
 * without reading the value first, and the other two counters stay.
 */
export function count(what: 'views' | 'shares' | 'downloads', { id }: Material, db: Db) {
  db.insert(materialCounts)
    .values({ materialId: id, [what]: 1 })
    .onConflictDoUpdate({ target: materialCounts.materialId, set: { [what]: sql`${materialCounts[what]} + 1` } })
    .run()
}
