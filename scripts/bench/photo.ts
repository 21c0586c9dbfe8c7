/*
 * Measures the search by photo, first without a browser and then in the app. The first part
 * photographs random questions with artificial flaws, counts how many are found again, and times a
 * text search while a page is being read. In the second part, one page on a slow phone picks
 * photos from the album, confirms them in the cropper and reads the hits from a sheet. The browser
 * steps depend on their order, because each leaves the app on the screen where the next one
 * starts.
 */
import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import { logIn } from '../../service/areas/account/logins'
import { personCalled } from '../../service/areas/account/people'
import { textOf } from '../../service/areas/question/forms'
import { findQuestions } from '../../service/areas/search/findQuestions'
import { middleText, questionsOf } from '../../service/areas/search/photo/layout'
import { readLines } from '../../service/areas/search/photo/recogniser'
import { questions } from '../../service/content/questions'
import type { Service } from '../../service/server'
import { ask } from '../../service/testClient'
import { Ask } from '../../src/api/ask'
import type { Flaws } from '../photos/photograph'
import { isPrintable, photograph } from '../photos/photograph'
import type { Bench } from './tools'
import { measureFrames, median, ms, openPhone, report } from './tools'

const between = (least: number, most: number) => least + Math.random() * (most - least)

/** Random questions. Questions and flaws differ in every run, so that nobody can tune the recogniser to them. */
const someQuestions = (count: number) => questions
  .filter(isPrintable)
  .map(question => ({ question, lot: Math.random() }))
  .sort((one, other) => one.lot - other.lot)
  .slice(0, count)
  .map(({ question }) => question)

/**
 * These are functions, so that each photo draws its own random values.
 */
const FLAWS: (() => Flaws)[] = [
  () => ({ tilt: between(-10, 10) }),
  () => ({ blur: between(1.2, 1.8), tilt: between(-3, 3) }),
  () => ({ isGrey: true, scale: between(0.5, 0.7), tilt: between(-3, 3) }),
  () => ({ turn: ([90, 180, 270] as const)[Math.floor(between(0, 3))], tilt: between(-5, 5) }),
]

const linesOf = async (photo: Promise<Buffer>) => await readLines(await photo) ?? []

/** Reads sixteen photos of a single question each, and one page with four questions in two columns. */
async function measureReading() {
  const asked = someQuestions(20)
  const texts: string[][] = []
  for (const [at, question] of asked.slice(0, 16).entries()) {
    // The flaws rotate with at % 4 and the font changes at 8, so each kind of flaw meets each font
    // twice. Index 13, for example, gets FLAWS[1] and Sans.
    texts.push([middleText(await linesOf(photograph([question], { ...FLAWS[at % 4](), font: at < 8 ? 'Serif' : 'Sans' })))])
  }
  const page = photograph(asked.slice(16), { title: '模拟试卷', columns: 2, width: 20, tilt: between(-4, 4) })
  const onPage = questionsOf(await linesOf(page)).map(({ text }) => text)

  // Only indexes 0 to 15 have texts of their own. Questions 16 to 19 fall back to the texts of the
  // shared page, where one text that finds the question first is enough.
  const found = asked.filter((question, at) => (texts[at] ?? onPage).some(text => findQuestions([text])[0] === question))
  report('Flawed photos that find their question first', `${found.length} of 20`, '19')
}

async function measureMeanwhile({ url, db }: Service) {
  const { token } = logIn(personCalled('hanmeimei', db)!, db)
  const photo = await photograph(someQuestions(6))
  let isReading = true
  // The reading isn't awaited, so that searches run one after another beside it until the flag
  // falls. The flag can't fall before the first await in the loop, so there is at least one time
  // for the median.
  void readLines(photo).finally(() => isReading = false)
  const times: number[] = []
  while (isReading) {
    const start = performance.now()
    await ask(url, Ask.SEARCH, { keyword: '施工组织设计的分类', type: 0, pageNum: 1, pageSize: 10 }, token)
    times.push(performance.now() - start)
  }
  report('A text search while a page is being read', ms(median(times)))
}

