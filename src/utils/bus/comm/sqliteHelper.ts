import { database } from '@/shell/database'
import { downloadRecords } from './sqlite/downloadRecords'
import { questionCopy } from './sqlite/questionCopy'

/** All that the app keeps in the phone's own database. */
export const sqliteHelper = {
  ...questionCopy,
  ...downloadRecords,

  /** The database opens again by itself with the next call. */
  closeComDB: () => database.close(),
}
