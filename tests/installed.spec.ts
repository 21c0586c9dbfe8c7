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

/** Another build differs in its first file, and so in the list of files that is installed. */
function buildAnew(dist: string) {
  edit(join(dist, 'index.html'), html => html.replace('<body', '<body data-build="new"'))
  edit(join(dist, 'sw.js'), list => list.replace(/(index\.html",revision:")/, '$1new'))
}

test('once opened the app starts without a network, and a new build waits for a cold start', async ({ page, context, os }) => {
  test.slow() // the whole app is fetched
  const dist = test.info().outputPath('dist')
  cpSync(DIST, dist, { recursive: true })
  const service = await startService({ dist })
  const phone = new Phone(page, service, os)
  const isWaiting = () => page.evaluate(async () => !!(await navigator.serviceWorker.ready).waiting)

  await phone.open()
  await page.waitForFunction(() => !!navigator.serviceWorker.controller) // the first visit, too, goes on without a network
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
  await expect(async () => { // the browser takes a moment to see that the old build has ended
    const again = await context.newPage()
    await new Phone(again, service, os).open()
    const build = await again.locator('body').getAttribute('data-build')
    await again.close()
    expect(build).toBe('new')
  }).toPass()
})