const dragDown = (page: Page, name: string, x: number, y: number) => measureFrames(page, name, session =>
  session.send('Input.synthesizeScrollGesture', { x, y, yDistance: 120, speed: 100, gestureSourceType: 'touch' }))

async function openCamera(page: Page) {
  await page.evaluate(async () => {
    const { model } = await examApp.$req.post(examApp.$api.User.LOGIN, { username: 'hanmeimei', password: 'Tihaizhou2026' })
    examApp.$cache.setUserInfo(model!)
    examApp.$cache.setStorageSync('Ask.SOUTI_GUIDE', '1')
    examApp.$u.route.goSearch('phone')
  })
}

async function pickFromAlbum(page: Page, buffer: Buffer) {
  // Waiting starts before the tap, because the event could otherwise fire before anybody listens.
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '相册' }).click()
  await (await chooser).setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer })
}

const PAGES = 20
const AROUND = 4

/** Photographs pages with many questions, and confirms the cropper's first frame. The result should be the question in its middle. */
async function measureUntouchedFrame(page: Page) {
  const withoutBlanks = (text: string | null) => text?.replace(/\s/g, '')
  let found = 0
  for (const question of someQuestions(PAGES)) {
    // If the draw contains the question itself, 8 others remain instead of 9. Either way four are
    // printed before it, so it stands at index 4, where the photo is aimed.
    const printed = someQuestions(2 * AROUND + 1).filter(other => other !== question)
    printed.splice(AROUND, 0, question)
    await pickFromAlbum(page, await photograph(printed, { aimedAt: AROUND, width: between(26, 38), tilt: between(-3, 3) }))
    await page.getByRole('button', { name: '确认' }).click()
    // The message that nothing was found ends the wait too, so a miss lowers the count instead of
    // timing out.
    const first = page.locator('.sheet article').or(page.getByText('未搜索到相关内容')).first()
    if (withoutBlanks(await first.textContent())!.includes(withoutBlanks(textOf(question.stem))!)) found += 1
    await page.getByRole('button', { name: '返回', exact: true }).click()
    await page.getByRole('button', { name: '取消', exact: true }).click()
  }
  report('Untouched frames whose middle is found first', `${found} of ${PAGES}`, '19')
}

/** Measures from the tap on "确认" to the first result. */
async function measureCrop(page: Page) {
  await pickFromAlbum(page, readFileSync('samples/question.jpg'))

  const times: number[] = []
  for (let round = 0; round < 5; round++) {
    if (round) await page.getByRole('button', { name: '返回', exact: true }).click()
    // A sheet left from the last round would end the loop below at once and give far too short a
    // time.
    await page.locator('.sheet').waitFor({ state: 'detached' })
    // The clock runs inside the page, so the time that Playwright needs to pass on the tap isn't
    // counted.
    times.push(await page.getByRole('button', { name: '确认' }).evaluate(async (confirm: HTMLElement) => {
      const start = performance.now()
      confirm.click()
      do await new Promise(requestAnimationFrame)
      while (!document.querySelector('.sheet article'))
      return performance.now() - start
    }))
  }
  report('From the crop to the first hit', ms(median(times)), '2000 ms')

  const head = page.locator('.sheet > header')
  // Hovering waits until the header has stopped moving, so that its box is read at its final
  // place. The sheet is still open from the fifth round.
  await head.hover()
  const { x, y } = (await head.boundingBox())!
  await dragDown(page, 'the sheet under a finger', x + 100, y + 10)
  await page.getByRole('button', { name: '返回', exact: true }).click()
  await page.locator('.sheet').waitFor({ state: 'detached' })
  await dragDown(page, 'the crop frame under a finger', 187, 368)
}

export default async function ({ browser, service }: Bench) {
  await measureReading()
  await measureMeanwhile(service)
  const page = await openPhone(browser, service.url)
  await openCamera(page)
  await measureUntouchedFrame(page)
  await measureCrop(page)
}
