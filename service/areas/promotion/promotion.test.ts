/*
 * Plays whole purchases and invitations through the service's own requests, sent as a sample
 * person or as nobody, and then checks replies, rights, coupons and balances. Payment and the
 * passing of time are not waited for: orders are paid by a direct call, and stored times are moved
 * into the past. The same people are invited and buy again in several tests, so each test needs a
 * start without the rows of the one before. Steps inside a test do build on each other, also those
 * within one array, which are awaited from left to right.
 */
import { eq } from 'drizzle-orm'
import { describe, expect, it } from 'vitest'
import { Course, Exam, GAME, User, Xuebi } from '@/api'
import { toFen } from '@/api/prices'
import { REFERRAL } from '@/api/promotion'
import { GROUP_COUPON, INVITED_COUPON, INVITER_COUPON } from '../../content/coupons'
import { MOST_INVITER_GIFTS } from '../../content/promotions'
import { useService } from '../../testService'
import { DAY, daysAgo } from '../../time'
import { personOf } from '../account/names'
import { mergeInto, removePerson } from '../account/ownership'
import { changePerson } from '../account/people'
import { register } from '../account/registration'
import { HAN, LI, SUN, WANG, ZHAO } from '../account/samples'
import type { Somebody } from '../account/tables'
import { ownsBank } from '../bank/permission'
import { courseLine } from '../course/product'
import { messages } from '../mine/tables'
import { couponsOf, giveCoupon } from '../purchase/coupons'
import { callOff } from '../purchase/groups'
import { findOrder, pay } from '../purchase/orders'
import { rightsTo } from '../purchase/rights'
import { groups, recharges } from '../purchase/tables'
import { CHEN, CHEN_GROUPS } from './samples'
import { campaigns, invitees, rebates, withdrawals } from './tables'

const service = useService()

type Sample = Somebody & { userName: string }

const as = ({ userName }: Sample) => service.as(userName)
/**
 * A coupon that has been used counts as missing here, which is how the tests see that it was
 * spent.
 */
const hasCoupon = (person: Sample, couponId: number) => couponsOf(person, service.db).some(one => one.couponId === couponId && one.usable)
/**
 * Reads the order again at the moment of payment, so a test can order first, change the group, and
 * pay later.
 */
const payFor = (orderId: string) => pay(findOrder(orderId, service.db)!, service.db)
/**
 * The fields in `more` come last and so replace the usual ones. The whole reply is returned,
 * because some tests need the error code and others the order number.
 */
const orderBank = (buyer: Sample, more = {}) =>
  as(buyer)(Exam.VIP_PAY, { orderType: 1, productIdList: [1012], couponId: '', payType: 'WXH5', ...more })

