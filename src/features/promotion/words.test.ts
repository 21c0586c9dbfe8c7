/*
 * Checks the texts and small calculations for invitations and group purchases with plain values,
 * without mounting a component.
 */
import { expect, it } from 'vitest'
import { formatDuring, missingMembers, timeLeft } from './groups'
import { codeOf, inviterBenefits } from './invitations'

// The first scene decodes to `a=1&invCode=w_1&invCode=w_2`, where the last code wins. A code
// directly in the address wins over the scene, and a malformed escape gives an empty code instead
// of an error.
it.each([
  [{ scene: 'a%3D1%26invCode%3Dw_1%26invCode%3Dw_2' }, 'w_2'],
  [{ scene: 'invCode=w_1', invCode: 'w_3' }, 'w_3'],
  [{ scene: '%E0%A4%A' }, ''],
])('reads from the address %o the invitation code "%s"', (query, code) => {
  expect(codeOf(query)).toBe(code)
})

// The inviter's benefits come from `recommendCoupons`, not `coupons`. In floating point, 0.57 * 10
// is 5.699999999999999, so the last case also covers rounding.
it.each([
  [{}, ['1个月会员']],
  [{ coupons: [{ discount: 0.85 }], recommendCoupons: [] }, ['1个月会员']],
  [{ tclassId: 1, recommendDays: 2, coupons: [{ discount: 0.85 }], recommendCoupons: [{ discount: 0.57 }] }, ['2天限免权限', '5.7折题库优惠券', '1个月会员']],
])('for the invitation %o, promises the inviter %o', (info, promised) => {
  expect(inviterBenefits(info).map(([, first]) => first)).toEqual(promised)
})

// The user is a member too but not in `otherUserList`: 5 - 1 - 2 = 2.
it.each([[3, 0, 2], [3, 1, 1], [2, 1, 1], [5, 2, 2]])('a group of %i with %i others still needs %i', (groupCount, others, lacking) => {
  const otherUserList = Array.from({ length: others }, (_, id) => ({ id }))
  expect(missingMembers({ itemPrice: 0, orderData: { groupId: '', groupCount, money: 0 }, otherUserList })).toBe(lacking)
})

// Months count from 1 in `groupLimit` but from 0 in `Date`, so both mean May. From 10:00 to 11:00
// is 3,600,000 ms; the 45 seconds are ignored, and a past end gives 0.
it.each([[3, 3_600_000], [2, 0]])('counts the time until the minute in which the group ends, on day %i', (day, left) => {
  const groupLimit = { date: { year: 2026, month: 5, day }, time: { hour: 11, minute: 0, second: 45 } }
  expect(timeLeft({ groupLimit }, new Date(2026, 4, 3, 10).getTime())).toBe(left)
})

// One day, hour, minute and second make 90,061,000 ms; the other 500 ms are dropped.
it('writes a duration with all units', () => {
  expect(formatDuring(90_061_500)).toBe('1 天 1 小时 1 分钟 1 秒 ')
})
