// What `npm test` runs: installs what is missing, then every check side by side.
import { existsSync } from 'node:fs'
import { prepare, run } from './tools.mjs'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The journeys need Chromium; Debian has it as a package. */
async function findChromium() {
  if (process.env.CHROMIUM || await run(NAMES.map(name => `command -v ${name}`).join(' || '))) return true

  const canInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
  return canInstall && run('apt-get update -qq && apt-get install -y -qq --no-install-recommends chromium fonts-noto-cjk > /dev/null')
}

await prepare()
if (!await findChromium()) {
  console.error('The journeys need Chromium: install it, or set CHROMIUM to its path.')
  process.exit(1)
}

const checks = await Promise.all([run('npx eslint .'), run('npx vue-tsc'), run('npx vitest run')])
const passed = await run('npx playwright test') && checks.every(Boolean)
console.log(passed ? 'Everything passed.' : 'Something failed; see above.')
process.exit(passed ? 0 : 1)
