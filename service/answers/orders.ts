/*
 * Offers cards and question banks, turns a choice into an order and reports how that order stands.
 * A card, a single bank or a saved combination first becomes `Goods`, which `placeOrder` makes an
 * order and `created` makes a reply. A combination has to be saved through `USER_ADD_AREA` before
 * `VIP_PAY` can refer to it by id.
 */
import { Ask, Exam, Xuebi } from '@/api'
import type { BankOrder, Combination, CreatedOrder, OrderStatus } from '@/api/orders'
import { readTiers, savingOf, tierRate } from '@/api/prices'
import { addresses } from '../addresses'
import type { Call } from '../answer'
import { answer, refuse } from '../answer'
import { classesIn, classById } from '../catalogue'
import { configs } from '../content/configs'
import { cards } from '../content/products'
import { questions } from '../content/questions'
import { coinsOf, orderById, placeOrder, priceOf } from '../orders'
import { bankId, bankLine, cardLine, notForSale } from '../products'
import { registerGuest } from '../registration'
import { ownsBank } from '../rights'
import type { Goods, Order, State } from '../state'
import { nextId } from '../state'

answer(Ask.PRODUCT, () => cards)

/** The banks of the question's exam that the buyer doesn't have yet, that of its subject first. */
answer(Exam.QUESTION_AREA, ({ questionId }, { visitor, state }) => {
  const question = questions.find(({ id }) => id === Number(questionId))
  if (!question) return []

  const { subjectId } = question
  // A set keeps the order of insertion, so the question's own subject stays first and its second
  // appearance, among the classes of the same parent, is dropped.
  const subjects = new Set([subjectId, ...classesIn(classById(subjectId)!.parentId).map(({ id }) => id)])
  return [...subjects].filter(id => !visitor || !ownsBank(id, visitor, state)).map((id) => {
    const { name, days, price } = bankLine(id)
    // Order lines count in hundredths of what the app is told here: 1990 becomes 19.9.
    return { id, areaName: `${name}（${days}天）`, price: price / 100 }
  })
})

function created({ orderId, payTime }: Order, { envelope, origin }: Call): CreatedOrder {
  const model = { orderId, orderNo: orderId }
  // An order without a payment time sends the buyer to the payment page. One that comes back from
  // `placeOrder` already paid has no page and is marked with `buySuccess` instead.
  if (!payTime) return { ...model, payRedirectPage: `${addresses(origin).payment}?orderId=${orderId}` }

  envelope.extraInfoMap = { buySuccess: 'Y' }
  return model
}

/** Who buys a card without a login gets an account, to which the order belongs. */
answer(Ask.SUBMIT, ({ productId, ...common }, call) => {
  const { visitor, state } = call
  const goods = { lines: [cardLine(productId)] }
  if (visitor) return created(placeOrder(goods, common, visitor, state), call)

  const { guest, password } = registerGuest(state)
  // The buyer has no other way to learn the name and password of the account just made, so they
  // travel with the order.
  const miniProgramParams = { username: guest.userName, password }
  return { ...created(placeOrder(goods, common, guest, state), call), miniProgramParams }
})

const notSoldYet = () => refuse('TYPE_ERROR', '该商品暂未开放购买')

/** Several subjects are cheaper together; what is added to a search card keeps its price. */
function goodsIn({ tclassIdList = [], expireDay = 0, courseIdList, areaList, addAreaIds = [], soutiId }: Combination): Goods {
  if (courseIdList || areaList) notSoldYet()

  const subjects = tclassIdList.map(id => bankLine(bankId(id, expireDay)))
  const lines = [...soutiId ? [cardLine(soutiId)] : [], ...subjects, ...addAreaIds.map(bankLine)]
  if (!lines.length) notForSale()
  // The tier follows the number of subjects and its rate applies to their sum alone. With three
  // subjects, a card and one added bank, the tier is that for 3, not 5.
  return { lines, saving: savingOf(priceOf(subjects), tierRate(readTiers(configs.tiku_discount), subjects.length)) }
}

answer(Exam.USER_ADD_AREA, (combination, { user, state }) => {
  const id = nextId(state)
  state.combinations.push({ id, uid: user.uid, ...goodsIn(combination) })
  return id
})

function goodsOf({ orderType, productIdList: [productId] }: BankOrder, { user, state }: Call): Goods {
  if (orderType === 1) return { lines: [bankLine(productId)] }
  if (orderType !== 10) notSoldYet()
  // The id must belong to the buyer too; somebody else's combination is treated like one that
  // doesn't exist.
  return state.combinations.find(({ id, uid }) => id === productId && uid === user.uid) ?? notForSale()
}

answer(Exam.VIP_PAY, (order, call) => created(placeOrder(goodsOf(order, call), order, call.user, call.state), call))

const statusOf = (orderId: string, state: State): OrderStatus => ({ status: orderById(orderId, state).status })

/** Needs no login: a buyer without an account asks for the order that will give them one. */
answer(Ask.STATUS, ({ orderId }, { state }) => statusOf(orderId, state))
answer(Exam.GET_VIP_ORDER, ({ orderNo }, { state }) => statusOf(orderNo, state))

answer(Xuebi.USER_BALANCE, (_, { user, state }) => coinsOf(user, state))
