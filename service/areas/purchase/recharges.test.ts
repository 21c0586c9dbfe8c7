import { expect, it } from 'vitest'
import { Order, Xuebi } from '@/api'
import type { CoinOrder } from '@/api/xuebi'
import { useService } from '../../testService'

const service = useService()

const order = async (num: number) => (await service.as('lixiaolei')(Xuebi.CREATE_XUEBI_ORDER, { num })).model!
const balance = async () => (await service.as('lixiaolei')(Xuebi.USER_BALANCE, {})).model

async function report({ orderId, orderNo }: CoinOrder, productId: string, receipt?: string) {
  const transactionId = '1'
  const transactionReceipt = receipt ?? btoa(JSON.stringify({ productId, orderId: String(orderId), transactionId }))
  const body = new URLSearchParams({ orderId: orderNo, productid: productId, transactionId, transactionReceipt })
  const reply = await fetch(`${service.url}/service/pay/${Xuebi.CALL_BACK}`, { method: 'POST', body })
  return (await reply.json()).resultCode
}

it('accepts a receipt once, and only for the coins that it has paid for', async () => {
  const [first, second] = [await order(3000), await order(3000)]
  expect(await report(first, 'coins.6')).toBe('RECEIPT_ERROR')
  expect(await report({ ...first, orderId: second.orderId }, 'coins.30')).toBe('RECEIPT_ERROR')
  expect(await report(first, 'coins.30', 'no receipt')).toBe('RECEIPT_ERROR')
  expect(await balance()).toBe(0)

  expect([await report(first, 'coins.30'), await report(first, 'coins.30')]).toEqual(['SUCCESS', 'SUCCESS'])
  expect(await report(second, 'coins.30')).toBe('RECEIPT_ERROR')
  expect(await balance()).toBe(3000)
  expect(await service.as('wangfang')(Order.GET_ORDER_STATUS, { orderId: first.orderNo })).toMatchObject({ resultCode: 'ORDER_ERROR' })
})

it.each([['', undefined], [-2000, undefined], [1800, 1800], [1801, 3000], [500_000, 99_800]] as const)(
  'when %j fen are missing, selects the package for %j',
  async (amount, price) => {
    const { model } = await service.as()(Xuebi.QUERY_IOS_PRICES, { amount })
    expect(model!.find(({ selected }) => selected)?.price).toBe(price)
  },
)
