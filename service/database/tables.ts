import { sqliteTable, text } from 'drizzle-orm/sqlite-core'

/** The samples that this file has got. */
export const samplesPutIn = sqliteTable('samplesPutIn', {
  name: text().primaryKey(),
})
