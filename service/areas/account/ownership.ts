import { eq, getTableName, sql } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { counter, forgetFailures } from './failures'
import { changePerson } from './people'
import type { Person } from './tables'
import { logins, people, retrievals, smsCodes } from './tables'

/** Every column that names a person, as the database itself knows them: a new table needs no line here. */
export const personColumns = (db: Db) => db.all<{ table: string, column: string, onDelete: string }>(sql`
  select tables.name as "table", keys."from" as "column", keys.on_delete as "onDelete"
  from sqlite_schema as tables join pragma_foreign_key_list(tables.name) as keys
  where tables.type = 'table' and keys."table" = ${getTableName(people)}`)

/** All rows that the person owns end with them; these two are kept by name. */
export function removePerson({ uid, userName, phone }: Person, db: Db) {
  db.delete(people).where(eq(people.uid, uid)).run()
  forgetFailures(counter('account', userName), db)
  if (phone) db.delete(smsCodes).where(eq(smsCodes.phone, phone)).run()
}

type MergeStep = (keeper: Person, leaver: Person, db: Db) => void

const mergeSteps: MergeStep[] = []

/** What another area has to settle while the rows of the two can still be told apart. */
export const beforeMerge = (step: MergeStep) => mergeSteps.push(step)

/**
 * Hands all that `leaver` owns to `keeper`, and ends the account. Of what one can have only once, such as a plan for
 * a subject, the keeper's own stays.
 */
export function mergeInto(keeper: Person, leaver: Person, db: Db): Person {
  for (const settle of mergeSteps) settle(keeper, leaver, db)
  for (const waysIn of [logins, retrievals]) db.delete(waysIn).where(eq(waysIn.uid, leaver.uid)).run()
  for (const { table, column } of personColumns(db)) {
    const owner = sql.identifier(column)
    db.run(sql`update or ignore ${sql.identifier(table)} set ${owner} = ${keeper.uid} where ${owner} = ${leaver.uid}`)
  }
  removePerson(leaver, db)

  return changePerson(keeper, {
    password: keeper.password ?? leaver.password,
    weChatId: leaver.weChatId ?? keeper.weChatId, // the way by which the user has just come in goes on working
    carrierId: keeper.carrierId ?? leaver.carrierId,
    headImg: keeper.headImg ?? leaver.headImg,
    bonus: keeper.bonus + leaver.bonus,
    isStudent: keeper.isStudent || leaver.isStudent,
    isLocked: keeper.isLocked || leaver.isLocked,
    isFrozen: keeper.isFrozen || leaver.isFrozen,
  }, db)
}
