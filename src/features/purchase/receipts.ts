import { Xuebi } from '@/api'
import type { CoinReceipt } from '@/api/xuebi'
import { siteConfig } from '@/config/siteConfig'
import { vitalRecords } from '@/shell/vitalRecords'
import { $req } from '@/utils/comm/core/request'

const UNSENT = 'unsent_receipts'

const unsent = () => vitalRecords.get<CoinReceipt[]>(UNSENT) ?? []

/** Hands the store's receipt to the service; true when it took it. The phone keeps it until the service has answered. */
export async function sendReceipt(receipt: CoinReceipt): Promise<boolean> {
  const others = () => unsent().filter(({ transactionId }) => transactionId !== receipt.transactionId)
  vitalRecords.set(UNSENT, [...others(), receipt])

  const endpoint = siteConfig.payHost + Xuebi.CALL_BACK as typeof Xuebi.CALL_BACK
  const { resultCode } = await $req.post(endpoint, { ...receipt, noSign: true })
  if (resultCode !== 'fails') vitalRecords.set(UNSENT, others())
  return resultCode === 'SUCCESS'
}

/** For what was paid in the store and lost on its way to the service. */
export const sendUnsentReceipts = () => Promise.all(unsent().map(sendReceipt))
