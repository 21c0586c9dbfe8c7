import { database } from '@/shell/database'
import { downloadRecords } from './sqlite/downloadRecords'
import { questionCopy } from './sqlite/questionCopy'

/** Everything that the app stores in the phone's own database. */
export const sqliteHelper = {
  ...questionCopy,
  ...downloadRecords,

  /** Closes the database. The next call opens it again. */
  closeComDB: () => database.close(),
}
