import type { CoinReceipt } from '@/api/xuebi'
import { vitalRecords } from '@/shell/vitalRecords'

const recordName = (userId: number) => `coin_receipt_${userId}`

/** The store's receipt for coins that a user has paid for. It stays on the phone until the service has booked the coins. */
export const coinReceipt = {
  of: (userId: number) => vitalRecords.get<CoinReceipt | null>(recordName(userId)),
  keep: (userId: number, receipt: CoinReceipt) => vitalRecords.set(recordName(userId), receipt),
  forget: (userId: number) => vitalRecords.set(recordName(userId), null),
}
