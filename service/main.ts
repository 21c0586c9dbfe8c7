import { networkInterfaces } from 'node:os'
import { join, resolve } from 'node:path'
import { startService } from './server'
import { projectFolder } from './settings'

process.env.TZ = 'Asia/Shanghai' // the app shows Chinese time, whatever the time zone of this machine
const { PORT = '5373', HOST, BEHIND_PROXY, SERVICE_STATE } = process.env

const service = await startService({
  port: Number(PORT),
  host: HOST || undefined,
  isBehindProxy: BEHIND_PROXY === '1',
  stateFile: SERVICE_STATE && resolve(projectFolder, SERVICE_STATE),
  dist: join(projectFolder, 'dist'),
}).catch((error) => {
  if (!error.code) throw error // errors of the machine, such as a full disk, have a code; for all others the stack is needed
  const isTaken = error.code === 'EADDRINUSE'
  console.error(isTaken ? `Port ${PORT} is taken. Choose another one, for example PORT=${Number(PORT) + 1}.` : error.message)
  process.exit(1)
})

console.log(`The app:             ${service.url}`)
const isOpenToAll = HOST === '0.0.0.0' || HOST === '::'
const network = Object.values(networkInterfaces()).flat().find(address => address?.family === 'IPv4' && !address.internal)
const outside = isOpenToAll && network ? service.url.replace('localhost', network.address) : service.url
console.log(`On a phone near you: ${outside.includes('localhost') ? 'start with HOST=0.0.0.0' : outside}`)

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void service.stop().then(() => process.exit()))
}
