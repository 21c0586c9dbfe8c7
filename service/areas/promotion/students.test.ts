/*
 * Tests the certification of students, and what depends on it: coupons, pictures and pushed
 * offers. The calls go through the service as named users, and a faked date stands in for the
 * waiting time of a review.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { Common, Exam, User } from '@/api'
import { StudentCode } from '@/api/students'
import { useService } from '../../testService'
import { LINS_REPORT } from './studentSamples'
import { REVIEW_TAKES } from './students'

const service = useService()
afterEach(() => vi.useRealTimers())

it.each([
  ['https://xueji.example/report?vcode=B1B2B3B4B5B6&lang=zh', StudentCode.certified, StudentCode.certified],
  ['https://xueji.example/report', StudentCode.inReview, StudentCode.unverified],
  [LINS_REPORT.toLowerCase(), StudentCode.usedByAnother, StudentCode.usedByAnother],
  ['javascript:alert(1)', '100', '100'],
])('reviews %s: code %s at once, code %s in the end', async (linkAddress, atOnce, inTheEnd) => {
  const li = service.as('lixiaolei')
  const code = async () => (await li(User.QUERY_STUDENT_AUTH_STATUS, {})).model!.code
  await li(User.SUBMIT_STUDENT_CERT, { linkAddress })
  // The last link is refused, so no application is stored and the code stays at 100.
  expect(await code()).toBe(atOnce)

  // Only Date is faked, so real timers still serve the requests. The application was stored before
  // this moment, so its review is over by now.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + REVIEW_TAKES })
  expect(await code()).toBe(inTheEnd)
  // The coupon must be given exactly when the user ends up certified.
  expect((await li(User.GET_COUPON, { couponId: 71 })).resultCode === 'SUCCESS').toBe(inTheEnd === StudentCode.certified)
})

it.each([
  [undefined, []],
  ['lixiaolei', []],
  ['hanmeimei', ['thz_homeAdv']],
  ['linxiao', ['jfc_homeAdvImg']],
])('shows %s the pictures %j', async (name, codes) => {
  const listed = []
  for (const code of ['thz_homeAdv', 'jfc_homeAdvImg']) {
    if ((await service.as(name)(Common.GET_BY_CODE, code)).model) listed.push(code)
  }
  expect(listed).toEqual(codes)
})

it('gives a pushed coupon once, and only to its owner', async () => {
  const [{ id }] = (await service.as('linxiao')(Exam.QUERY_INFO_SEND_USERS, { infoType: 1, tclassId: 101 })).model!
  const claim = async (name: string) => (await service.as(name)(Exam.CONFIRM_INFO_SEND_USER, { id, tclassId: 101 })).resultCode
  // The claims run one after the other. The stranger's attempt must leave the coupon in place, and
  // the owner's first claim uses it up.
  expect([await claim('lixiaolei'), await claim('linxiao'), await claim('linxiao')]).toEqual(['COUPON_ERROR', 'SUCCESS', 'COUPON_ERROR'])
})
