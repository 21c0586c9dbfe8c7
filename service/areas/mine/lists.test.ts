/*
 * Tests the lists in which users find their orders, coupons, codes, study cards, favourites and
 * reports, mostly through requests to a running service. service.as(name) sends a request as one
 * of the sample people, and the reply carries a resultCode and a model. Payments and some
 * preparations go straight to service.db, since no request of a user could cause them. Many
 * expectations rest on Liu's rows from history.ts, including fixed order ids. Where a state
 * depends on time, the test moves the clock instead of waiting.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { Ask, Common, Coupon, Course, Exam, User, ZHIXUE } from '@/api'
import type { ReportTicket } from '@/api/kept'
import { addresses } from '../../addresses'
import { useService } from '../../testService'
import { dateTime, DAY } from '../../time'
import { filesOf } from '../account/files'
import { bankId, YEAR } from '../bank/product'
import { courseLine } from '../course/product'
import { savingWith } from '../purchase/coupons'
import { findOrder, pay } from '../purchase/orders'
import { claimedCoupons, orders, rights } from '../purchase/tables'
import { LIU } from './history'
import { redeemCodes } from './tables'

const service = useService()
const PAGE = { pageNum: 1, pageSize: 20, payStatus: 'all' } as const
/**
 * Both ids are set in history.ts: a year bank that was never paid, and a paid year bank with a
 * joint membership.
 */
const [UNPAID, WITH_JOINT] = ['TK202601926', 'TK202601924']

const goOn = (orderId: string, name = 'liuyang') => service.as(name)(Exam.CONTINUE_PAY, { orderId, payType: 'ALIPAYH5', couponId: '' })
/**
 * Stands in for the notice of a successful payment. It returns the order, so a test can see
 * whether the payment counted.
 */
const settle = (orderId: string) => pay(findOrder(orderId, service.db)!, service.db)

// setSystemTime without fake timers replaces only the date, so requests keep working after a jump.
// The real date must return here, or the next test would start in the future.
afterEach(() => vi.useRealTimers())

