// Used by `npm start` and `npm test` before anything is installed, so this file imports nothing but Node's own modules.
import { spawn } from 'node:child_process'
import { existsSync, readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** The files and folders from which the app is built. */
const SOURCES = 'src public pictures hybrid index.html vite.config.ts scripts/build tsconfig.json package-lock.json .env .env.local'.split(' ')

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

/** The time of the last change to a file, or to any file in a folder; 0 if it is missing. */
function changedAt(path) {
  if (!existsSync(path)) return 0

  const file = statSync(path)
  const inside = file.isDirectory() ? readdirSync(path).map(name => changedAt(join(path, name))) : []
  return Math.max(file.mtimeMs, ...inside)
}

/** Resolves to whether the command succeeded. After Ctrl+C, this process ends too, but only after the command. */
export function run(command) {
  console.log(`> ${command}`)
  return new Promise((resolve) => {
    let isStopped = false
    const stop = () => {
      isStopped = true
    }
    process.on('SIGINT', stop) // `npm ci` still changes files for a while, and would disturb the next start
    spawn(command, { shell: true, stdio: 'inherit' }).once('exit', (code) => {
      process.off('SIGINT', stop)
      if (isStopped) process.kill(process.pid, 'SIGINT')
      else resolve(code === 0)
    })
  })
}

export async function must(command) {
  if (!await run(command)) process.exit(1)
}

export async function install() {
  if (changedAt('node_modules/.package-lock.json') < changedAt('package-lock.json')) await must('npm ci')
}

/** Installs and builds what is missing or out of date. */
export async function prepare() {
  await install()
  if (changedAt('dist/sw.js') < Math.max(...SOURCES.map(changedAt))) await must('npx vite build')
}
