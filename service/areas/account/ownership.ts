import { eq, getTableName, sql } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { counter, forgetFailures } from './failures'
import { changePerson } from './people'
import type { Person } from './tables'
import { logins, people, retrievals, smsCodes } from './tables'

/** All columns that refer to a person. They are read from the database's foreign keys, so a new table needs no entry here. */
export const personColumns = (db: Db) => db.all<{ table: string, column: string, onDelete: string }>(sql`
  select tables.name as "table", keys."from" as "column", keys.on_delete as "onDelete"
  from sqlite_schema as tables join pragma_foreign_key_list(tables.name) as keys
  where tables.type = 'table' and keys."table" = ${getTableName(people)}`)

/** Deletes an account. The database deletes all rows that refer to it; failures and SMS codes do not, so they are deleted here. */
export function removePerson({ uid, userName, phone }: Person, db: Db) {
  db.delete(people).where(eq(people.uid, uid)).run()
  forgetFailures(counter('account', userName), db)
  if (phone) db.delete(smsCodes).where(eq(smsCodes.phone, phone)).run()
}

type MergeStep = (keeper: Person, leaver: Person, db: Db) => void

const mergeSteps: MergeStep[] = []

/** Adds a step that runs before two accounts are merged, while the rows of both can still be told apart. */
export const beforeMerge = (step: MergeStep) => mergeSteps.push(step)

/**
 * Moves everything that `leaver` owns to `keeper`, and deletes the account of `leaver`. Where an account
 * can have only one row, such as one plan for a subject, the row of `keeper` stays.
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
    weChatId: leaver.weChatId ?? keeper.weChatId, // the user may have just logged in with this WeChat account, so it must keep working
    carrierId: keeper.carrierId ?? leaver.carrierId,
    headImg: keeper.headImg ?? leaver.headImg,
    bonus: keeper.bonus + leaver.bonus,
    isStudent: keeper.isStudent || leaver.isStudent,
    isLocked: keeper.isLocked || leaver.isLocked,
    isFrozen: keeper.isFrozen || leaver.isFrozen,
  }, db)
}