describe('an invitation', () => {
  // Without a `tclassId` the invitation has no subject and brings coupons only, no days of a bank.
  const codeOf = async (inviter: Sample, tclassId?: number) =>
    (await as(inviter)(User.GET_INVITATION_CODE, { appid: '', sceneId: 2, tclassId })).model!.invCode
  const follow = async (friend: Sample, invCode: string) => (await as(friend)(User.PARSE_INVITATION_CODE, { invCode })).model
  // Gives one number for each right to the bank, not a sum. Rounding hides the moments since the
  // gift: 2.9999 days left count as 3.
  const freeDays = (person: Sample) => rightsTo('bank', person, service.db)
    .filter(({ productId }) => productId === 4101)
    .map(({ until }) => Math.round((until - Date.now()) / DAY))

  it('counts once for each friend, and never for the inviter', async () => {
    const code = await codeOf(WANG, 4101)
    expect(await follow(WANG, code)).toMatchObject({ isMyself: 1 })
    expect(freeDays(WANG)).toEqual([])

    expect(await follow(LI, code)).toMatchObject({ invUserName: 'wa***ang', days: 3, userCoupon: { couponDiscount: 0.85 } })
    expect(await follow(LI, code)).not.toHaveProperty('isRepeat')
    // Another inviter's code is a repeat even within the hour in which the first code still gets
    // its first reply.
    expect(await follow(LI, await codeOf(HAN, 4101))).toMatchObject({ isRepeat: 1 })
    // One day is longer than the hour that counts as the same visit, so now even the first code is
    // a repeat.
    service.db.update(invitees).set({ addTime: daysAgo(1) }).run()
    expect(await follow(LI, code)).toMatchObject({ isRepeat: 1 })
    await follow(ZHAO, code)

    // Each of the two friends brought the inviter 2 days. The second gift begins where the first
    // ends, so the rights end after 2 and 4 days.
    expect([LI, WANG, HAN].map(freeDays)).toEqual([[3], [2, 4], []])
    expect([hasCoupon(LI, INVITED_COUPON), hasCoupon(WANG, INVITER_COUPON), hasCoupon(HAN, INVITER_COUPON)]).toEqual([true, true, false])
  })

  it('gives the inviter a new coupon when the last one is used', async () => {
    const code = await codeOf(WANG)
    await follow(LI, code)
    payFor((await orderBank(WANG, { couponId: INVITER_COUPON })).model!.orderId)
    expect(hasCoupon(WANG, INVITER_COUPON)).toBe(false)

    await follow(ZHAO, code)
    // The coupon was used up above, so this order shows that the second friend brought a new one.
    // The last check shows that this one is spent as well.
    payFor((await orderBank(WANG, { couponId: INVITER_COUPON })).model!.orderId)
    expect(hasCoupon(WANG, INVITER_COUPON)).toBe(false)
  })

  it('gives that coupon also to a merged account that has used it twice', async () => {
    for (const [inviter, friend] of [[WANG, LI], [HAN, ZHAO]]) {
      await follow(friend, await codeOf(inviter))
      payFor((await orderBank(inviter, { couponId: INVITER_COUPON })).model!.orderId)
    }
    // The first account is the one that remains: its code is used below, and its coupons are
    // checked. Both accounts have used the coupon once before this.
    mergeInto(personOf(WANG, service.db)!, personOf(HAN, service.db)!, service.db)

    // This friend has not been invited yet. The two friends above have, so they would bring no
    // further gift.
    await follow(CHEN, await codeOf(WANG))
    expect(hasCoupon(WANG, INVITER_COUPON)).toBe(true)
  })

  it('gives gifts only to friends with WeChat or a phone, and to the inviter for a limited number of friends a year', async () => {
    const code = await codeOf(WANG, 4101)
    expect(await follow(SUN, code)).toMatchObject({ needsPhone: 1 })
    expect([SUN, WANG].map(freeDays)).toEqual([[], []])

    // The guest's first visit stored no invitee, so the same code can still be accepted once the
    // account has WeChat.
    changePerson(SUN, { weChatId: 'sun' }, service.db)
    expect(await follow(SUN, code)).toMatchObject({ needsPhone: 0 })
    expect([SUN, WANG].map(freeDays)).toEqual([[3], [2]])

    // The inviter already has one gift, so the last round is one friend above the limit. That
    // friend still gets 3 days, but the inviter gets nothing more.
    for (let at = 0; at < MOST_INVITER_GIFTS; at++) {
      const friend = register({ phone: '13700000000' }, service.db)
      await follow(friend, code)
      expect(freeDays(friend)).toEqual([3])
      // Every friend uses the same phone number, so the account is removed before the next one
      // registers. The inviter's gifts are expected to count on regardless.
      removePerson(personOf(friend, service.db)!, service.db)
    }
    expect(freeDays(WANG)).toHaveLength(MOST_INVITER_GIFTS)
  })

  it('has a group that can be named once', async () => {
    const name = async (teamName: string) => (await as(LI)(User.SAVE_INVITATION_TEAM, { sceneId: 2, tclassId: 1011, teamName })).resultCode
    // The blank name is trimmed to nothing and refused, and it does not use up the one chance. The
    // third name fails because it differs from the stored one.
    expect([await name(' '), await name('必过'), await name('再改')]).toEqual(['NAME_ERROR', 'SUCCESS', 'NAME_ERROR'])
  })
})

