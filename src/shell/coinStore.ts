import { handOver } from './handOver'
import { os } from './system'

export interface StoreOrder {
  productId: string
  orderId: string
}

export type StoreResult =
  | { code: 'SUCCESS', data: { transactionId: string, receiptData: string } }
  | { code: 'CANCELLED' | 'FAILED' | 'NO_STORE' }

/** Buys a product in the phone's own store, which only iOS has. The receipt is the record of the purchase, in Base64. */
export async function requestPayment({ productId, orderId }: StoreOrder): Promise<StoreResult> {
  if (os !== 'ios') return { code: 'NO_STORE' }

  const { answer } = await handOver({
    to: '应用商店',
    title: '确认应用内购买',
    details: { 商品: productId, 订单: orderId },
    answers: [{ id: 'CANCELLED', text: '取消' }, { id: 'FAILED', text: '扣款失败' }, { id: 'SUCCESS', text: '购买', main: true }],
    onBack: 'CANCELLED',
  })
  if (answer !== 'SUCCESS') return { code: answer }

  const transactionId = `${Date.now()}${crypto.getRandomValues(new Uint16Array(1))[0]}`
  return { code: answer, data: { transactionId, receiptData: btoa(JSON.stringify({ productId, orderId, transactionId })) } }
}