describe('orders', () => {
  it('are each shown in exactly one list', async () => {
    const { model } = await service.as('liuyang')(Exam.ALL_ORDER_LIST, PAGE)
    // The model has one list for each kind of order, and their rows name the order id differently.
    const listed = Object.values(model!).flat().map(row => 'orderNo' in row ? row.orderNo : row.orderId)
    // Sorting makes the order irrelevant, but an order that is missing or listed twice still fails
    // the comparison.
    expect(listed.sort()).toEqual(service.rows(orders).filter(({ uid }) => uid === LIU.uid).map(({ orderId }) => orderId).sort())
    // Liu's only material order is ZL202601922, and the array must match in length too.
    expect(model!.ziliao).toMatchObject([{ expressStatus: 'wait', subjectName: '建设工程施工管理' }])
    expect((await service.as('lixiaolei')(Ask.LIST, PAGE)).model?.datas).toEqual([])
  })

  it('can be paid after they were given up, once and only by their buyer, which ends the other open order', async () => {
    expect((await goOn(UNPAID, 'lixiaolei')).resultCode).toBe('ORDER_ERROR')
    // Opens the course order first, so that continuing UNPAID afterwards has another open order to
    // end.
    await service.as('liuyang')(Course.CONTINUE_PAY, { orderId: 'KC202601925', payType: 'WXH5', couponId: '' })
    expect((await goOn(UNPAID)).model?.payData?.payRedirectPage).toContain(UNPAID)
    // A payment that arrives for the ended order no longer changes it.
    expect(settle('KC202601925').status).toBe('GIVEN_UP')
    // The order was created with WXH5. The channel has to follow the one chosen when it was
    // continued.
    expect(settle(UNPAID)).toMatchObject({ status: 'PAYED', channel: 'ALIPAYH5' })

    const again = await goOn(UNPAID)
    // Continuing a paid order reports the earlier success and gives no payment data, so nobody
    // pays twice.
    expect(again.extraInfoMap).toEqual({ buySuccess: 'Y', paidBefore: 'Y' })
    expect(again.model?.payData).toBeUndefined()
  })

  it('cannot be continued if the goods were ordered again, or if their coupon was used elsewhere', async () => {
    // Gives Li, whose uid is 1001, the coupon that all three orders below use.
    service.db.insert(claimedCoupons).values({ uid: 1001, couponId: 31 }).run()
    const li = service.as('lixiaolei')
    const order = async (id: number, payType: 'WXH5' | 'ALIPAYH5') =>
      (await li(Exam.VIP_PAY, { orderType: 1, productIdList: [id], payType, couponId: 31 })).model!.orderId
    // The first two orders are for the same goods and differ only in the channel, so the second
    // replaces the first. They must be created one after the other for that.
    const [first, second, other] = [await order(1011, 'WXH5'), await order(1011, 'ALIPAYH5'), await order(1012, 'WXH5')]
    // Paying for the other bank uses up the coupon on which the second order still relies.
    settle(other)

    // The newest comes first, and the replaced order is gone. The second is still listed, although
    // its coupon makes it impossible to continue.
    expect((await li(Exam.ORDER_LIST, PAGE)).model?.datas.map(({ id }) => id)).toEqual([other, second])
    expect((await goOn(first, 'lixiaolei')).resultCode).toBe('ORDER_ERROR')
    expect((await goOn(second, 'lixiaolei')).resultCode).toBe('COUPON_ERROR')
  })

  it('show days and group while they are unpaid, disappear when the bank was bought for any number of days, and show their own end after a renewal', async () => {
    const li = service.as('lixiaolei')
    const order = async (days: number, group = false) =>
      (await li(Exam.VIP_PAY, { orderType: 1, productIdList: [bankId(1011, days)], payType: 'WXH5', couponId: '', group })).model!.orderId
    // Reduces each row to its id, product name and whether it belongs to a group, as group ids are
    // not known in advance.
    const listed = async () => (await li(Exam.ORDER_LIST, PAGE)).model!.datas
      .map(({ id, productList, groupId }) => [id, productList![0].name, !!groupId])
    const short = await order(90)
    const long = await order(YEAR, true)
    expect(await listed()).toEqual([[long, '施工管理题库 365天', true], [short, '施工管理题库 90天', false]])

    await goOn(short, 'lixiaolei')
    settle(short)
    // The year order vanishes although 90 days were bought, because both are for the same bank.
    // Once paid, the name no longer contains the days.
    expect(await listed()).toEqual([[short, '施工管理题库', false]])

    settle(await order(90))
    const { datas } = (await li(Exam.ORDER_LIST, PAGE)).model!
    // The renewal adds to the first purchase: the newer row ends after 180 days, the older one
    // still after 90.
    expect(datas.map(({ productList }) => productList![0].expTime?.date)).toEqual([180, 90].map(days => dateTime(Date.now() + days * DAY).date))
  })

  // Each case gives the end of the test name, the buyer, the courses, the expected product name
  // and whether the row has one end date. The days appear in the name exactly when there is no
  // common date.
  it.each([
    ['their common end', 'lixiaolei', [101201, 101203], '二建《工程法规》教材精讲班、二建《工程法规》习题强化班', true],
    ['the days of courses that end at different times', 'lixiaolei', [101201, 101211], '二建《工程法规》教材精讲班 365天、二建《工程法规》民事与合同专题 180天', false],
    ['the days if one course is renewed', 'hanmeimei', [101101, 101103], '二建《施工管理》教材精讲班 365天、二建《施工管理》习题强化班 365天', false],
  ])('for several courses show %s', async (_, name, courseIdList, productName, hasEnd) => {
    const buyer = service.as(name)
    // Several courses are first stored as one selection, whose id is then ordered as a single
    // product.
    const { model: id } = await buyer(Exam.USER_ADD_AREA, { type: 2, courseIdList, sourceClassId: '' })
    settle((await buyer(Exam.VIP_PAY, { orderType: 10, productIdList: [id!], payType: 'WXH5', couponId: '' })).model!.orderId)
    const [row] = (await buyer(Course.ORDER_LIST, { ...PAGE, statusType: 1 })).model!.datas
    expect([row.productName, !!row.expDate]).toEqual([productName, hasEnd])
  })

  it('in a group show only a summary until the group is complete, and its refund takes a day', async () => {
    // Fetches the list anew at each call, so that the last check sees the state after the clock
    // has moved.
    const rowOf = async (orderNo: string) => (await service.as('chenjing')(Exam.ORDER_LIST, PAGE)).model!.datas.find(row => row.orderNo === orderNo)
    expect(await rowOf('PT202600001')).toMatchObject({ status: 1, groupStatus: 'SUCCESS', productList: [{ name: '施工管理题库' }] })
    expect(await rowOf('PT202600005')).not.toHaveProperty('productList')
    expect(await rowOf('PT202600010')).toMatchObject({ status: 2, groupStatus: 'FAIL', orderDesc: '建筑实务题库' })
    vi.setSystemTime(Date.now() + DAY)
    // Nothing is written between the two checks. The status goes from 2 to 3 just because a day
    // has passed.
    expect(await rowOf('PT202600010')).toMatchObject({ status: 3 })
  })

  it.each([['a@b.cn', 'SUCCESS'], ['liuyang', 'FAIL']])('give their joint membership to one account: %s ends in %s', async (account, outcome) => {
    const activate = async (name: string, to = account) =>
      (await service.as(name)(Exam.ACTIVE_THIRD_ORDER, { orderNo: WITH_JOINT, account: to })).resultCode
    const state = async () => (await service.as('liuyang')(Exam.ORDER_LIST, PAGE)).model?.datas.find(({ id }) => id === WITH_JOINT)?.thirdOrderStatus
    // Li is refused before Liu activates, which shows that only the buyer can do it, even while no
    // account is stored.
    expect([await activate('lixiaolei'), await activate('liuyang')]).toEqual(['ORDER_ERROR', 'SUCCESS'])
    expect([await activate('liuyang'), await activate('liuyang', 'b@b.cn')]).toEqual(['SUCCESS', 'JOINT_ERROR'])
    expect(await state()).toBe('ACTIVATING')
    // Two minutes, well beyond the one minute that the simulated partner needs.
    vi.setSystemTime(Date.now() + 120_000)
    expect(await state()).toBe(outcome)
  })
})

