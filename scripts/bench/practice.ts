/*
 * Measures practice in a bank of 5000 questions on a slow phone: the time to the first question,
 * taps on the next question and on the card, scrolling the card, and the growth of memory. The
 * bank is filled before the app opens it, and the address carries its id. Memory comes last and
 * goes on from the question that the taps have reached.
 */
import type { Page } from '@playwright/test'
import { logIn } from '../../service/areas/account/logins'
import { personCalled } from '../../service/areas/account/people'
import { WANG } from '../../service/areas/account/samples'
import { ownQuestions } from '../../service/areas/ownBank/tables'
import type { Service } from '../../service/server'
import { Exam } from '../../src/api/exam'
import { Pages } from '../../src/config/pages'
import type { Bench } from './tools'
import { kB, measureScroll, measureTap, memoryOf, ms, openPhone, report } from './tools'

const QUESTIONS = 5000
/** The app ignores a second tap within 300 ms, so visiting 100 questions takes half a minute. */
const VISITED = 100

/** Fills Wang's own bank with copies of its questions, and returns the id of the bank. */
function fillBank({ db, rows }: Service) {
  const samples = rows(ownQuestions).filter(({ userUploadId }, _, [first]) => userUploadId === first.userUploadId)
  // Without an id, each copy gets a new one from the database. The samples repeat in turn: with 12
  // of them, 4988 copies are made, and the copy at index 12 is sample 0 again.
  const copies = Array.from({ length: QUESTIONS - samples.length }, (_, at) => ({ ...samples[at % samples.length], id: undefined }))
  // Inserts 500 rows at a time, because SQLite limits how many values one statement can bind.
  while (copies.length) db.insert(ownQuestions).values(copies.splice(0, 500)).run()
  return samples[0].userUploadId
}

async function moveOn(page: Page, count: number) {
  await page.getByRole('button', { name: '下一题' }).evaluate(async (button: HTMLElement, count) => {
    const place = document.querySelector('.place b')!
    const goal = Number(place.textContent) + count
    while (Number(place.textContent) < goal) {
      // Taps at most once a frame, and only while a question is shown. Since the app may ignore a
      // tap, the loop goes by the displayed number: from 16 with a count of 30, it ends at 46.
      if (document.querySelector('.stem')) button.click()
      await new Promise(requestAnimationFrame)
    }
  }, count)
}

async function measureMemory(page: Page) {
  let bodyBytes = 0
  // These questions come before the first count, so that what the app builds up only once isn't
  // taken for growth.
  await moveOn(page, 30)
  page.on('response', async (response) => {
    if (response.url().endsWith(Exam.SEQUENCE_TEST_BY_QUESTION_IDS)) bodyBytes += await response.body().then(({ length }) => length)
  })
  const before = await memoryOf(page)
  await moveOn(page, VISITED)
  const after = await memoryOf(page)
  report(`More memory after ${VISITED} questions`, kB(after.bytes - before.bytes), `what their bodies need, ${kB(bodyBytes)} as sent`)
  report('More elements', String(after.nodes - before.nodes), 'about none')
}

export default async function ({ browser, service }: Bench) {
  const address = `${Pages.SEQUENCE}?tikuType=1&tclassId=${fillBank(service)}`
  const { token } = logIn(personCalled(WANG.userName, service.db)!, service.db)

  const page = await openPhone(browser, service.url)
  const start = performance.now()
  await page.evaluate(([token, address]) => {
    examApp.$cache.setUserInfo({ token })
    examApp.$cache.setStorageSync('Exam.EXAM_TEST_SET', { isShowSet: 2 })
    examApp.$u.route.toUrl(address)
  }, [token, address])
  await page.waitForFunction(() => document.querySelector('.stem'))
  report(`To the first of ${QUESTIONS} questions`, ms(performance.now() - start))

  report('From the tap to the next question', await measureTap(page, '下一题'), '50 ms')
  const closeCard = () => page.getByRole('button', { name: '关闭', exact: true }).click()
  report('From the tap to the open card', await measureTap(page, '答题卡', closeCard), '150 ms')

  await page.getByRole('button', { name: '答题卡' }).click()
  await page.getByRole('button', { name: '2001-4000' }).click()
  await measureScroll(page, 'scrolling the card')
  await closeCard()

  await measureMemory(page)
}
