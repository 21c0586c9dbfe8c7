import { and, isNull, lte } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { refuse } from '../../http/refusal'
import { letters } from './tables'

type Letter = typeof letters.$inferInsert

/** In characters, with all that it says about itself. */
const LONGEST_LETTER = 10_000

/** Anybody can write without a login, so the oldest of these letters make room for new ones. */
const MOST_FROM_VISITORS = 5000

/** Keeps what somebody writes to the service, and gives its number. */
export function keepLetter(letter: Letter, db: Db): number {
  if (JSON.stringify(letter).length > LONGEST_LETTER) refuse('SIZE_ERROR', '内容过长，请精简后重新提交')

  const { id } = db.insert(letters).values(letter).returning().get()
  if (!letter.uid) db.delete(letters).where(and(isNull(letters.uid), lte(letters.id, id - MOST_FROM_VISITORS))).run()
  return id
}
