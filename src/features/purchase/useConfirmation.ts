import { shallowRef } from 'vue'
import { onLoad, onShow, usePage } from '@/shell/page'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { PATIENCE, readStatus } from './orderStatus'
import type { OrderedPurchase } from './purchase'
import { currentBuyerId, endPurchase, isOpen, readOrdered } from './purchase'

/** What the buyer is told about an order. */
export type Outcome =
  | { kind: 'load' | 'paid' | 'fail' }
  /** Nobody knows, so that the payment may have been made. */
  | { kind: 'unknown', needs: 'login' | 'network' | 'time' }
  /** An order from before has turned out paid; `isOwn` if this page has sold it. */
  | { kind: 'earlier', goods?: string, isOwn: boolean }

export interface ConfirmationEvents {
  onComplete: (orderId: string) => void
  /** The user has given the order up, or closed the box that tells of a failure. What may have been paid is nothing to give up. */
  onClose: () => void
  /** What the page offers may be out of date: the service has refused the order, or an earlier one was paid. */
  onOutdated: () => void
}

const CHECKS = 5
const CHECK_EVERY = 1000
export const READING_TIME = 1500

/** Finds out whether an order of the page at the address `shop` is paid, and holds what the buyer is told of it. */
export function useConfirmation(shop: string, { onComplete, onClose, onOutdated }: ConfirmationEvents) {
  const page = usePage()
  const outcome = shallowRef<Outcome>()
  /** What the outcome is about. */
  let held: OrderedPurchase | undefined

  /** The one end of every purchase. */
  function settle(purchase: OrderedPurchase, told: Outcome) {
    endPurchase(purchase)
    held = purchase
    outcome.value = told
  }

  function succeed(purchase: OrderedPurchase) {
    settle(purchase, { kind: 'paid' })
    page.after(READING_TIME, completeIfPaid)
  }

  /** The page stays: the buyer may have come for something else, or for one more. */
  function tellEarlier(purchase: OrderedPurchase, goods?: string) {
    settle(purchase, { kind: 'earlier', goods, isOwn: purchase.shop === shop })
    onOutdated()
  }

  function complete() {
    outcome.value = undefined
    onComplete(held!.order.orderId)
  }

  /** Who is elsewhere by then gets to it on the way back. */
  function completeIfPaid() {
    if (outcome.value?.kind === 'paid' && page.isTop()) complete()
  }

  function giveUp(needs: 'network' | 'time' = 'network') {
    outcome.value = { kind: 'unknown', needs: currentBuyerId() === held!.buyerId ? needs : 'login' }
    globalData.goPay = true // the next show asks again
  }

  /** There is nothing to wait for. */
  function endGivenUp() {
    outcome.value = undefined
    layer.info('已放弃支付，没有扣款')
    onClose()
  }

  async function check(purchase = held!) {
    const checking: Outcome = { kind: 'load' }
    const isWaitedFor = () => outcome.value === checking
    held = purchase
    outcome.value = checking
    globalData.goPay = false
    page.after(PATIENCE, () => isWaitedFor() && giveUp())

    for (let checks = 1; isWaitedFor(); checks++) {
      const { kind } = await readStatus(purchase.order)
      if (!isWaitedFor()) return
      if (kind === 'paid') return succeed(purchase)
      if (kind === 'givenUp') return endGivenUp()
      if (kind === 'refused' && currentBuyerId() !== purchase.buyerId) return giveUp()

      if (checks < CHECKS) await new Promise<void>(resolve => page.after(CHECK_EVERY, resolve))
      else if (kind === 'unpaid') outcome.value = { kind: 'fail' }
      else giveUp()
    }
  }

  /** The user wants the box away. */
  function dismiss() {
    const kind = outcome.value?.kind
    if (kind === 'load') return giveUp('time')
    if (kind === 'paid') return complete()

    outcome.value = undefined
    if (kind === 'fail') onClose()
  }

  /** The phone may have ended the app while the user paid. Who has not paid hears nothing. */
  onLoad(async () => {
    const purchase = readOrdered()
    if (!purchase) return

    const status = await readStatus(purchase.order)
    if (status.kind === 'paid' && isOpen(purchase) && !held && page.isTop()) tellEarlier(purchase, status.goods)
  })

  onShow(() => {
    completeIfPaid()
    if (!held || !globalData.goPay) return

    if (isOpen(held)) void check()
    else if (outcome.value?.kind === 'unknown') outcome.value = undefined // another page has told of it
  })

  /** The order is checked when the user is back from paying. */
  const expectPayment = (purchase: OrderedPurchase) => void (held = purchase)

  return { outcome, succeed, tellEarlier, expectPayment, check, complete, dismiss }
}