it('a coupon for one course is offered and accepted only for this course', async () => {
  async function isOffered(productId: number) {
    // Liu has claimed every coupon of the content in history.ts, so a missing coupon 24 can only
    // be due to the product.
    const { model } = await service.as('liuyang')(Coupon.GET_USER_COUPONS, { ...PAGE, isUsable: 'Y', productType: 3, productId, productAmount: 19_900 })
    return model!.datas.some(({ couponId }) => couponId === 24)
  }
  // Asks the pricing code directly, since a coupon hidden from the list could still be sent with
  // an order.
  const savingOn = (productId: number) => savingWith(24, [courseLine(productId)], LIU, service.db)

  expect([await isOffered(101101), await isOffered(101201)]).toEqual([true, false])
  expect(savingOn(101101)).toBe(4000)
  // savingWith throws here instead of replying with a resultCode, so the call is wrapped in a
  // function.
  expect(() => savingOn(101201)).toThrow('优惠券不可用')
})

// A path that ends in a subject gives just its bank, a shorter one gives the banks of all subjects
// below it. The size of 3 leaves no room for a package beside the three banks.
it.each([['-10-101-1012-', [1012]], ['-10-101-', [1011, 1012, 1013]]])('the path %s lists banks, not packages', async (paths, ids) => {
  const { model } = await service.as('liuyang')(Exam.GET_AREA_LIST, { paths, size: 3, areaType: 'tiku' })
  expect(model!.map(({ id }) => id)).toEqual(ids)
})

