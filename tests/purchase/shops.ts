import type { Item } from '../../service/areas/purchase/tables'
import { orders } from '../../service/areas/purchase/tables'
import { papersOf, PriceType } from '../../service/content/papers'
import { Pages } from '../../src/config/pages'
import type { OrderKind } from '../../src/features/purchase/orderKinds'
import { ORDER_KINDS } from '../../src/features/purchase/orderKinds'
import type { Phone } from '../phone'
import { fillInThesis } from '../thesisForm'

/** One way to buy something. `faults.spec.ts` tests all of them with failures during the purchase. */
export interface Shop {
  name: string
  address: string
  kind: OrderKind
  /** The right that one purchase grants. */
  grants: Pick<Item, 'kind' | 'productId'>
  /** Chooses the goods on the open page. It may be called again when they are already chosen. */
  choose?: (phone: Phone) => Promise<void>
  /** The button that starts the purchase, if it is not "立即购买". */
  button?: string | RegExp
  /** The title of the sheet with the ways to pay, if it is not "请选择支付方式". False if the page itself shows the ways to pay. */
  sheet?: string | false
  /** Set if only one phone system offers the purchase. */
  only?: Phone['os']
  /** Adds records to the service that the shop needs before the buyer opens it. */
  prepare?: (phone: Phone, uid: number) => void
}

const CARDS = `${Pages.ORDER}?orderType=Ask&centerAskId=10111101`

const PAPER = papersOf(1011).find(({ priceType }) => priceType === PriceType.priced)!.id

const chooseMonthCard = ({ top }: Phone) => top.getByRole('radio', { name: '月卡' }).click()

export const SHOPS: Shop[] = [
  {
    name: 'a search card',
    address: CARDS,
    kind: ORDER_KINDS.card,
    grants: { kind: 'card', productId: 135 },
    choose: chooseMonthCard,
  },
  {
    name: 'a combo of courses',
    address: `${Pages.BUY_COMBO}?comboId=1011`,
    kind: ORDER_KINDS.course,
    grants: { kind: 'combo', productId: 1011 },
    button: '立即支付',
  },
  {
    name: 'a manual import',
    address: Pages.MANUAL_IMPORT,
    kind: ORDER_KINDS.bank,
    grants: { kind: 'import', productId: 801 },
    button: '立即开通',
  },
  {
    name: 'a search card with a bank',
    address: CARDS,
    kind: ORDER_KINDS.bank,
    grants: { kind: 'bank', productId: 1011 },
    async choose(phone) {
      await chooseMonthCard(phone)
      await phone.top.getByRole('checkbox', { name: '施工管理题库' }).check()
    },
  },
  {
    name: 'a search card on its own page',
    address: Pages.CARD_SHOP,
    kind: ORDER_KINDS.card,
    grants: { kind: 'card', productId: 135 },
    choose: chooseMonthCard,
    button: '立即开通',
    sheet: false,
  },
  {
    name: 'a study package',
    address: `${Pages.PACKAGE}?id=1011903`,
    kind: ORDER_KINDS.bank,
    grants: { kind: 'package', productId: 1011903 },
    button: /^\S+ 立即购买$/,
    sheet: '请确认选择',
  },
  {
    name: 'several courses',
    address: `${Pages.ORDER}?orderType=Course&courseId=101101`,
    kind: ORDER_KINDS.bank,
    grants: { kind: 'course', productId: 101101 },
    choose: ({ top }) => top.getByRole('checkbox', { name: '习题强化班' }).first().check(),
    button: /(立即|直接)购买/,
  },
  {
    name: 'an order that was given up',
    address: Pages.ORDERS,
    kind: ORDER_KINDS.unpaidBank,
    grants: { kind: 'bank', productId: 1012 },
    button: '继续支付',
    sheet: '请确认选择',
    only: 'android',
    prepare({ service }, uid) {
      const line = { kind: 'bank', productId: 1012, name: '法规题库', days: 365, price: 9800 } as const
      service.db.insert(orders).values({ orderId: 'TK1', uid, lines: [line], amount: line.price, channel: 'WXH5', status: 'GIVEN_UP' }).run()
    },
  },
  {
    name: 'a thesis check',
    address: Pages.THESIS_CHECK,
    kind: ORDER_KINDS.thesis,
    grants: { kind: 'thesisCheck', productId: 11 },
    choose: fillInThesis,
    button: '确认付款',
    sheet: false,
  },
  {
    name: 'a membership',
    address: `${Pages.MEMBERSHIP}?orderType=Exam&tclassId=1012`,
    kind: ORDER_KINDS.bank,
    grants: { kind: 'bank', productId: 1012 },
  },
  {
    name: 'a paper',
    address: `${Pages.PRODUCT}?orderType=Paper&mainId=${PAPER}`,
    kind: ORDER_KINDS.bank,
    grants: { kind: 'paper', productId: PAPER },
    button: '立即开通',
  },
  {
    name: 'a book',
    address: `${Pages.PRODUCT}?orderType=Ebook&mainId=1011001`,
    kind: ORDER_KINDS.bank,
    grants: { kind: 'material', productId: 1011001 },
    button: '立即开通',
  },
]
