/*
 * Tests the thesis check from the order to the expired report. Orders paid with XUEBI are settled
 * at once, while those with WXH5 stay open until a test pays them through the database. The later
 * helper moves the date forward, and the list of reports then shows how far a check has come.
 */
import { readFileSync } from 'node:fs'
import { afterEach, expect, it, vi } from 'vitest'
import { Exam, Lunwen, Xuebi } from '@/api'
import type { ThesisOrder } from '@/api/lunwen'
import { CheckStatus } from '@/api/lunwen'
import { useService } from '../../../testService'
import { DAY } from '../../../time'
import { findOrder, pay } from '../../purchase/orders'

const service = useService()
afterEach(() => vi.useRealTimers())

const OWN_WORDS = '我'.repeat(1000)

/**
 * A valid order of the shortest length allowed. Each test changes only what it is about.
 */
const order = (changes: Partial<ThesisOrder> = {}): ThesisOrder => ({
  title: '进度管理研究',
  author: '王芳',
  content: OWN_WORDS,
  fileUrl: '',
  phone: '',
  platformId: 1,
  versionId: 11,
  payMethod: 'XUEBI',
  couponId: '',
  ...changes,
})

/**
 * The faked date stands still between calls, and each call adds to it: 6000 and then 60_000 put
 * the clock 66 seconds ahead.
 */
const later = (ms: number) => vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + ms })
const reportsOf = (name: string) => service.as(name)(Lunwen.GET_MY_REPROT, { pageNum: 1, pageSize: 6 })
const newestOf = async (name: string) => (await reportsOf(name)).model!.datas[0]

// Version 11 costs 150 for each thousand characters begun: 1001 characters cost 300, and 100_000
// cost 15_000. White space is not counted, so 3000 characters with line breaks pass as 1000, and
// blanks cannot lift 999 over the limit. An empty message means that the order was taken.
it.each<[string, Partial<ThesisOrder>, string]>([
  ['1000 characters over many lines', { content: '我\n\u3000'.repeat(1000), shownPrice: 150 }, ''],
  ['1001 characters, at the price of 2000', { content: '我'.repeat(1001), shownPrice: 300 }, ''],
  ['100000 characters', { content: '我'.repeat(100_000), shownPrice: 15_000 }, ''],
  ['999 characters', { content: '我 '.repeat(999) }, '论文字数不能低于1千字'],
  ['100001 characters', { content: '我'.repeat(100_001) }, '论文字数不能超过10万字'],
  ['the price of another version', { versionId: 12, shownPrice: 150 }, '价格已更新，请确认后再购买'],
  ['the version of another platform', { versionId: 21 }, '商品不存在或已下架'],
  ['a wrong phone', { phone: '12800001003' }, '手机号格式有误'],
])('answers an order with %s', async (_, changes, refusal) => {
  // WXH5 leaves the order unpaid, so the user's coins do not matter here.
  expect((await service.as('wangfang')(Lunwen.SUB_ORDER, order({ payMethod: 'WXH5', ...changes }))).resultMsg).toBe(refusal)
})

it('checks a paid thesis after a queue, and gives a report with all copied passages for seven days', async () => {
  const wang = service.as('wangfang')
  const coins = (await wang(Xuebi.USER_BALANCE, {})).model!
  await wang(Lunwen.SUB_ORDER, order({ content: `${readFileSync('samples/thesis.txt', 'utf8')}<script>` }))
  // The sample has between 1001 and 2000 characters, hence 2 * 150.
  expect((await wang(Xuebi.USER_BALANCE, {})).model).toBe(coins - 300)
  expect(await newestOf('wangfang')).toMatchObject({ checkStatus: CheckStatus.waiting, localReportUrl: '' })
  // The result must stay hidden until the check is complete.
  expect(await newestOf('wangfang')).not.toHaveProperty('similarityRate')

  later(6000)
  expect((await reportsOf('wangfang')).extraInfoMap).toEqual({ total: '1', waiting: '0', checking: '1', complete: '0' })

  later(60_000)
  const { localReportUrl, similarityRate, countDown, orderId } = await newestOf('wangfang')
  expect(countDown).toBe('7天')
  // With a precision of 1, a rate within 0.05 of 0.1 passes.
  expect(similarityRate).toBeCloseTo(0.1, 1)
  const report = await (await fetch(localReportUrl)).text()
  expect(report).toContain('<mark>施工组织设计是以施工项目为对象编制的')
  expect(report).not.toContain('<script>')
  const number = /报告编号<\/th><td>(.*?)</.exec(report)![1]
  const verify = async (asked: string) => (await fetch(`${service.url}/service/site/lunwen/verify?number=${asked}`)).text()
  const proof = await verify(number)
  expect(proof).toContain('这份报告由本平台出具')
  expect(proof).not.toContain('王芳')
  // Neither the order number nor the first part of the report number may be enough to find a
  // report.
  for (const other of [orderId, number.split('-')[0]]) expect(await verify(other)).toContain('没有找到这份报告')
  expect(report + proof).not.toContain(orderId)
  expect((await reportsOf('lixiaolei')).model!.datas).toEqual([])

  // Added to the 66 seconds so far, this is just past the seven days, so both the list and the
  // address must give up the report.
  later(7 * DAY)
  expect(await newestOf('wangfang')).toMatchObject({ countDown: '', localReportUrl: '' })
  expect((await fetch(localReportUrl)).status).toBe(404)
})

it('sends one text message when a paid check is done', async () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  const sent = () => log.mock.calls.flat().filter(line => String(line).startsWith('SMS'))
  // This order is never paid, so its phone must get no message.
  await service.as('lixiaolei')(Lunwen.SUB_ORDER, order({ phone: '13900000001', payMethod: 'WXH5' }))
  await service.as('wangfang')(Lunwen.SUB_ORDER, order({ phone: '13900000002' }))
  await reportsOf('wangfang')
  expect(sent()).toEqual([])

  later(60_000)
  await reportsOf('wangfang')
  // The second reading must not send the message again.
  await reportsOf('wangfang')
  expect(sent()).toEqual([expect.stringContaining('13900000002')])
  log.mockRestore()
})

it('has an order for each thesis, and checks the last document that came before the payment', async () => {
  const wang = service.as('wangfang')
  // The orders share one orderKey, so only the title tells them apart. The default text copies
  // nothing.
  const submit = async (title: string, content = '我'.repeat(2000)) =>
    (await wang(Lunwen.SUB_ORDER, order({ title, content, payMethod: 'WXH5', orderKey: 7 }))).model!.orderId
  const settle = (orderId: string) => pay(findOrder(orderId, service.db)!, service.db)

  const left = await submit('姐姐的论文')
  await submit('妹妹的论文', readFileSync('samples/thesis.txt', 'utf8'))
  // Same title as before, so this replaces the document of the open order. The rate of 0 below
  // proves that the copied text is gone.
  const corrected = await submit('妹妹的论文')
  expect((await reportsOf('wangfang')).model!.datas).toEqual([])

  settle(corrected)
  await submit('另一篇')
  later(60_000)
  // toMatchObject also compares the length of a list, so the unpaid theses must be missing from
  // it.
  expect((await reportsOf('wangfang')).model!.datas).toMatchObject([{ title: '妹妹的论文', similarityRate: 0 }])

  // The order that was left open can still be paid later, with its own document.
  await wang(Exam.CONTINUE_PAY, { orderId: left, payType: 'WXH5', couponId: '' })
  settle(left)
  expect((await reportsOf('wangfang')).model!.datas).toMatchObject([{ title: '妹妹的论文' }, { title: '姐姐的论文' }])
})
