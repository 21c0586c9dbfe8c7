/** The ways to set a new password: by phone, with the old password, with the numbers of a payment, or as the first password. */
import { and, eq, gt, ne } from 'drizzle-orm'
import { User } from '@/api'
import { maskOwnName } from '@/api/masks'
import type { FoundAccount } from '@/api/user'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { answer, answerAfter, refuse } from '../../http/answer'
import { MINUTE } from '../../time'
import { counter, countFailure, forgetFailures, hasFailedOften } from './failures'
import { fingerprint, newToken } from './logins'
import { hashNew, hashTyped, isSamePassword } from './passwords'
import { changePerson, ownerOfPhone } from './people'
import { checkCode, sendSms } from './smsCodes'
import type { Person, Somebody } from './tables'
import { logins, retrievals } from './tables'

const RETRIEVAL_LASTS = 15 * MINUTE

/** Sets the password and ends all other logins and retrievals. The login or the retrieval token of this request stays valid. */
function setPassword(person: Somebody, hash: string, { db, token }: Call, retrieveToken = '') {
  const { uid, userName } = changePerson(person, { password: hash }, db)
  db.delete(logins).where(and(eq(logins.uid, uid), ne(logins.fingerprint, fingerprint(token)))).run()
  db.delete(retrievals).where(and(eq(retrievals.uid, uid), ne(retrievals.fingerprint, fingerprint(retrieveToken)))).run()
  for (const counted of [counter('account', userName), counter('owner', String(uid))]) forgetFailures(counted, db)
}

const hashOwn = ({ password }: { password: string }, { user }: Call) => hashTyped(password, user)

/** Refuses a wrong password, and after several wrong ones every password, so that a stolen login does not help to guess it. */
function checkOwnPassword(typed: string, call: Call) {
  const { user, db } = call
  const owner = counter('owner', String(user.uid))
  if (hasFailedOften(owner, db)) refuse('PASSWORD_ERROR', '密码错误次数过多，请30分钟后再试')
  if (isSamePassword(typed, user.password)) return

  countFailure(owner, call)
  refuse('PASSWORD_ERROR', '原密码错误')
}

answer(User.USER_HAS_PASS, (_, { user }) => ({ has: !!user.password }))

answerAfter(User.SETPASSWORD, hashNew, (_, call, hash) => {
  if (call.user.password || call.user.phone) refuse('PASSWORD_ERROR', '请验证身份后再修改密码')
  setPassword(call.user, hash, call)
})

answerAfter(User.CHANGE_PASSWORD, async (ask, call) => ({
  typed: await hashOwn(ask, call),
  hash: await hashNew({ password: ask.newPassword }),
}), (_, call, { typed, hash }) => {
  checkOwnPassword(typed, call)
  setPassword(call.user, hash, call)
})

answerAfter(User.RETRIEVE_PASSWORD, ({ newPassword }) => hashNew({ password: newPassword }), (ask, call, hash) => {
  checkCode(ask, 'retrievePassword', call)
  setPassword(ownerOfPhone(ask.phone, call.db), hash, call)
})

/** Makes a token for setting a new password. It can be used again until it expires, since the next step may fail and be repeated. */
export function allowRetrieval({ uid, userName, phone }: Person, db: Db): FoundAccount {
  const retrieveToken = newToken()
  db.insert(retrievals).values({ fingerprint: fingerprint(retrieveToken), uid, until: Date.now() + RETRIEVAL_LASTS }).run()
  return { username: userName, retrieveToken, phone: phone ? maskOwnName(phone) : undefined }
}

export const findRetrieval = (retrieveToken: string, db: Db) => db.select().from(retrievals)
  .where(and(eq(retrievals.fingerprint, fingerprint(retrieveToken)), gt(retrievals.until, Date.now())))
  .get()

answerAfter(User.RETRIEVE_ACCOUNT_STEP2, hashNew, ({ retrieveToken }, call, hash) => {
  const retrieval = findRetrieval(retrieveToken, call.db) ?? refuse('TOKEN_ERROR', '验证已过期，请返回后重新找回')
  setPassword(retrieval, hash, call, retrieveToken)
})

/** The message does not contain the password, because the service writes its messages to the log. */
answerAfter(User.SEND_ACCOUNT, hashOwn, (ask, call, typed) => {
  checkOwnPassword(typed, call)
  checkCode(ask, 'bind', call)
  sendSms(ask.phone, `您的账号是${call.user.userName}，密码是您刚才设置的新密码，请妥善保管。`)
})
