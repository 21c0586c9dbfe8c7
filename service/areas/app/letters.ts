import { and, isNull, lte } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { refuse } from '../../http/refusal'
import { letters } from './tables'

type Letter = typeof letters.$inferInsert

/** In characters, for all fields of a letter together. */
const LONGEST_LETTER = 10_000

/** Limit for letters from people without a login. Anybody can write them, so the oldest are deleted to make room for new ones. */
const MOST_FROM_VISITORS = 5000

/** Stores a letter to the service, and returns its id. */
export function keepLetter(letter: Letter, db: Db): number {
  if (JSON.stringify(letter).length > LONGEST_LETTER) refuse('SIZE_ERROR', '内容过长，请精简后重新提交')

  const { id } = db.insert(letters).values(letter).returning().get()
  if (!letter.uid) db.delete(letters).where(and(isNull(letters.uid), lte(letters.id, id - MOST_FROM_VISITORS))).run()
  return id
}
