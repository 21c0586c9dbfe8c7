import type { Envelope } from '@/api/endpoint'
import type { OrderStatus } from '@/api/orders'
import { isGivenUp, isPaid } from '@/api/orders'
import { $req } from '@/utils/comm/core/request'
import type { PlacedOrder } from './purchase'

/** "lost": no reply arrived. "refused": the service does not give the status, for example because the login has expired. */
type StatusReply =
  | { kind: 'paid', goods?: string }
  | { kind: 'unpaid' | 'givenUp' }
  | { kind: 'lost' | 'refused', message: string }

/** The longest time in ms that a user waits for the status of an order. */
export const PATIENCE = 20_000

export async function readStatus({ checkUrl, payScene, orderId }: PlacedOrder): Promise<StatusReply> {
  const reply: Envelope<OrderStatus> & { data?: OrderStatus }
    = await $req.post(checkUrl, payScene === 'EXAM' ? { orderNo: orderId } : { orderId })
  const order = reply.model ?? reply.data
  if (order && isPaid(order)) return { kind: 'paid', goods: order.orderName }
  if (order) return { kind: isGivenUp(order) ? 'givenUp' : 'unpaid' }
  return { kind: reply.resultCode === 'fails' ? 'lost' : 'refused', message: reply.resultMsg }
}

/** Returns "lost" if the status does not arrive within `PATIENCE`. */
export const readStatusInTime = (order: PlacedOrder) => new Promise<StatusReply>((resolve) => {
  const timer = setTimeout(() => resolve({ kind: 'lost', message: '系统繁忙，请稍后再试' }), PATIENCE)
  void readStatus(order).then(resolve).finally(() => clearTimeout(timer))
})
