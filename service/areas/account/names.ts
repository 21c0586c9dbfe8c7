import { eq } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import type { Somebody } from './tables'
import { people } from './tables'

export const personOf = ({ uid }: Somebody, db: Db) => db.select().from(people).where(eq(people.uid, uid)).get()
