// The command `npm test`: installs what is missing, then runs every check. `npm run check` leaves out the tests in the browser.
import { existsSync } from 'node:fs'
import { install, prepare, run } from './tools.mjs'

const isQuick = process.argv.includes('--quick')
await (isQuick ? install() : prepare())
const { register } = await import('tsx/esm/api')
register()
const { findChromium } = await import('../tests/chromium.ts')
const { cores } = await import('../tests/machine.ts')

/** Installs Chromium and a Chinese font from Debian's packages. */
async function installPackages() {
  const packages = 'chromium-headless-shell fonts-noto-cjk'
  if (await run(`dpkg -s ${packages} > /dev/null 2>&1`)) return
  await run(`apt-get update -qq && apt-get install -y -qq --no-install-recommends ${packages} > /dev/null`)
}

/** Installs a browser for the tests if there is none, and checks that it starts. */
async function prepareBrowser() {
  const canInstallPackages = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
  if (canInstallPackages && !process.env.CHROMIUM) await installPackages()
  if (!findChromium()) await run('npx playwright install chromium-headless-shell')

  const { chromium } = await import('@playwright/test')
  try {
    await (await chromium.launch({ executablePath: findChromium() })).close()
  } catch (error) {
    console.error(error.message.split('Call log:')[0]) // the rest repeats the reason in a long list
    console.error('The tests in the browser need Chromium, which did not start. Install it, or set CHROMIUM to its path.')
    console.error('If libraries are missing on Linux, run: npx playwright install-deps')
    process.exit(1)
  }
}

/** Runs the commands, in parallel if the machine has enough cores, and returns those that failed. */
async function failedOf(commands) {
  const passed = []
  if (cores >= 4) passed.push(...await Promise.all(commands.map(run)))
  else for (const command of commands) passed.push(await run(command))
  return commands.filter((_, at) => !passed[at])
}

if (!isQuick) await prepareBrowser()

// one group after the other, because tests become slow and fail if other checks run at the same time
const failed = [
  ...await failedOf(['npx eslint .', 'npx depcruise src service', 'npx vue-tsc', 'npx vite build --config tests/gallery/vite.config.ts --logLevel warn']),
  ...await failedOf(['npx vitest run']),
  ...isQuick ? [] : await failedOf(['npx playwright test']),
]
console.log(failed.length === 0 ? 'Everything passed.' : `Failed, see above: ${failed.join(', ')}`)
process.exit(failed.length === 0 ? 0 : 1)
