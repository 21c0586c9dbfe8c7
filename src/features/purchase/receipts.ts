import { Xuebi } from '@/api'
import type { CoinReceipt } from '@/api/xuebi'
import { siteConfig } from '@/config/siteConfig'
import { vitalRecords } from '@/shell/vitalRecords'
import { $req } from '@/utils/comm/core/request'

const UNSENT = 'unsent_receipts'

const unsent = () => vitalRecords.get<CoinReceipt[]>(UNSENT) ?? []

/** Sends the store's receipt to the service. Returns true if the service accepts it. Until a reply arrives, the phone keeps the receipt. */
export async function sendReceipt(receipt: CoinReceipt): Promise<boolean> {
  const others = () => unsent().filter(({ transactionId }) => transactionId !== receipt.transactionId)
  vitalRecords.set(UNSENT, [...others(), receipt])

  const endpoint = siteConfig.payHost + Xuebi.CALL_BACK as typeof Xuebi.CALL_BACK
  const { resultCode } = await $req.post(endpoint, { ...receipt, noSign: true })
  if (resultCode !== 'fails') vitalRecords.set(UNSENT, others())
  return resultCode === 'SUCCESS'
}

export const sendUnsentReceipts = () => Promise.all(unsent().map(sendReceipt))
