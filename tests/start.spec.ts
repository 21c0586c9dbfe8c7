import type { Route } from '@playwright/test'
import { updates } from '../service/areas/app/tables'
import { Pages } from '../src/config/pages'
import { expect, test } from './phone'
import { tabButton } from './taps'

const TABS = {
  搜题: Pages.SEARCH_TAB,
  刷题: Pages.BANK_TAB,
  课程: Pages.COURSE_TAB,
  我的: Pages.MY_TAB,
}

test('starts on the search tab, and opens each tab', { tag: '@both' }, async ({ phone }) => {
  await phone.open()
  await phone.standIn(1011) // without an exam, the bank tab would open the catalogue
  for (const [name, address] of Object.entries(TABS)) {
    await tabButton(phone, name).click()
    await phone.expectAddress(address)
    await expect(tabButton(phone, name)).toHaveAttribute('aria-current', 'page')
  }
})

test('has a name, icons and an orientation for the installation', async ({ phone, page }) => {
  await phone.open()
  const { name, orientation, icons, drawn } = await page.evaluate(async () => {
    const { href } = document.querySelector<HTMLLinkElement>('link[rel=manifest]')!
    const manifest: { name: string, orientation: string, icons: { src: string, sizes: string, purpose?: string }[] } = await (await fetch(href)).json()
    const drawn = await Promise.all(manifest.icons.map(async ({ src }) => {
      const { width, height } = await createImageBitmap(await (await fetch(src)).blob())
      return `${width}x${height}`
    }))
    return { ...manifest, drawn }
  })
  expect([name, orientation]).toEqual([await page.evaluate(() => examApp.$config.appName), 'portrait-primary'])
  expect(icons.map(({ sizes }) => sizes)).toEqual(drawn)
  expect(icons).toContainEqual(expect.objectContaining({ sizes: '512x512', purpose: 'maskable' }))
})

test('returns page by page on the back key, also after a reload', async ({ phone, page }) => {
  await phone.open()
  const stack = [Pages.SEARCH_TAB, Pages.ABOUT, `${Pages.COUPONS}?idx=1`, `${Pages.COUPONS}?idx=2`]
  for (const address of stack.slice(1)) await phone.toUrl(address)
  await phone.expectAddress(stack[3])

  await phone.pressBack()
  await phone.expectAddress(stack[2])
  await phone.restart()
  await phone.expectAddress(stack[2])
  await page.evaluate(() => examApp.$view.goBack())
  await phone.expectAddress(stack[1])
  await phone.pressBack()
  await phone.expectAddress(stack[0])
  await expect(page.getByRole('navigation')).toBeVisible()
})

test('opens a page by its address, and stays on the page when an address is unknown', async ({ phone, page }) => {
  await phone.open(Pages.ABOUT)
  await expect(phone.top.getByRole('heading', { name: '关于', exact: true })).toBeVisible()

  await page.evaluate(() => location.hash = '#/sub/nowhere/nowhere')
  await phone.expectNotice('没有这个页面')
  await phone.expectAddress(Pages.ABOUT)
})

test('lets the user load a page again when its script has not arrived', async ({ phone, page }) => {
  await phone.open()
  await page.route('**/assets/about-*.js', route => route.abort())
  await phone.toUrl(Pages.ABOUT)
  await expect(phone.top.getByText('页面没有加载出来')).toBeVisible()
  await expect(phone.top.getByRole('button', { name: '返回' })).toBeVisible()

  await page.unrouteAll()
  await phone.top.getByRole('button', { name: '重新加载' }).click()
  await expect(phone.top.getByRole('heading', { name: '关于', exact: true })).toBeVisible()
})

test('loads a page from the new build when the old build no longer exists', async ({ phone, page }) => {
  let starts = 0
  page.on('request', request => starts += Number(request.isNavigationRequest()))
  await page.route('**/assets/about-*.js', route => starts > 1 ? route.continue() : route.fulfill({ status: 404 }))
  await phone.open()
  await phone.toUrl(Pages.ABOUT)

  await phone.top.getByRole('button', { name: '重新加载' }).click()
  await expect(phone.top.getByRole('heading', { name: '关于', exact: true })).toBeVisible()
  await phone.pressBack()
  await phone.expectAddress(Pages.SEARCH_TAB)
})

test('ignores taps on the page below while a new page moves in', async ({ phone, page, context }) => {
  await phone.open()
  const { x, y } = (await tabButton(phone, '我的').boundingBox())!
  const browser = await context.newCDPSession(page)
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0 })
  await phone.toUrl(Pages.ABOUT)
  await page.touchscreen.tap(x + 20, y + 20)

  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 })
  await expect(phone.top.getByRole('heading', { name: '关于', exact: true })).toBeVisible()
  await phone.expectAddress(Pages.ABOUT)
})

