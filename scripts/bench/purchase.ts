/*
 * Measures how long the order page takes to open from the first page.
 */
import { Pages } from '../../src/config/pages'
import type { Bench } from './tools'
import { measurePush, openPhone } from './tools'

export default async function ({ browser, service }: Bench) {
  await measurePush(await openPhone(browser, service.url), `${Pages.ORDER}?orderType=Ask`)
}
