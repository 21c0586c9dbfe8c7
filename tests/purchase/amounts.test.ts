/** Checks that the service charges the amount that the pages calculate, for each kind of purchase and with each usable coupon. */
import { eq } from 'drizzle-orm'
import { expect, it } from 'vitest'
import { Common, Coupon, Course, Exam, User } from '@/api'
import type { Endpoint, Fields } from '@/api/endpoint'
import { readGroupTerms, readTiers, savingOf, toFen } from '@/api/prices'
import { COURSE } from '@/features/course/product'
import type { Basket } from '@/features/purchase/baskets'
import { bankBasket, billOf, courseBasket, packageBasket } from '@/features/purchase/baskets'
import { addUp } from '@/features/purchase/bill'
import { productBasket } from '@/sub/course/main/buy/productBasket'
import { offerBasket } from '@/sub/main/main/vipBuy/offerBasket'
import type { Offer } from '@/sub/main/main/vipBuy/offers'
import { LI } from '../../service/areas/account/samples'
import { people } from '../../service/areas/account/tables'
import { claimedCoupons, orders } from '../../service/areas/purchase/tables'
import { configs } from '../../service/content/configs'
import { coupons } from '../../service/content/coupons'
import { papersOf, PriceType } from '../../service/content/papers'
import { useService } from '../../service/testService'

const service = useService()

/**
 * Sends one request as lixiaolei and fails unless the service reports SUCCESS. The service's own
 * message is passed to the assertion, so a refusal shows up in the test output with its reason.
 */
async function get<Ask, Reply>(endpoint: Endpoint<Ask, Reply>, ask: Ask) {
  const { resultCode, resultMsg, model } = await service.as('lixiaolei')(endpoint, ask)
  expect(resultCode, resultMsg).toBe('SUCCESS')
  return model!
}

/**
 * Takes the first `count` subjects of the class and gives each one its price entry for exactly
 * `days` days. A joint product joins the basket if its `matchDays` equals the same number;
 * otherwise `joint` is undefined.
 */
async function banks(count: number, days: number) {
  const { data = [], tikuAreaPrice = {}, uniteProductList = [] } = await get(Common.GET_CLASS, { tclassId: 101, lv: 1, needTikuAreaPrice: 1 })
  const subjects = data.slice(0, count).map(subject => ({ ...subject, bank: tikuAreaPrice[subject.id].find(bank => bank.days === days)! }))
  const joint = uniteProductList.find(({ matchDays }) => matchDays === days)
  return bankBasket({ subjects, examId: 101, joint, tiers: readTiers(configs.tiku_discount) })!
}

async function courses(count: number) {
  // The page size equals the number of courses wanted, so the reply can go into the basket uncut.
  const { datas } = await get(Course.GET_COURSE_LIST, { pageNum: 1, pageSize: count, tclassId: 101, feeType: 'pay', excludeYk: true })
  return courseBasket({ courses: datas, tiers: readTiers(configs.course_discount) })!
}

const packageOf = async (id: number) => (await get(Exam.AREA_GROUP_DETAIL, { id, tclassId: 0 })).area
const bankOf = async (id: number) => (await get(Exam.GET_VIP_DETAIL, { id, tclassId: 0 })).area

async function studyPackage(id: number, addOnCount: number) {
  const addOns = (await get(Exam.RELATE_AREAS, { areaIds: [id] })).slice(0, addOnCount)
  // `slice` returns a shorter array without complaint. Without this check, a package with too few
  // related areas would be tested with fewer add-ons than its row promises.
  expect(addOns).toHaveLength(addOnCount)
  return packageBasket({ area: await packageOf(id), addOns, tclassId: 1011 })
}

const { id: paperId, name: paperName, price: paperPrice } = papersOf(1011).find(({ priceType }) => priceType === PriceType.priced)!
/**
 * The table holds fen and an offer holds yuan, so a paper stored as 600 is offered at 6.
 */
const paper: Offer = { id: paperId, areaName: paperName, areaType: 'Paper', price: paperPrice / 100 }

async function courseOffer(id: number): Promise<Offer> {
  const { course } = await get(Course.DETAIL, { id })
  // The two fields come after the spread, so they win over fields of the same name in the course.
  return { ...course, areaName: course.name, areaType: 'Course' }
}

/**
 * Builds the student basket from the discount that the service reports, although lixiaolei is not
 * marked as a student yet. The saving is worked out in fen, hence `toFen` around the course price.
 */
async function studentsCourse(id: number) {
  const { course } = await get(Course.DETAIL, { id })
  const { extraInfoMap } = await service.as('lixiaolei')(User.USER_IS_STUDENT, {})
  return productBasket({ ...course, type: COURSE }, savingOf(toFen(course.price!), Number(extraInfoMap!.studentCourseDiscount)))
}

/**
 * Marks the sample user as a student directly in the table. The student row runs it once its
 * basket is built, because the service refuses the order otherwise.
 */
const certify = () => service.db.update(people).set({ isStudent: true }).where(eq(people.uid, LI.uid)).run()

const group = readGroupTerms(configs.jfc_group_config)
/**
 * `more` is spread last, so a row can add further banks or group terms, and could also replace the
 * coupon setting.
 */
