/** Withdrawals of referrers. The balance is not stored: it is the sum of the confirmed rebates minus the withdrawals. */
import { and, desc, eq, gt } from 'drizzle-orm'
import { GAME } from '@/api'
import { toFen, toYuan } from '@/api/prices'
import type { BankDetails, Withdrawal } from '@/api/promotion'
import { isAmount } from '@/api/promotion'
import { REFERRAL_TERMS } from '../../content/promotions'
import type { Db } from '../../database/connection'
import { pageFrom } from '../../database/paging'
import { answer, refuse } from '../../http/answer'
import { sumOf } from '../../numbers'
import { dateTime, daysAgo, MINUTE } from '../../time'
import type { Somebody } from '../account/tables'
import { withPages } from './records'
import { referrerIdOf, statusOfRebate } from './referrals'
import { rebates, withdrawals } from './tables'

const REPEAT_MINUTES = 5

const total = (rows: { amount: number }[]) => sumOf(rows, ({ amount }) => amount)

/**
 * Amounts are in fen. A withdrawal lowers the balance as soon as it is asked for, and a refused
 * one no longer counts. With confirmed rebates of 5000, a withdrawal of 2000 and a refused one of
 * 1000, 3000 are available. `lastBank` comes from the withdrawal with the highest id, refused or
 * not, and is undefined before the first.
 */
function accountOf({ uid }: Somebody, db: Db) {
  const earned = db.select().from(rebates).where(eq(rebates.uid, uid)).all()
  const asked = db.select().from(withdrawals).where(eq(withdrawals.uid, uid)).orderBy(withdrawals.id).all()
  return {
    available: total(earned.filter(rebate => statusOfRebate(rebate) === 'confirm')) - total(asked.filter(({ isRefused }) => !isRefused)),
    pending: total(earned.filter(rebate => statusOfRebate(rebate) === 'wait')),
    lastBank: asked.at(-1)?.bank,
  }
}

// `bankConfig` goes out as JSON text, the form that `readBank` takes in, so the last details can
// be sent back unchanged.
answer(GAME.LOAD_SALE_USER_DETAIL, (_, { user, db }) => {
  const { available, pending, lastBank } = accountOf(user, db)
  return {
    id: referrerIdOf(user, db),
    uid: user.uid,
    userName: user.userName,
    headImg: user.headImg ?? undefined,
    confirmMoney: toYuan(available),
    waitMoney: toYuan(pending),
    cashLimit: toYuan(REFERRAL_TERMS.cashLimit),
    bankConfig: lastBank && JSON.stringify(lastBank),
  }
})

function readBank(bankConfig: string): BankDetails {
  const { userName, bankName, bankNo, phone }: BankDetails = JSON.parse(bankConfig)
  // White space inside the card number goes too, so 16 digits typed in four groups pass the check
  // of the digits below.
  const bank = { userName: userName.trim(), bankName: bankName.trim(), bankNo: bankNo.replace(/\s/g, ''), phone: phone.trim() }
  if (!Object.values(bank).every(Boolean)) refuse('BANK_ERROR', '请填写完整的收款信息')
  if (!/^\d{12,19}$/.test(bank.bankNo)) refuse('BANK_ERROR', '请输入正确的银行卡号')
  return bank
}

/** Whether the user has asked for the same amount a few minutes ago. The app repeats a request when its reply was lost. */
const isRepeat = (amount: number, { uid }: Somebody, db: Db) => !!db.select().from(withdrawals)
  .where(and(eq(withdrawals.uid, uid), eq(withdrawals.amount, amount), gt(withdrawals.addTime, Date.now() - REPEAT_MINUTES * MINUTE)))
  .get()

answer(GAME.FEN_XIAO_CASH, ({ money, bankConfig }, { user, db }) => {
  if (!isAmount(money)) refuse('CASH_ERROR', '请输入有效的提现金额')

  const amount = toFen(money)
  const { available } = accountOf(user, db)
  // This comes before the check of the balance, which the first request has already lowered.
  // Whoever withdraws all of 8000 fen and repeats the request has 0 left, and would otherwise be
  // told that the amount is too high.
  if (isRepeat(amount, user, db)) refuse('CASH_ERROR', `该提现申请已提交，如需再提一笔请${REPEAT_MINUTES}分钟后再试`)
  if (amount > available) refuse('CASH_ERROR', '提现金额不能大于可用余额')
  // The limit applies to the balance and not to the amount, so a smaller withdrawal passes once
  // the balance reaches the limit.
  if (available < REFERRAL_TERMS.cashLimit) refuse('CASH_ERROR', '未达到可提现的最低标准，不允许提现')

  // `readBank` runs before the insert, so refused bank details leave no row behind.
  db.insert(withdrawals).values({ uid: user.uid, amount, bank: readBank(bankConfig) }).run()
  return true
})

/** The status of a withdrawal. It is simulated by time: one day for the check, two more for the transfer. */
function statusOf({ isRefused, addTime }: typeof withdrawals.$inferSelect): Withdrawal['cashStatus'] {
  // A refusal is checked first, since time alone would turn it into a finished transfer.
  if (isRefused) return 'refuse'
  if (addTime > daysAgo(1)) return 'wait'
  return addTime > daysAgo(3) ? 'pass' : 'finish'
}

// The status is computed whenever the list is read, so no job has to update the rows as time
// passes.
answer(GAME.FEN_XIAO_CASHS, ({ pageNum, pageSize }, { user, db }) => withPages(pageFrom(withdrawals, {
  where: eq(withdrawals.uid, user.uid),
  orderBy: desc(withdrawals.id),
  page: pageNum,
  size: pageSize,
  show: row => ({ money: toYuan(row.amount), cashStatus: statusOf(row), cashTime: dateTime(row.addTime) }),
}, db), pageSize))