describe('a group of buyers', () => {
  // Orders and pays in one step. Without a `groupId` a new group begins, and the returned order
  // number then serves as the `groupId` for the next buyers.
  const join = async (buyer: Sample, groupId?: string) => payFor((await orderBank(buyer, { group: true, groupId })).model!.orderId).orderId
  const groupAt = async (orderNo: string) => (await service.as()(Exam.GET_ORDER_GROUP_DETAIL, { orderNo })).model?.orderData
  const owns = (person: Sample) => ownsBank(1012, person, service.db)
  const runOut = (head: string) => service.db.update(groups).set({ until: Date.now() }).where(eq(groups.headOrderId, head)).run()

  it('gives the goods when it is complete, and lets a buyer who pays too late begin a new group', async () => {
    const head = await join(LI)
    await as(LI)(Exam.UPDATE_ORDER_SUBSCRIBLE, { orderNo: head, miniConfig: {} })
    await join(WANG, head)
    // Ordered while the group still has room, but not paid yet. An unpaid order takes no place, so
    // the next buyer can complete the group.
    const late = (await orderBank(HAN, { group: true, groupId: head })).model!.orderId
    // Both have paid, but the goods wait until the group is complete.
    expect([LI, WANG].map(owns)).toEqual([false, false])

    await join(ZHAO, head)
    payFor(late)
    expect([LI, WANG, ZHAO, HAN].map(owns)).toEqual([true, true, true, false])
    // The late payment is not lost: the order becomes the head of its own new group, which is
    // still open.
    expect(await groupAt(late)).toMatchObject({ groupId: late, groupStatus: 'NORMAL' })
    // Only this buyer asked for news above, so the other members get no message.
    expect(service.rows(messages).filter(({ content }) => content.includes('已成团')).map(({ uid }) => uid)).toEqual([LI.uid])
  })

  it('ends a day after it has begun, or earlier', async () => {
    const { endsAt } = (await groupAt(await join(LI)))!
    expect(endsAt! - Date.now()).toBeLessThanOrEqual(DAY)
  })

  // The first text only names the test. The last object replaces fields of the usual order, so the
  // second case asks for bank 1011 in a group that buys another product.
  it.each([
    ['a member again', CHEN, { groupId: CHEN_GROUPS.open }],
    ['an order for other goods', LI, { groupId: CHEN_GROUPS.open, productIdList: [1011] }],
    ['an order after its end', LI, { groupId: CHEN_GROUPS.failed }],
  ])('does not accept %s', async (_, buyer, order) => {
    expect((await orderBank(buyer, { group: true, ...order })).resultCode).toBe('GROUP_ERROR')
  })

  it('is completed by the system when its time is up, also with only one buyer', async () => {
    const alone = await join(LI)
    // The next request may come in the same millisecond, so an `until` equal to the present time
    // must already count as over.
    runOut(alone)
    expect(await groupAt(alone)).toMatchObject({ groupStatus: 'SUCCESS' })
    expect(owns(LI)).toBe(true)
  })

  it('refunds the money when it is cancelled, and gives a coupon only to its members', async () => {
    service.db.insert(recharges).values({ orderId: 'XB1', uid: LI.uid, amount: 10_000 }).run()
    const coins = async () => (await as(LI)(Xuebi.USER_BALANCE, {})).model
    const claim = async () => (await as(LI)(User.GET_COUPON, { couponId: GROUP_COUPON })).resultCode
    const { orderId } = (await orderBank(LI, { group: true, payType: 'XUEBI' })).model!
    // The coins are taken with the order itself, without `payFor`: 10,000 - 6,860 = 3,140. While
    // the group is running, its member cannot claim the coupon.
    expect([await coins(), await claim()]).toEqual([3140, 'COUPON_ERROR'])

    callOff(orderId, service.db)
    expect([await coins(), await claim(), owns(LI)]).toEqual([10_000, 'SUCCESS', false])
  })

  it('does not return a refunded order for a new purchase', async () => {
    const refunded = payFor((await orderBank(LI, { group: true, orderKey: 7 })).model!.orderId).orderId
    callOff(refunded, service.db)
    // The same `orderKey` would otherwise lead back to the earlier order. A page for payment in
    // the reply shows that there is a new order to pay.
    expect((await orderBank(LI, { orderKey: 7 })).model).toHaveProperty('payRedirectPage')
  })

  it('has an order number that opens no account, since the number is shared', async () => {
    const { orderId, transId } = findOrder(CHEN_GROUPS.open, service.db)!
    // Both values belong to the same order, so the refusal is not caused by a wrong payment
    // number.
    expect((await service.as()(User.RETRIEVE_ACCOUNT_STEP1, { orderId, transId: transId!.slice(-6) })).resultCode).toBe('ORDER_ERROR')
  })
})

