// What `npm start` runs: installs and builds what is missing or out of date, then starts the service with the app.
import { spawnSync } from 'node:child_process'
import { existsSync, readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** What the built app is made of. */
const SOURCES = 'src public pictures hybrid index.html vite.config.ts tsconfig.json package-lock.json .env .env.local'.split(' ')

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

/** When a file, or anything in a folder, was last changed; 0 when it is missing. */
function changedAt(path) {
  if (!existsSync(path)) return 0

  const file = statSync(path)
  const inside = file.isDirectory() ? readdirSync(path).map(name => changedAt(join(path, name))) : []
  return Math.max(file.mtimeMs, ...inside)
}

function run(command) {
  console.log(`> ${command}`)
  const { status } = spawnSync(command, { shell: true, stdio: 'inherit' })
  if (status !== 0) process.exit(status ?? 1)
}

if (changedAt('node_modules/.package-lock.json') < changedAt('package-lock.json')) run('npm ci')
if (changedAt('dist/index.html') < Math.max(...SOURCES.map(changedAt))) run('npx vite build')

const { register } = await import('tsx/esm/api')
register()
await import('../service/main.ts')
