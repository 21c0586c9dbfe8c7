/*
 * Measures on a phone with a mobile connection how long a lesson's video takes from the tap to its
 * first picture. It logs in inside the app, opens the course page and its list of chapters, then
 * taps the first chapter's lessons in turn. The first time is reported apart from the median of
 * the others.
 */
import { courseById } from '../../service/content/courses'
import { Pages } from '../../src/config/pages'
import type { Bench } from './tools'
import { median, ms, openPhone, report } from './tools'

/** A course that Han has bought. */
const COURSE = courseById(101103)!

export default async function ({ browser, service }: Bench) {
  const page = await openPhone(browser, service.url, { isOnMobileNetwork: true })
  await page.evaluate(async (address) => {
    const { model } = await examApp.$req.post(examApp.$api.User.LOGIN, { username: 'hanmeimei', password: 'Tihaizhou2026' })
    examApp.$cache.setUserInfo(model!)
    examApp.$u.route.toUrl(address)
  }, `${Pages.COURSE}?id=${COURSE.id}`)
  await page.getByRole('button', { name: '课程目录' }).click()
  await page.waitForTimeout(3000) // the user reads the list

  const times: number[] = []
  for (const { name } of COURSE.chapters[0].children) {
    times.push(await page.getByRole('button', { name }).first().evaluate(async (lesson: HTMLElement) => {
      const video = document.querySelector('video')!
      const start = performance.now()
      lesson.click()
      // Without this wait, a frame of the lesson already playing could end the measurement too
      // early.
      await new Promise(resolve => video.addEventListener('loadstart', resolve, { once: true }))
      await new Promise(resolve => video.requestVideoFrameCallback(resolve))
      return performance.now() - start
    }))
  }
  report('From the tap on a lesson to its first picture', ms(times[0]), '500 ms')
  report('The same for the lessons after it', ms(median(times.slice(1))), '500 ms')
}
