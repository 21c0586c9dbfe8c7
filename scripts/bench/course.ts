import type { Bench } from './tools'
import { measurePush, openPhone } from './tools'

export default async function ({ browser, service }: Bench) {
  const page = await openPhone(browser, service.url)
  await measurePush(page, '/sub/course/main/courseList/courseList')
  await measurePush(page, '/sub/course/main/detail/detail?id=101101')
}
