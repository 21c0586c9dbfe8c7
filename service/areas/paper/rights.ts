import { Exam } from '@/api'
import type { Paper } from '../../content/papers'
import { paperById, PriceType } from '../../content/papers'
import { pointById } from '../../content/pool'
import { practiceModes } from '../../content/practiceModes'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { changePerson } from '../account/people'
import { checkCode, sendCode } from '../account/smsCodes'
import type { Somebody } from '../account/tables'
import { checkBank, ownsBank } from '../bank/permission'
import { mayUse } from '../purchase/rights'

/** Whether the person may take a paper: it is free, or the person has the bank of its subject or the paper itself. */
export const maySit = ({ id, subjectId, priceType }: Paper, person: Somebody, db: Db) =>
  priceType === PriceType.free || ownsBank(subjectId, person, db) || mayUse('paper', id, person, db)

export function checkPaper(paper: Paper, call: Call) {
  if (!maySit(paper, call.user, call.db)) checkBank(paper.subjectId, call)
}

/** Whether a right, such as "quickTest", needs no purchase at present. */
function isFreeRight(authType: string) {
  const mode = practiceModes.find(({ rights }) => rights.includes(authType))
  return !!mode && (mode.free || mode.limit)
}

answer(Exam.CHECK_PERMISSION, ({ tclassId, authType, authId = 0 }, call) => {
  if (isFreeRight(authType) || (authType === 'loreTest' && pointById(authId)?.isFree)) return true

  const paper = paperById(authId)
  if (paper) checkPaper(paper, call)
  else checkBank(Number(tclassId), call)
  return true
})

export function checkUnlocked({ user }: Call) {
  if (user.isLocked) refuse('lock', '账号存在安全风险，验证手机号后可继续刷题')
}

/** Refuses a phone that is not the account's own. Accounts without a phone accept any. */
function checkOwnPhone(phone: string, { user }: Call) {
  if (user.phone && user.phone !== phone) refuse('PHONE_ERROR', '请输入该账号绑定的手机号')
}

answer(Exam.SEND_CODE_SMS, ({ phone }, call) => {
  checkOwnPhone(phone, call)
  return sendCode(phone, 'unlock', call.db)
})

/** Unlocks an account that was locked because of too much practice at once. */
answer(Exam.CHECK_CODE_SMS, ({ phone, msgCode }, call) => {
  const { user, db } = call
  checkCode({ phone, smsVerifCode: msgCode }, 'unlock', call)
  checkOwnPhone(phone, call)
  changePerson(user, { isLocked: false }, db)
})
