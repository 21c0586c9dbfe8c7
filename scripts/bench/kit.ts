/*
 * Times the request helpers of the app, then scrolling through two long lists of the gallery, each
 * on a page of its own.
 */
import type { Page } from '@playwright/test'
import type { Bench } from './tools'
import { measureScroll, ms, openPhone, report } from './tools'

async function measureRequest(page: Page) {
  const cost = await page.evaluate(() => {
    // One call is too short to time alone, so the total is divided by the number of calls: 10 ms
    // for 200 calls gives 0.05 ms.
    const calls = 200
    const start = performance.now()
    for (let call = 0; call < calls; call++) {
      const body = examApp.$req.getParam({ keyword: '建设工程施工合同'.repeat(10), pageNum: call, pageSize: 10 })
      examApp.$req.getHeader('application/json', body!)
    }
    return (performance.now() - start) / calls
  })
  report('Request service, per call', ms(cost))
}

export default async function ({ browser, service, gallery }: Bench) {
  await measureRequest(await openPhone(browser, service.url))
  await measureScroll(await openPhone(browser, `${await gallery()}/#/longList`), '5,000 rows')
  await measureScroll(await openPhone(browser, `${await gallery()}/#/questions`), 'questions, one with 20 options')
}
