/*
 * Times the import of the same questions as docx, txt and xlsx, and the search in the phone's copy
 * of them. The imports go straight to the service through its test client; only the search needs a
 * browser. The docx import has to come first, because the page is given the id of its bank.
 */
import type { Page } from '@playwright/test'
import { logIn } from '../../service/areas/account/logins'
import { personCalled } from '../../service/areas/account/people'
import { LI } from '../../service/areas/account/samples'
import { wordDocument, workbook } from '../../service/documents/writeDocument'
import type { Service } from '../../service/server'
import { ask, upload } from '../../service/testClient'
import { Exam } from '../../src/api/exam'
import { MOST_QUESTIONS } from '../../src/api/ownBank'
import { Pages } from '../../src/config/pages'
import type { Bench } from './tools'
import { median, ms, openPhone, report } from './tools'

const OPTIONS = ['建设单位', '施工单位', '监理单位', '设计单位']

const titles = Array.from({ length: MOST_QUESTIONS }, (_, at) => `根据合同约定，第${at + 1}号标段的施工组织设计应由哪一方负责编制？`)
/**
 * Each question takes six lines. The first one gives "1." with its title, "A、建设单位" to "D、设计单位",
 * and "答案:B".
 */
const lines = titles.flatMap((title, at) => [`${at + 1}.${title}`, ...OPTIONS.map((text, place) => `${'ABCD'[place]}、${text}`), '答案:B'])

/** Imports a document into a new bank, and returns the id of the bank. */
async function measureImport({ url }: Service, token: string, fileName: string, bytes: Buffer) {
  // This call has no file and only creates the bank, so it stays outside the measured time. The
  // call below passes the new id with the uploaded file, and its model is the number of added
  // questions.
  const { model: id } = await ask(url, Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, { tikuName: fileName, introduction: '' }, token)
  const start = performance.now()
  const fileUrl = await upload(url, fileName, bytes)
  const { model: added } = await ask(url, Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, { id: id!, fileName, fileUrl }, token)
  report(`Import of ${added} questions: ${fileName}`, ms(performance.now() - start), '3000 ms')
  return id!
}

/** Measures from the search to the frame with its only result. The search has to read all titles. */
const measureSearch = (page: Page, keyword: string) => page.evaluate(async (keyword) => {
  const field = document.querySelector<HTMLInputElement>('.search-box input')!
  field.value = keyword
  field.dispatchEvent(new Event('input'))
  // Gives the app a frame to react to the new text before the clock starts.
  await new Promise(requestAnimationFrame)
  const start = performance.now()
  field.form!.requestSubmit()
  // Only the first result is compared, so each search needs a keyword that the result of the
  // search before doesn't contain.
  do await new Promise(requestAnimationFrame)
  while (!document.querySelector('.stem')?.textContent.includes(keyword))
  await new Promise(resolve => setTimeout(resolve)) // until the frame is painted
  return performance.now() - start
}, keyword)

export default async function ({ browser, service }: Bench) {
  const { token } = logIn(personCalled(LI.userName, service.db)!, service.db)
  const sid = await measureImport(service, token, 'bank.docx', wordDocument(lines))

  const page = await openPhone(browser, service.url)
  // The user and the chosen bank are put into the cache before the reload, so that the app starts
  // with both.
  await page.evaluate(({ token, userId, sid }) => {
    examApp.$cache.setUserInfo({ token, userId })
    examApp.$cache.setExamClass({ sid, tikuType: 'person' })
  }, { token, userId: LI.uid, sid })
  const start = performance.now()
  await page.reload() // the update from the first start was for a visitor, and may still be running
  await page.waitForFunction(() => performance.getEntriesByName('first page').length)
  await page.evaluate(address => examApp.$u.route.toUrl(address), `${Pages.OWN_SEARCH}?show=1`)
  // Waits for both: the search page has to be there, and the app must no longer be refreshing its
  // questions.
  const isIndexed = () => document.querySelector('.search-box') && !examApp.$u.pub.getApp().globalData.isRefreshQuest
  // The null fills the place of the function's argument, since the options come third.
  await page.waitForFunction(isIndexed, null, { timeout: 120_000 })
  report('Until the phone has its copy', ms(performance.now() - start))

  const times: number[] = []
  // The keywords run from 第100号 to 第1500号, so there must be at least 1,500 questions. The
  // characters around the number keep 第100号 from matching 第1000号 or 第1100号, which leaves one
  // result for each search.
  for (let round = 1; round <= 15; round++) times.push(await measureSearch(page, `第${round * 100}号`))
  report(`Local search among ${MOST_QUESTIONS} questions`, ms(median(times)), '100 ms')

  await measureImport(service, token, 'bank.txt', Buffer.from(lines.join('\n')))
  // The cells of each row follow the header: the title, the four options under A to D, then the
  // answer.
  await measureImport(service, token, 'bank.xlsx', await workbook('试题', [['题目', ...'ABCD', '答案'], ...titles.map(title => [title, ...OPTIONS, 'B'])]))
}
