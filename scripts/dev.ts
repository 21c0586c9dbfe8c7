// `npm run dev` starts the app with hot reload and the local service; `npm run gallery` shows the shared components.
import { createServer } from 'vite'
import { startService } from '../service/server'

process.env.TZ = 'Asia/Shanghai' // as in service/main.ts
const [configFile] = process.argv.slice(2)

const service = await startService({ stateFile: process.env.SERVICE_STATE ?? '.data/state.db' })
process.env.SERVICE_URL = service.url
const server = await createServer({ configFile, server: { host: process.env.HOST } })
await server.listen()
server.printUrls()
