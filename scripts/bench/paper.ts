/*
 * Measures how an exam paper responds on a slow phone: moving to the next question, opening the
 * answer card, dragging the material and drawing. The paper is written straight into the service's
 * database for the user who then logs in, and the app opens it by its id. The steps share one page
 * and depend on their order, since each starts at the question where the last one stopped.
 */
import type { CDPSession } from '@playwright/test'
import { logIn } from '../../service/areas/account/logins'
import { personCalled } from '../../service/areas/account/people'
import { HAN } from '../../service/areas/account/samples'
import { papers } from '../../service/areas/paper/tables'
import { questionsOf } from '../../service/content/pool'
import { Pages } from '../../src/config/pages'
import type { Bench } from './tools'
import { measureFrames, measureSwipe, measureTap, openPhone, report } from './tools'

const PAPER = 77

/** The last question has case material. */
const QUESTIONS = [...questionsOf(1011), ...questionsOf(1012), ...questionsOf(1013)]
  .toSorted((one, other) => Number(!other.material) - Number(!one.material))
  .slice(-150)

/** Moves a finger down and up again, twice. */
const strokes = (y: number) => async (session: CDPSession) => {
  // Each stroke starts where the last one ended: with y = 200 the finger goes from 200 to 500,
  // then from 500 back to 200. A stroke of 300 px at 500 px/s takes 0.6 s.
  for (const [from, yDistance] of [[y, 300], [y + 300, -300], [y, 300], [y + 300, -300]]) {
    await session.send('Input.synthesizeScrollGesture', { x: 180, y: from, yDistance, speed: 500, gestureSourceType: 'touch' })
  }
}

export default async function ({ browser, service }: Bench) {
  const questionIds = QUESTIONS.map(({ id }) => id)
  service.db.insert(papers).values({ id: PAPER, uid: HAN.uid, tclassId: 1011, name: '', testType: 4, questionIds }).run()
  const { token } = logIn(personCalled(HAN.userName, service.db)!, service.db)

  const page = await openPhone(browser, service.url)
  await page.evaluate(([token, address]) => {
    examApp.$cache.setUserInfo({ token })
    examApp.$cache.setStorageSync('Exam.EXAM_TEST_SET', { isShowSet: 2 })
    examApp.$cache.setStorageSync('Exam.TEST_FIRST_MATERIAL', 1)
    examApp.$u.route.toUrl(address)
  }, [token, `${Pages.TEST}?id=${PAPER}&type=4&testType=4`])

  report('From the tap to the next question', await measureTap(page, '下一题'), '50 ms')
  report('From the swipe to the next question', await measureSwipe(page.getByRole('article')), '50 ms')
  // Counting from question 1, that gives 1 + 15 + 15 = 31. A lost tap or swipe makes this wait
  // time out instead of passing unnoticed.
  await page.locator('.place', { hasText: /^31\// }).waitFor() // 15 taps and 15 swipes have each led to the next question
  const closeCard = () => page.getByRole('button', { name: '关闭', exact: true }).click()
  report(`The card of ${QUESTIONS.length} questions`, await measureTap(page, '答题卡', closeCard), '100 ms')

  await page.getByRole('button', { name: '答题卡' }).click()
  // Jumps to the last question, because the grip below needs one with material.
  await page.getByRole('button', { name: String(QUESTIONS.length) }).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  const grip = (await page.getByRole('button', { name: '拖动查看材料' }).boundingBox())!
  await measureFrames(page, 'dragging the material', strokes(grip.y + grip.height / 2))
  await page.getByRole('button', { name: '草稿纸' }).click()
  await measureFrames(page, 'drawing on scratch paper', strokes(200))
}
