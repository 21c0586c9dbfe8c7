import { shallowRef } from 'vue'
import { onLoad, onShow, usePage } from '@/shell/page'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { PATIENCE, readStatus } from './orderStatus'
import type { OrderedPurchase } from './purchase'
import { currentBuyerId, endPurchase, isOpen, readOrdered } from './purchase'

/** The result of an order, as it is shown to the user. */
export type Outcome =
  | { kind: 'load' | 'paid' | 'fail' }
  /** It is not known whether the order was paid. `needs`: what the user needs for the next check. */
  | { kind: 'unknown', needs: 'login' | 'network' | 'time' }
  /** An earlier order turned out to be paid. `isOwn`: it was placed on this page. */
  | { kind: 'earlier', goods?: string, isOwn: boolean }

export interface ConfirmationEvents {
  onComplete: (orderId: string) => void
  /** The user has given up the order, or closed the dialog about a failed payment. Not called while the result is unknown. */
  onClose: () => void
  /** The page's products may be out of date: the service has refused the order, or an earlier order was paid. */
  onOutdated: () => void
}

const CHECKS = 5
const CHECK_EVERY = 1000
export const READING_TIME = 1500

/** Finds out whether an order of the page at the address `shop` is paid. `outcome` is the result for the user. */
export function useConfirmation(shop: string, { onComplete, onClose, onOutdated }: ConfirmationEvents) {
  const page = usePage()
  const outcome = shallowRef<Outcome>()
  /** The purchase that `outcome` is about, or whose payment is expected. */
  let held: OrderedPurchase | undefined

  /** Every paid purchase ends here. */
  function settle(purchase: OrderedPurchase, told: Outcome) {
    endPurchase(purchase)
    held = purchase
    outcome.value = told
  }

  function succeed(purchase: OrderedPurchase) {
    settle(purchase, { kind: 'paid' })
    page.after(READING_TIME, completeIfPaid)
  }

  /** The page stays open, because the user may want to buy something else, or the same again. */
  function tellEarlier(purchase: OrderedPurchase, goods?: string) {
    settle(purchase, { kind: 'earlier', goods, isOwn: purchase.shop === shop })
    onOutdated()
  }

  function complete() {
    outcome.value = undefined
    onComplete(held!.order.orderId)
  }

  /** If the user is on another page, this is called again when they return. */
  function completeIfPaid() {
    if (outcome.value?.kind === 'paid' && page.isTop()) complete()
  }

  function giveUp(needs: 'network' | 'time' = 'network') {
    outcome.value = { kind: 'unknown', needs: currentBuyerId() === held!.buyerId ? needs : 'login' }
    globalData.goPay = true // makes the page check again when it shows next time
  }

  /** The user has given up the order on the payment page, so there is no payment to wait for. */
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

  /** Runs when the user closes the dialog. */
  function dismiss() {
    const kind = outcome.value?.kind
    if (kind === 'load') return giveUp('time')
    if (kind === 'paid') return complete()

    outcome.value = undefined
    if (kind === 'fail') onClose()
  }

  /** Checks the last order, because the phone may have ended the app during the payment. Says nothing if the order is unpaid. */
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
    else if (outcome.value?.kind === 'unknown') outcome.value = undefined // another page has already shown the result
  })

  /** Remembers the purchase, which is checked when the user returns from the payment. */
  const expectPayment = (purchase: OrderedPurchase) => void (held = purchase)

  return { outcome, succeed, tellEarlier, expectPayment, check, complete, dismiss }
}
