import { and, eq, sql } from 'drizzle-orm'
import { User } from '@/api'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { DAY } from '../../time'
import { counter, countFailure, hasFailedOften } from '../account/failures'
import { checkNotFrozen } from '../account/people'
import { bankId, bankLine, isOnSale, YEAR } from '../bank/product'
import { grant } from '../purchase/rights'
import type { Item } from '../purchase/tables'
import { tell } from './messages'
import { redeemCodes, redemptions } from './tables'

const [DONE, WANTS_SUBJECT] = [0, 1]

/** Finds a code. Codes are worth money, so after several wrong ones a user has to wait. */
function findCode(typed: string, call: Call) {
  const guesses = counter('code', String(call.user.uid))
  if (hasFailedOften(guesses, call.db)) refuse('CODE_ERROR', '错误次数过多，请30分钟后再试')

  const letters = typed.normalize('NFKC').toUpperCase().replace(/[^A-Z\d]/g, '') // users often leave the hyphens out
  const found = call.db.select().from(redeemCodes).where(eq(sql`replace(${redeemCodes.code}, '-', '')`, letters)).get()
  if (!found) countFailure(guesses, call)
  return found ?? refuse('CODE_ERROR', '兑换码不存在，请检查后重试')
}

function bankItem(subjectId: number, days: number): Item {
  if (!isOnSale(subjectId)) refuse('NO_BANK', '该科目暂无题库，请选择其他科目')

  const { kind, productId, name } = bankLine(bankId(subjectId, YEAR))
  return { kind, productId, name, days }
}

/**
 * The reply for a code that is already redeemed. For a day, the same user can repeat the same request, since the
 * first reply may have been lost. For another request, the reply tells what the code has given.
 */
function repeat(code: string, redeemTime: number, tclassId: number, { user, db }: Call) {
  const { item } = db.select().from(redemptions).where(and(eq(redemptions.code, code), eq(redemptions.uid, user.uid))).get()
    ?? refuse('CODE_ERROR', '该兑换码已被使用')
  const isSame = !tclassId || item.productId === tclassId
  return isSame && Date.now() < redeemTime + DAY ? DONE : refuse('CODE_ERROR', `该兑换码已为您开通“${item.name}”`)
}

/** Redeems a code. A request is one transaction, so when two users redeem the same code, only the first succeeds. */
answer(User.REDEEM_CD_KEY, (ask, call) => {
  const { user, db } = call
  checkNotFrozen(user)
  const { code, item, bankDays, until, redeemTime } = findCode(ask.code, call)
  if (redeemTime) return repeat(code, redeemTime, Number(ask.tclassId ?? 0), call)
  if (until <= Date.now()) refuse('CODE_ERROR', '该兑换码已过期')
  if (!item && !ask.tclassId) return WANTS_SUBJECT

  const gift = item ?? bankItem(Number(ask.tclassId), bankDays!)
  db.update(redeemCodes).set({ redeemTime: Date.now() }).where(eq(redeemCodes.code, code)).run()
  db.insert(redemptions).values({ code, uid: user.uid, item: gift }).run()
  grant(gift, { uid: user.uid, origin: 'REDEEM' }, db)
  tell(user, `兑换成功，“${gift.name}”已开通${gift.days ? `，有效期${gift.days}天` : ''}。`, {}, db)
  return DONE
})
