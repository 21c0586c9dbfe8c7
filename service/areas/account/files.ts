/** Most files are uploaded without a login, so a file belongs to the first logged-in user who sends it or names it in a request. */
import { and, eq, inArray, isNotNull, isNull, or, sql } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { ownerOf } from './logins'
import type { Somebody } from './tables'
import { ownedFiles, people } from './tables'

type OwnFile = Pick<typeof ownedFiles.$inferSelect, 'name' | 'size'>

/** Limits for the files of one guest. Beyond them, the guest's oldest files are deleted. */
const MOST_OF_GUEST = { files: 5000, bytes: 2 * 1024 ** 3 }

/** Users without a checked phone number. A number from the carrier login is not checked, since the carrier is only simulated. */
const isGuest = or(isNull(people.phone), isNotNull(people.carrierId))

function takeSurplus({ uid }: Somebody, db: Db): string[] {
  const newestFirst = sql`over (order by ${ownedFiles}.rowid desc)`
  const surplus = db.all<{ name: string }>(sql`
    select name from (
      select name, row_number() ${newestFirst} as place, sum(size) ${newestFirst} as bytes
      from ${ownedFiles} where uid in ${db.select({ uid: people.uid }).from(people).where(and(eq(people.uid, uid), isGuest))}
    ) where place > ${MOST_OF_GUEST.files} or bytes > ${MOST_OF_GUEST.bytes}`).map(({ name }) => name)
  if (surplus.length) db.delete(ownedFiles).where(inArray(ownedFiles.name, surplus)).run()
  return surplus
}

/** Makes the person the owner of the files. Returns the names of older files that have to be deleted to make room. */
export function giveFiles(files: OwnFile[], owner: Somebody, db: Db): string[] {
  db.insert(ownedFiles).values(files.map(({ name, size }) => ({ name, size, uid: owner.uid }))).onConflictDoNothing().run()
  return takeSurplus(owner, db)
}

/** Like `giveFiles`, for the user who has this token. Returns null without a login. */
export function claimFiles(files: OwnFile[], token: string, db: Db): string[] | null {
  const person = ownerOf(token, db)
  return person ? giveFiles(files, person, db) : null
}

export const filesOf = ({ uid }: Somebody, db: Db) =>
  db.select().from(ownedFiles).where(eq(ownedFiles.uid, uid)).all().map(({ name }) => name)
