import { defineConfig } from 'drizzle-kit'

/**
 * After a change of tables, `npm run migration` uses these settings to write the migration for existing databases.
 * It compares the tables with the newest snapshot in `migrations/meta`, and deletes the older ones.
 */
export default defineConfig({
  dialect: 'sqlite',
  schema: ['./service/database/tables.ts', './service/areas/*/tables.ts'],
  out: './service/database/migrations',
})