const offered = (offer: Offer, more = {}) => offerBasket({ offer, coupons: 'all', ...more })

/** The name of a purchase, the products in it, and the names of all savings on its bills, with and without coupons. */
const MIXES: [string, () => Promise<Basket>, string[]][] = [
  ['a subject, with the coupons whose minimum amount it reaches', () => banks(1, 30), ['优惠券']],
  ['a subject with a joint membership, which excludes coupons', () => banks(1, 365), []],
  ['two subjects', () => banks(2, 30), ['多科优惠']],
  ['three subjects, with a discount that has to be rounded to whole fen', () => banks(3, 90), ['多科优惠']],
  ['three subjects with a joint membership', () => banks(3, 365), ['多科优惠']],
  ['a course', () => courses(1), ['优惠券']],
  ['a course for a student', () => studentsCourse(101101).finally(certify), ['折扣', '优惠券']],
  ['two courses', () => courses(2), ['多课优惠']],
  ['six courses, more than the highest discount requires', () => courses(6), ['多课优惠']],
  ['a package', () => studyPackage(1011901, 0), ['优惠券']],
  ['a package with add-ons, to which the coupon does not apply', () => studyPackage(1011901, 2), ['优惠券']],
  ['a package of all subjects with an add-on', () => studyPackage(101905, 1), ['优惠券']],
  ['a bank', async () => offered(await bankOf(1011)), ['优惠券']],
  ['a bank with further banks', async () => offered(await bankOf(1011), { added: [await bankOf(1012), await bankOf(1013090)] }), []],
  ['a package with a further bank', async () => offered(await packageOf(1011901), { added: [await bankOf(1012)] }), []],
  ['a paper', async () => offered(paper), []],
  ['a bank for a group', async () => offered(await bankOf(1011), { group }), ['拼团优惠']],
  ['the trial card for a group', async () => offered(await bankOf(1011007), { group }), ['拼团优惠']],
  ['a course for a group', async () => offered(await courseOffer(101101), { group }), ['拼团优惠']],
  ['a package, which has no price for groups', async () => offered(await packageOf(1011901), { group }), []],
]

it.each(MIXES)('charges what the page shows for %s', async (_, choose, savings) => {
  // Claims every coupon for the buyer before the basket is chosen, so that what limits the usable
  // ones is the coupon question of the basket, not a missing claim.
  service.db.insert(claimedCoupons).values(coupons.map(({ couponId }) => ({ uid: LI.uid, couponId }))).run()
  const basket = await choose()
  const { couponQuestion, order: { orderUrl, orderData, combination } } = basket
  // A basket without a coupon question gets an empty list, and the loop below then places a single
  // order without a coupon.
  const usable = couponQuestion ? (await get(Coupon.GET_USER_COUPONS, { isUsable: 'Y', pageNum: 1, pageSize: 10, ...couponQuestion })).datas : []
  // Some baskets must first be combined into one product. The id that the service returns becomes
  // the product list of the order; without a combination this is undefined, and spreading it adds
  // nothing.
  const together = combination && { orderType: 10, productIdList: [await get(Exam.USER_ADD_AREA, combination)] }

  const shown = new Set<string>()
  // The leading `undefined` stands for the purchase without a coupon. Each round places an order
  // of its own, so a basket with two usable coupons is ordered three times.
  for (const coupon of [undefined, ...usable]) {
    const bill = billOf(basket, coupon)
    const order: Fields = { ...orderData, ...together, couponId: coupon?.couponId ?? '', payType: 'WXH5' }
    const { orderId } = await get(orderUrl, order)
    // Several orders exist by now, so the row is found by the id just returned. Both sides are in
    // fen and must match exactly.
    expect(service.rows(orders).find(row => row.orderId === orderId)!.amount).toBe(addUp(bill).toPay)
    // Savings are the bill lines with a negative price. Products have none, so their names stay
    // out of the set.
    for (const { name } of bill.filter(({ price }) => price < 0)) shown.add(name)
  }
  // A set keeps the order of insertion, so the expected names must follow it. For the student, the
  // first bill adds 折扣 and a later one with a coupon adds 优惠券. An empty list demands that no bill
  // contained a saving.
  expect([...shown]).toEqual(savings)
})

it('tells visitors the discount for students', async () => {
  const { model, extraInfoMap } = await service.as()(User.USER_IS_STUDENT, {})
  expect(model).toBe('N')
  // A missing value would become NaN, which is not less than 1, so the test also fails if the
  // discount is absent.
  expect(Number(extraInfoMap!.studentCourseDiscount)).toBeLessThan(1)
})

it('refuses the price for students to other users', async () => {
  const { orderUrl, orderData } = (await studentsCourse(101101)).order
  // Calls the service directly, since `get` would already fail on a reply other than SUCCESS.
  // `certify` is not run here, so the basket carries the student price for a user who is no
  // student.
  const { resultCode } = await service.as('lixiaolei')(orderUrl, { ...orderData, couponId: '', payType: 'WXH5' })
  expect(resultCode).toBe('STUDENT_ERROR')
})
