// The command `npm start`: installs and builds what is missing or out of date, then starts the service with the app.
import { prepare } from './tools.mjs'

await prepare()
const { register } = await import('tsx/esm/api')
register()
await import('../service/main.ts')
