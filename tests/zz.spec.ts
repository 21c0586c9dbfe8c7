/*
 * Walks through course pages and saves numbered screenshots to look at; it compares nothing
 * itself. The environment variable B selects the walk and begins the file names. Walk 1 has its
 * own start and returns early, the others share one login.
 */
import { test } from './phone'
test('shots', async ({ phone, page, service }) => {
  // Page errors are only printed, they don't fail the test.
  page.on('pageerror', e => console.log('ERR', e.message)); page.on('console', m => m.type() === 'error' && console.log('CON', m.text()))
  let n = 0
  const B = process.env.B
  const shot = async () => { await page.waitForTimeout(1100); await page.screenshot({ path: `scratch/s/${B}-${n++}.png` }) }
  const go = async (a: string) => { await phone.toUrl(a); await shot() }
  const tap = async (name: string | RegExp) => { await phone.top.getByRole('button', { name }).first().click({ timeout: 4000 }); await shot() }
  const C = '/sub/course/main/'
  if (B === '1') {
    await phone.open('/pages/main/course/index/index?sid=201&sname=' + encodeURIComponent('初级会计') + '&tid=2012&fxUserId=1002'); await shot()
    page.on('request', r => r.url().includes('Fenxiao') && console.log('TAKE'))
    await phone.logIn('hanmeimei'); await phone.pressBack(); await shot()
    await phone.standIn(1021); await go(C + 'detail/detail?id=101201&chapterId=101201035'); await phone.pressBack(); await shot()
    // Lowering n lets the next shot overwrite the last one: the page is saved as 1-4.png, then
    // replaced by the state after the tap.
    await go(C + 'detail/detail?id=101105'); n--; await tap('购买套餐')
    await page.setViewportSize({ width: 1280, height: 812 }); await go(C + 'detail/detail?id=101101')
    return
  }
  await phone.open(); await phone.standIn(1011, 'beijing'); await phone.logIn('hanmeimei')
  if (B === '34') { await go('/pages/main/course/index/index'); await tap('工程法规'); await go(C + 'detail/detail?id=101101'); await go(C + 'buy/buy?courseId=101101'); await go(C + 'courseList/courseList') }
  if (B === '50') {
    await phone.logIn('zhaomin')
    await page.evaluate(() => examApp.$cache.setPageData('Comm.SYS_PARAM', { sids: [101] }))
    // Three shots are overwritten here, so 50-0.png to 50-4.png remain.
    await go(C + 'detail/detail?id=101101'); await tap('免费试看'); n--; await tap('学习资料'); await tap('课后习题'); await tap('练习'); await go(C + 'detail/detail?id=101105'); n--; await tap(/^讲义/); n--; await page.waitForTimeout(2000); await shot()
  }
})
