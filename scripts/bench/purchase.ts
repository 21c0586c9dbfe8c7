import type { Bench } from './tools'
import { measurePush, openPhone } from './tools'

export default async function ({ browser, service }: Bench) {
  await measurePush(await openPhone(browser, service.url), '/sub/main/main/orderPay/orderPay?orderType=Ask')
}
