/*
 * Times the pushes of the course list and then of one course, without logging in.
 */
import { Pages } from '../../src/config/pages'
import type { Bench } from './tools'
import { measurePush, openPhone } from './tools'

export default async function ({ browser, service }: Bench) {
  const page = await openPhone(browser, service.url)
  await measurePush(page, Pages.COURSES)
  await measurePush(page, `${Pages.COURSE}?id=101101`)
}
