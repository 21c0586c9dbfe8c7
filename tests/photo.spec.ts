import type { Locator } from '@playwright/test'
import sharp from 'sharp'
import { HAN } from '../service/areas/account/samples'
import { giveSearches } from '../service/areas/purchase/searchCounts'
import { searchCounts } from '../service/areas/purchase/tables'
import { Ask } from '../src/api/ask'
import { Pages } from '../src/config/pages'
import { patience } from './machine'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { go } from './taps'

const STEM = '反映一个组织系统中各组成部门之间指令关系的是'

/** Time for the text recogniser, which on a slow machine may have to load first. */
const READ = { timeout: patience(90) }

/** A button anywhere on the screen, also outside the page, such as in a modal. */
const anyButton = (phone: Phone, name: string) => phone.page.getByRole('button', { name, exact: true })
const sheet = (phone: Phone) => phone.top.getByRole('region', { name: '搜索结果' })
const shownHit = (phone: Phone) => sheet(phone).getByRole('article')

async function start(phone: Phone, address: string) {
  await phone.page.addInitScript(() => {
    localStorage.setItem('SOUTI_GUIDE', '"1"')
    localStorage.setItem('phone_permissions', '{"camera":"granted"}')
  })
  await phone.arriveAt(address, { person: 'hanmeimei' })
}

async function pickFromAlbum(phone: Phone, file: string | Buffer) {
  const chooser = phone.page.waitForEvent('filechooser')
  await anyButton(phone, '相册').click()
  await (await chooser).setFiles(typeof file === 'string' ? file : { name: 'a.png', mimeType: 'image/png', buffer: file })
}

/** Waits until nothing on the page moves, also if a movement has only just begun, and drags the element from its middle with the mouse. */
async function drag(thing: Locator, dx: number, dy: number) {
  await thing.evaluate(() => Promise.allSettled(document.getAnimations().filter(found => found instanceof CSSTransition).map(({ finished }) => finished)))
  await thing.hover()
  const { x, y, width, height } = (await thing.boundingBox())!
  const { mouse } = thing.page()
  await mouse.down()
  await mouse.move(x + width / 2 + dx, y + height / 2 + dy, { steps: 3 })
  await mouse.up()
}

/** Leaves a photo before it has been read, which costs nothing. */
async function leaveDuringUpload(phone: Phone) {
  const upload = 'image/base64/upload'
  let answer = () => {}
  phone.service.reply(upload, { delay: new Promise<void>(resolve => answer = resolve), times: 1 })
  await pickFromAlbum(phone, 'samples/page.jpg')
  await anyButton(phone, '确认').click()
  await phone.expectNotice('图片识别中')
  await phone.pressBack()
  const uploaded = phone.page.waitForEvent('requestfinished', request => request.url().endsWith(upload))
  answer()
  await uploaded
}

test('reads and searches a photographed question and a photographed page, and lets the user correct the text', async ({ phone, service }) => {
  test.slow()
  await start(phone, Pages.PHOTO_SEARCH)
  service.db.delete(searchCounts).run()
  giveSearches(2, { remark: '特惠搜题卡' }, HAN, service.db)
  await leaveDuringUpload(phone)
  await pickFromAlbum(phone, 'samples/question.jpg')
  const reading = phone.page.waitForEvent('requestfailed', READ)
  await phone.loseNextReply(Ask.GENERALOCR)
  await anyButton(phone, '确认').click()
  await reading
  await phone.expectNotice('图片未识别')
  await anyButton(phone, '确认').click() // this try is free: the first one was charged, although its reply was lost
  await expect(shownHit(phone)).toContainText(STEM, READ)

  await phone.pressBack()
  await drag(phone.top.getByRole('group', { name: '裁剪框' }).locator('.right-bottom'), 0, -20)
  await anyButton(phone, '确认').click() // another frame around the same question is free as well
  await expect(shownHit(phone)).toContainText(STEM, READ)

  await sheet(phone).getByRole('button', { name: STEM }).click()
  await phone.top.getByRole('textbox').fill('关键工作')
  await anyButton(phone, '搜索').click()
  await phone.expectNotice('请输入至少6个关键字')
  await phone.top.getByRole('textbox').fill('施工质量验收的最小单位')
  await anyButton(phone, '搜索').click()
  await expect(shownHit(phone)).toContainText('检验批')

  await anyButton(phone, '再拍一题').click()
  await anyButton(phone, '拍整页').click()
  await pickFromAlbum(phone, 'samples/page.jpg')
  await go(phone, '立即购买')
  giveSearches(10, { remark: '特惠搜题卡' }, HAN, service.db)
  await phone.pressBack()
  await expect(shownHit(phone)).toContainText('每一个工作部门只接受唯一一个上级部门', READ)
  await drag(shownHit(phone).getByRole('heading'), -120, 0)
  await expect(anyButton(phone, '第2题')).toHaveAttribute('aria-pressed', 'true')
  await drag(sheet(phone).locator('header').first(), 0, 250)
  await anyButton(phone, '第4题').click()
  await expect(shownHit(phone)).toContainText('编制项目责任矩阵的首要工作')

  const spent = service.rows(searchCounts).filter(({ count }) => count < 0).map(({ remark, count }) => [remark, count])
  expect(spent).toEqual([['拍照搜题', -2], ['整页搜题', -5]])

  service.db.delete(searchCounts).run()
  await shownHit(phone).getByRole('button', { name: '查看答案' }).click()
  for (const name of ['我知道了', '立即购买']) await anyButton(phone, name).click()
  await expect(phone.top).toContainText('购买搜题卡')
  giveSearches(10, { remark: '特惠搜题卡' }, HAN, service.db)
  await phone.pressBack()
  await expect(shownHit(phone).getByRole('button', { name: '复制' })).toBeVisible()
})