describe('the referral programme', () => {
  const COURSE = 101101
  const FORTY_OFF_COURSE = 24
  const bankConfig = JSON.stringify({ userName: '陈静', bankName: '建设银行', bankNo: '6217 0013 7000 0001', phone: CHEN.phone })
  // Gives the confirmed and the waiting money in fen, so that sums are compared as whole numbers.
  // A missing amount counts as 0.
  const balances = async (person: Sample) => {
    const { confirmMoney = 0, waitMoney = 0 } = (await as(person)(GAME.LOAD_SALE_USER_DETAIL, REFERRAL)).model!
    return [toFen(confirmMoney), toFen(waitMoney)]
  }
  const orderCourse = async (buyer: Sample, couponId: number | '' = '') =>
    (await as(buyer)(Course.CREATE, { orderType: 'KC', productId: COURSE, couponId, payType: 'WXH5' })).model!.orderId
  const withdraw = async (money: string) => (await as(CHEN)(GAME.FEN_XIAO_CASH, { ...REFERRAL, money, bankConfig })).resultCode

  it('pays the first referrer for courses that are bought while it runs, after the time for a refund', async () => {
    const parentId = (await as(WANG)(GAME.START_FEN_XIAO, REFERRAL)).model!
    const bind = async (person: Sample, parentId: number) => (await as(person)(GAME.TAKE_FEN_XIAO, { ...REFERRAL, parentId })).model
    // Nobody can be their own referrer, and a second referrer does not replace the first.
    expect([await bind(WANG, parentId), await bind(LI, parentId), await bind(LI, 1)]).toEqual([false, true, false])

    payFor((await orderBank(LI)).model!.orderId)
    giveCoupon(FORTY_OFF_COURSE, LI, service.db)
    const orderId = await orderCourse(LI, FORTY_OFF_COURSE)
    // The paid bank earns nothing, since only courses count, and the course order is not paid yet.
    expect(await balances(WANG)).toEqual([0, 0])

    // The rebate is a tenth of what was paid, after the coupon. With a price of 19,900 fen it
    // would be (19,900 - 4,000) / 10 = 1,590.
    const rebate = (courseLine(COURSE).price - 4000) / 10
    payFor(orderId)
    expect(await balances(WANG)).toEqual([0, rebate])

    // Seven days after the sale the waiting money becomes confirmed.
    service.db.update(rebates).set({ addTime: daysAgo(7) }).run()
    // With the campaign over, the next course brings no rebate, but the money earned before stays.
    service.db.update(campaigns).set({ until: daysAgo(1) }).run()
    payFor(await orderCourse(LI))
    expect(await balances(WANG)).toEqual([rebate, 0])
  })

  it('takes back the rebate of a refunded order', async () => {
    const { datas } = (await as(CHEN)(GAME.FEN_XIAO_SALES, { ...REFERRAL, pageNum: 1, pageSize: 20 })).model!
    // Each amount is turned into fen before adding, since sums of yuan with decimals can be
    // inexact. All sales must fit on the one page, or the sum would be too small.
    const pending = datas.filter(({ saleStatus }) => saleStatus === 'wait').reduce((sum, { money }) => sum + toFen(money), 0)
    expect(datas.filter(({ saleStatus }) => saleStatus === 'refund')).toHaveLength(1)
    expect((await balances(CHEN))[1]).toBe(pending)
  })

  it('accepts a withdrawal only once when it is repeated after a lost reply', async () => {
    const [available] = await balances(CHEN)
    // "20" and "20.00" are the same amount, so the second counts as a repeat. "21" is a new
    // request, and together they take 2,000 + 2,100 = 4,100 fen.
    expect([await withdraw('20'), await withdraw('20.00'), await withdraw('21')]).toEqual(['SUCCESS', 'CASH_ERROR', 'SUCCESS'])
    expect((await balances(CHEN))[0]).toBe(available - 4100)

    // A day later the same amount is a new wish and no longer a repeat.
    service.db.update(withdrawals).set({ addTime: daysAgo(1) }).run()
    expect(await withdraw('20')).toBe('SUCCESS')
  })

  it('lets nobody withdraw more than the balance', async () => {
    const [available] = await balances(CHEN)
    // "1.001" is finer than one fen, and "1e1" is refused although JavaScript reads it as 10. The
    // last amount is one fen above the balance: 5,000 fen would give "50.01".
    for (const money of ['-1', '0', '1.001', '1e1', String((available + 1) / 100)]) expect(await withdraw(money)).toBe('CASH_ERROR')

    const all = String(available / 100)
    // Either of the two requests may win, so the results are sorted before they are compared.
    expect((await Promise.all([withdraw(all), withdraw(all)])).toSorted()).toEqual(['CASH_ERROR', 'SUCCESS'])
    // This amount was not withdrawn before, so the refusal comes from the empty balance and not
    // from the rule about repeats.
    expect(await withdraw('1')).toBe('CASH_ERROR')
    expect((await balances(CHEN))[0]).toBe(0)
  })
})
