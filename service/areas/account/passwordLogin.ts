import type { PasswordLogin } from '@/api/user'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import { checkCaptcha } from './captcha'
import { counter, countFailure, FAILURES, forgetFailures, hasFailedOften, mustPause, setFailures } from './failures'
import { hashTyped, isSamePassword } from './passwords'
import { personCalled } from './people'
import type { Person } from './tables'

export const needsCaptcha = ({ deviceId, db }: Call) => hasFailedOften(counter('device', deviceId), db)

/** Hash of the typed password, for `checkPassword`. */
export const hashLogin = ({ username, password }: PasswordLogin, call: Call) =>
  hashTyped(password, personCalled(username, call.db))

/** Returns the person with this name and password, or refuses the login. */
export function checkPassword({ username, openCaptcha, ...captcha }: PasswordLogin, call: Call, typed: string): Person {
  const { db } = call
  const person = personCalled(username, db)
  const device = counter('device', call.deviceId)
  const account = counter('account', person?.userName ?? username)
  const guesser = counter('guesser', `${call.address} ${person?.password?.split(':')[0] ?? username}`) // the salt changes with the password, so a new password starts a new count
  if (mustPause(guesser, db)) refuse('LOGIN_ERROR', '密码错误次数过多，请1分钟后再试，或通过手机号找回密码')

  const isGuessedAt = hasFailedOften(account, db)
  if (isGuessedAt) setFailures(device, FAILURES.device, call) // so that the login form on this device shows the captcha from now on
  if (isGuessedAt || (openCaptcha && needsCaptcha(call))) checkCaptcha(captcha, call)

  if (!person || !isSamePassword(typed, person.password)) {
    for (const counted of [device, account, guesser]) countFailure(counted, call)
    refuse('LOGIN_ERROR', '账号或密码错误')
  }
  for (const counted of [device, account, guesser]) forgetFailures(counted, db)
  return person
}
