import type { PasswordLogin } from '@/api/user'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import { checkCaptcha } from './captcha'
import { counter, countFailure, FAILURES, forgetFailures, hasFailedOften, setFailures } from './failures'
import { isPassword } from './passwords'
import { personCalled } from './people'
import type { Person } from './tables'

export const needsCaptcha = ({ deviceId, db }: Call) => hasFailedOften(counter('device', deviceId), db)

/** Whose name and password these are. */
export function checkPassword({ username, password, openCaptcha, ...captcha }: PasswordLogin, call: Call): Person {
  const { db } = call
  const person = personCalled(username, db)
  const device = counter('device', call.deviceId)
  const account = counter('account', person?.userName ?? username)

  const isGuessedAt = hasFailedOften(account, db)
  if (isGuessedAt) setFailures(device, FAILURES.device, call) // so that its form shows the captcha from now on
  if (isGuessedAt || (openCaptcha && needsCaptcha(call))) checkCaptcha(captcha, call)

  if (!person || !isPassword(password, person.password)) {
    for (const counted of [device, account]) countFailure(counted, call)
    refuse('LOGIN_ERROR', '账号或密码错误')
  }
  for (const counted of [device, account]) forgetFailures(counted, db)
  return person
}
