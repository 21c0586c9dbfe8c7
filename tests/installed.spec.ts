import { cpSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { startService } from '../service/server'
import { Pages } from '../src/config/pages'
import { patience } from './machine'
import { DIST, expect, Phone, test } from './phone'

test.use({ serviceWorkers: 'allow' })

function edit(file: string, change: (text: string) => string) {
  writeFileSync(file, change(readFileSync(file, 'utf8')))
}

/** Imitates a new build: its first file differs, and so does the list of the files to install. */
function buildAnew(dist: string) {
  edit(join(dist, 'index.html'), html => html.replace('<body', '<body data-build="new"'))
  edit(join(dist, 'sw.js'), list => list.replace(/(index\.html",revision:")/, '$1new'))
}

test('starts without a network after the first visit, and uses a new build only after a cold start', async ({ page, context, os }) => {
  test.slow() // the whole app is downloaded
  const dist = test.info().outputPath('dist')
  cpSync(DIST, dist, { recursive: true })
  const service = await startService({ dist })
  const phone = new Phone(page, service, os)
  const isWaiting = () => page.evaluate(async () => !!(await navigator.serviceWorker.ready).waiting)

  await phone.open()
  await page.waitForFunction(() => !!navigator.serviceWorker.controller, undefined, { timeout: 0 }) // the app can do without a network from the first visit on
  buildAnew(dist)
  await phone.restart()
  await page.evaluate(async () => void await (await navigator.serviceWorker.ready).update())
  await expect.poll(isWaiting, { timeout: patience(60) }).toBe(true)
  await service.stop()

  await phone.restart()
  await phone.toUrl(Pages.LOGIN)
  await expect(phone.top.getByRole('checkbox')).toBeAttached()
  await expect(page.locator('body')).not.toHaveAttribute('data-build')

  await page.close()
  await expect(async () => { // the browser needs a moment to notice that the old build is no longer in use
    const again = await context.newPage()
    await new Phone(again, service, os).open()
    const build = await again.locator('body').getAttribute('data-build')
    await again.close()
    expect(build).toBe('new')
  }).toPass()
})
