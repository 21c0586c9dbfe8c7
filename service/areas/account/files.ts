/** Most uploads come without a login, so a file belongs to the first person who sends it or names it in a request. */
import { eq } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { ownerOf } from './logins'
import type { Somebody } from './tables'
import { ownedFiles } from './tables'

export function giveFile(name: string, { uid }: Somebody, db: Db): boolean {
  db.insert(ownedFiles).values({ name, uid }).onConflictDoNothing().run()
  return true
}

/** Says whether the file has an owner now. */
export function claimFile(name: string, token: string, db: Db): boolean {
  const person = ownerOf(token, db)
  return !!person && giveFile(name, person, db)
}

export const filesOf = ({ uid }: Somebody, db: Db) =>
  db.select().from(ownedFiles).where(eq(ownedFiles.uid, uid)).all().map(({ name }) => name)