it('a study card that is no longer collected disappears only from its own list', async () => {
  const liu = service.as('liuyang')
  // history.ts collects both decks for Liu. One medicine is removed here, while the other medicine
  // and the class of the second deck must remain.
  await liu(ZHIXUE.DO_COLLECT_MEDICINE, { medicineId: 305301, collect: false })
  expect((await liu(ZHIXUE.USER_COLLECT_MEDICINE_LIST, { ...PAGE, type: 5, tclassId: 3053 })).model).toMatchObject([{ medicineName: '地高辛' }])
  expect((await liu(ZHIXUE.USER_COLLECT_MEMERY_TCLASS_LIST, {})).model).toMatchObject([{ id: 3054 }])
})

describe('a code', () => {
  const code = 'TK30-7M2Q-9XFD'

  it('can be redeemed once, also if two users try at the same time, but not for a subject without a bank', async () => {
    const people = ['lixiaolei', 'zhaomin'].map(name => service.as(name))
    // A leading space, small letters and missing hyphens do not matter. Without a tclassId the
    // code is not used up, as the requests below can still redeem it.
    expect((await people[0](User.REDEEM_CD_KEY, { code: ` ${code.toLowerCase().replaceAll('-', '')}` })).model).toBe(1)
    // The refusal for a subject without a bank must not use up the code either.
    expect((await people[0](User.REDEEM_CD_KEY, { code, tclassId: 101 })).resultCode).toBe('NO_BANK')

    const replies = await Promise.all(people.map(ask => ask(User.REDEEM_CD_KEY, { code, tclassId: 1013 })))
    // Either of the two may win, so the codes are sorted before the comparison.
    expect(replies.map(({ resultCode }) => resultCode).sort()).toEqual(['CODE_ERROR', 'SUCCESS'])
    const banks = await Promise.all(people.map(ask => ask(User.AREA_LIST, {})))
    // Counts the bank over both users together, so a code granted to both would give 2.
    expect(banks.flatMap(({ model }) => model!).filter(({ tclassId }) => tclassId === 1013)).toHaveLength(1)

    // the same user can repeat the request, since the first reply may have been lost
    const granted = service.rows(rights)
    // The winner is known only from the replies, whose order is that of the people.
    const holder = people[replies.findIndex(({ resultCode }) => resultCode === 'SUCCESS')]
    const again = [await holder(User.REDEEM_CD_KEY, { code }), await holder(User.REDEEM_CD_KEY, { code, tclassId: 1013 })]
    expect(again).toMatchObject([{ resultCode: 'SUCCESS', model: 0 }, { resultCode: 'SUCCESS', model: 0 }])
    // The holder cannot move the code to another subject, and the message says that it was already
    // used for them.
    expect((await holder(User.REDEEM_CD_KEY, { code, tclassId: 1012 })).resultMsg).toContain('已为您开通')
    // None of the three repeated requests may add or extend a right.
    expect(service.rows(rights)).toEqual(granted)
  })

  it('cannot be redeemed after it has expired', async () => {
    // The present moment is enough, as it has passed when the request arrives. Without a condition
    // the update covers every code.
    service.db.update(redeemCodes).set({ until: Date.now() }).run()
    expect((await service.as('lixiaolei')(User.REDEEM_CD_KEY, { code, tclassId: 1013 })).resultMsg).toContain('已过期')
  })

  it('can be guessed only a few times', async () => {
    const li = service.as('lixiaolei')
    // Ten wrong codes use up the attempts, so that even the right code is refused afterwards.
    for (let guess = 0; guess < 10; guess++) await li(User.REDEEM_CD_KEY, { code: `GUESS-${guess}` })
    expect((await li(User.REDEEM_CD_KEY, { code })).resultMsg).toContain('错误次数过多')
  })
})

