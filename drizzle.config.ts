import { defineConfig } from 'drizzle-kit'

/** After a change of tables, `npm run migration` writes the step that brings an existing file there. */
export default defineConfig({
  dialect: 'sqlite',
  schema: ['./service/database/tables.ts', './service/areas/*/tables.ts'],
  out: './service/database/migrations',
})
