import type { SQL } from 'drizzle-orm'
import { desc, max } from 'drizzle-orm'
import type { KeptClass } from '@/api/kept'
import { classById } from '../../content/catalogue'
import type { Db } from '../../database/connection'
import type { favouriteCourses } from '../course/tables'
import type { collections, notes } from '../paper/tables'

type Kept = typeof collections | typeof notes | typeof favouriteCourses

/** The ids of the subjects or own banks to which the selected rows belong. The one with the newest row comes first. */
export const classIdsOf = (table: Kept, where: SQL | undefined, db: Db): number[] =>
  db.select({ id: table.tclassId }).from(table).where(where).groupBy(table.tclassId).orderBy(desc(max(table.id))).all().map(({ id }) => id)

export const classesOf = (table: Kept, where: SQL | undefined, db: Db): KeptClass[] =>
  classIdsOf(table, where, db).map(id => ({ id, className: classById(id)?.shortName ?? '其他' }))