test('asks iOS users for consent before they can use the app', { tag: '@ios' }, async ({ phone, page }) => {
  const extras = new Promise<Route>(resolve => void page.route('**/SearchExtras-*.js', resolve, { times: 1 }))
  await phone.open('', { consents: false })
  await page.getByText('文字搜题').click({ force: true }) // before the dialog has loaded
  await (await extras).continue()
  const consent = page.getByRole('dialog', { name: '服务协议与隐私政策' })
  await expect(consent).toBeVisible()
  await phone.expectAddress(Pages.SEARCH_TAB)
  await expect(page.getByRole('navigation')).toBeHidden()

  await consent.getByRole('button', { name: '不同意' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await consent.getByRole('button', { name: '《隐私政策》' }).click()
  await expect(page.frameLocator('iframe').getByRole('heading', { name: /隐私政策/ }).first()).toBeVisible()
  await phone.pressBack()

  await consent.getByRole('button', { name: '同意', exact: true }).click()
  await expect(page.getByRole('navigation')).toBeVisible()
  await phone.restart()
  await expect(page.getByRole('navigation')).toBeVisible()
  await expect(consent).toBeHidden()
})

test('offers a new version on Android, installs it and does not offer it again', async ({ phone, page, service }) => {
  service.db.insert(updates).values({ kind: 'app', version: '5.6.10', notes: '搜题更快' }).run()
  await phone.open()
  await expect(page.getByRole('dialog', { name: /5\.6\.10/ })).toContainText('搜题更快')
  await page.getByRole('button', { name: '立即升级' }).click()
  await phone.panel('系统安装程序').getByRole('button', { name: '安装' }).click()

  await expect(page.getByRole('navigation')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await page.evaluate(() => localStorage.phone_installed)).toContain('5.6.10')
})

test('on Android, the back key on the lowest page sends the app to the background, and it returns unchanged', async ({ phone, page }) => {
  await phone.open()
  await tabButton(phone, '课程').click()
  await phone.pressBack()
  await expect(phone.panel('手机桌面')).toBeVisible()
  await phone.pressBack() // does nothing on the home screen
  await phone.panel('手机桌面').getByRole('button', { name: '回到应用' }).click()
  await expect(tabButton(phone, '课程')).toHaveAttribute('aria-current', 'page')
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

for (const text of ['{"USER_INFO":{"tok', '"a text"']) {
  test(`starts in spite of the broken record ${text}, keeps a copy of it, and also reports a record that breaks later`, async ({ phone, page }) => {
    const understood = page.getByRole('alertdialog', { name: /本机记录已损坏/ }).getByRole('button', { name: '我知道了' })
    await page.addInitScript(text => localStorage.setItem('USER_CACHE', text), text)
    await phone.open()
    await understood.click()
    await tabButton(phone, '课程').click()
    await phone.expectAddress(TABS['课程'])
    expect(await page.evaluate(() => localStorage.USER_CACHE_broken)).toBe(text)

    await page.evaluate(() => {
      localStorage.NOTES = '['
      examApp.$cache.getStorageSync('NOTES')
    })
    await expect(understood).toBeVisible()
  })
}

test('refreshes a page that is pulled down with the mouse', async ({ phone, page }) => {
  await phone.open(TABS['我的'])
  await expect(page.locator('.circle')).toHaveCount(0)
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 60_000)
  await page.mouse.move(180, 200)
  await page.mouse.down()
  await page.mouse.move(180, 400, { steps: 4 })
  await page.mouse.up()
  await expect(page.locator('.circle.turning')).toBeVisible()
  await phone.expectAddress(TABS['我的'])
})

test('works over plain http, where the browser offers no private files and no encryption', async ({ playwright, service, os }) => {
  const { launchOptions } = test.info().project.use
  const browser = await playwright.chromium.launch({
    ...launchOptions,
    args: [...launchOptions?.args ?? [], '--host-resolver-rules=MAP phone.test 127.0.0.1'],
  })
  const page = await browser.newPage()
  await page.addInitScript(() => localStorage.setItem('welcometk', '"1"'))
  await page.goto(`${service.url.replace('localhost', 'phone.test')}/?os=${os}`)
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  expect(await page.evaluate(() => isSecureContext)).toBe(false)
  await browser.close()
})

test('stays usable when the database cannot be opened', async ({ phone, page }) => {
  await page.route('**/*.wasm', route => route.abort())
  await phone.open()
  await phone.standIn(1011)
  await tabButton(phone, '刷题').click()
  await phone.expectAddress(TABS['刷题'])
})