test('cuts out exactly the part of the photo that is in the frame, after each rotation', async ({ phone, service }) => {
  // small enough to be shown in its real size; the colour of each pixel contains its position
  const [width, height] = [240, 120]
  const pixels = Buffer.from(Array.from({ length: width * height }, (_, at) => [at % width, Math.floor(at / width), 128]).flat())
  service.reply(Ask.GENERALOCR, { model: { keyword: '' } })
  await start(phone, Pages.PHOTO_SEARCH)
  await pickFromAlbum(phone, await sharp(pixels, { raw: { width, height, channels: 3 } }).png().toBuffer())

  const frame = phone.top.getByRole('group', { name: '裁剪框' })
  for (const [x, y] of [[0, 0], [0, 100], [220, 100], [220, 0]]) {
    // makes the frame as small as possible, at the top left of the screen
    await drag(frame, -100, -200)
    await drag(frame.locator('.right-bottom'), -300, -300)
    const upload = phone.page.waitForResponse(/base64\/upload/)
    await anyButton(phone, '确认').click()
    const stored = await fetch((await (await upload).json()).model.accessUrl)
    const crop = sharp(await stored.arrayBuffer())
    const { channels: [red, green] } = await crop.stats()
    expect(await crop.metadata()).toMatchObject({ width: 20, height: 20 })
    expect(Math.hypot(red.mean - (x + 9.5), green.mean - (y + 9.5))).toBeLessThan(0.8)

    await phone.expectNotice('未识别到文字')
    await anyButton(phone, '旋转').click()
  }
})

test('takes a photo, runs the camera only while its page is visible, and rejects a broken file', async ({ phone }) => {
  await phone.page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = async () => {
      const canvas = document.createElement('canvas')
      setInterval(() => canvas.getContext('2d')!.fillRect(0, 0, 50, 50), 50)
      return canvas.captureStream()
    }
  })
  const isFilming = () => phone.page.locator('video').evaluate((video: HTMLVideoElement) => (video.srcObject as MediaStream).active)
  await start(phone, Pages.PHOTO_SEARCH)
  await pickFromAlbum(phone, Buffer.from('no picture'))
  await phone.expectNotice('图片无法打开')

  await anyButton(phone, '拍照').click()
  await expect(anyButton(phone, '确认')).toBeVisible()
  await expect.poll(isFilming).toBe(false)
  await phone.pressBack()
  await expect.poll(isFilming).toBe(true)
  await phone.pressBack()
  await phone.expectAddress(Pages.SEARCH_TAB)
})

test('the floating button searches for a picture or a copied text from another app', async ({ phone, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const floating = anyButton(phone, '悬浮搜题按钮')
  await start(phone, Pages.FLOATING_SEARCH)
  await phone.top.getByRole('switch').click()
  await anyButton(phone, '去开启').click()
  await anyButton(phone, '悬浮窗：未允许').click()
  await anyButton(phone, '返回应用').click()
  await expect(phone.top.getByRole('switch')).toBeChecked()

  await floating.click()
  await floating.click()
  await expect(anyButton(phone, '确认')).toBeVisible()
  await expect(floating).toBeHidden()
  await anyButton(phone, '取消').click() // closes the page, because the photo did not come from the camera

  await phone.top.getByRole('button', { name: /悬浮窗搜题/ }).click()
  await phone.top.getByRole('button', { name: '文字搜题 关闭' }).click()
  await floating.click()
  await anyButton(phone, '复制文字').click()
  await floating.click()
  await anyButton(phone, '确定').click()
  await expect(phone.top.getByRole('article').first()).toContainText(STEM)
})
