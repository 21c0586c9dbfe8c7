import { sqliteTable, text } from 'drizzle-orm/sqlite-core'

/** Names of the samples that this file already has. */
export const samplesPutIn = sqliteTable('samplesPutIn', {
  name: text().primaryKey(),
})