it('users cannot remove another user\'s favourites or mark another user\'s messages as read', async () => {
  const [liu, li] = ['liuyang', 'lixiaolei'].map(name => service.as(name))
  // Reads Liu's question favourites and unread messages. A message marked as read would drop out
  // of the second list.
  const read = async () => [
    (await liu(Common.LIST, { ...PAGE, type: 1 })).model!.ask!.datas,
    (await liu(User.GET_USER_APP_MSG_RECORDS, { ...PAGE, group: 'sys', isRead: 'N' })).model!.datas,
  ]
  const [favourites, unread] = await read()
  // Li sends ids that really exist. The replies are not checked, because a request for foreign
  // rows may succeed without changing anything; only Liu's lists count.
  await li(Common.CANCEL, { id: favourites[0].id, type: 1 })
  await li(User.UPDATE_USER_MSG_READ, { group: 'sys', idList: unread.map(({ id }) => id) })
  expect(await read()).toEqual([favourites, unread])
})

describe('a report on a question', () => {
  const questionId = 10111101
  const ticketOf = async (name: string, id = questionId) => (await service.as(name)(User.CORRECTION_TICKET, { questionId: id })).model
  const listed = async () => (await service.as('lixiaolei')(User.CORRECTION_LIST, PAGE)).model?.datas

  // Posts the form as the page does, with no login. Without a ticket, ts and sign become the text
  // "undefined", which is no valid signature.
  async function reportAsLi(content: string, ticket?: ReportTicket | null, files: string[] = []) {
    const query = new URLSearchParams({ questionId: `${questionId}`, userid: '1001', username: 'lixiaolei', ts: `${ticket?.ts}`, sign: `${ticket?.sign}` })
    const body = new FormData()
    body.set('content', content)
    // Every file is called shot.gif, so the service can tell pictures from others only by their
    // content.
    for (const file of files) body.append('pictures', new Blob([file]), 'shot.gif')
    return (await fetch(`${addresses(service.url).errorReport}?${query}`, { method: 'POST', body })).text()
  }

  it('is listed as plain text, and only with its sender\'s ticket for this question', async () => {
    await reportAsLi('没有凭证')
    // The first three reports lack a ticket, have that of another user, or one for another
    // question. They are stored without a sender and so never reach Li's list.
    await reportAsLi('别人的凭证', await ticketOf('liuyang'))
    await reportAsLi('另一道题的凭证', await ticketOf('lixiaolei', questionId + 1))
    await reportAsLi('a<b 才对', await ticketOf('lixiaolei'))
    // The array has one element, so it also proves that the other three are absent. The < must
    // arrive escaped, because the list delivers HTML.
    expect(await listed()).toMatchObject([{ content: expect.stringContaining('a&lt;b 才对'), status: 'WAITING' }])
  })

  it('keeps only the pictures among its files, and they belong to its sender', async () => {
    // One of the two files is not a picture despite its name, so the reply counts 2 - 1 = 1 file
    // left out.
    expect(await reportAsLi('见截图', await ticketOf('lixiaolei'), ['GIF89a', '<script>'])).toContain('有1个文件')
    const [{ attach }] = (await listed())!
    expect(await (await fetch(attach!)).text()).toBe('GIF89a')
    // Ownership matters because the pictures are to be deleted together with the sender's account.
    expect(filesOf({ uid: 1001 }, service.db)).toHaveLength(1)
  })

  it('is accepted or rejected after a day, and its sender gets one message', async () => {
    // The first text has ten characters, the second just one, below the five that the editors want
    // as a reason. They are sent in turn to fix their order in the list.
    for (const content of ['解析引用的是旧版规范', '错']) await reportAsLi(content, await ticketOf('lixiaolei'))
    vi.setSystemTime(Date.now() + DAY)
    // No editor has to be called: the request itself triggers the decisions that are due. The
    // newest report comes first, hence REJECT.
    expect(await listed()).toMatchObject([{ status: 'REJECT' }, { status: 'COMPLETED' }])

    const { model } = await service.as('lixiaolei')(User.GET_USER_APP_MSG_RECORDS, { ...PAGE, group: 'sys' })
    // Two reports give two messages. The second request adds none, as only reports that are still
    // WAITING are decided.
    expect(model?.datas.filter(({ content }) => content.includes('纠错'))).toHaveLength(2)
  })
})
