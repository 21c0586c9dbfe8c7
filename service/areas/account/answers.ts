import { eq } from 'drizzle-orm'
import { User } from '@/api'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import { newCaptcha } from './captcha'
import { logIn, logOut } from './logins'
import { checkPassword, needsCaptcha } from './passwordLogin'
import { register, registerGuest } from './registration'
import { people } from './tables'

/** WeChat's codes differ each time; what stands before the dot is the person. */
const personIn = (code: string) => code.split('.')[0] || refuse('CODE_ERROR', '微信授权已失效，请重试')
const known = (weChatId: string, db: Db) => db.select().from(people).where(eq(people.weChatId, weChatId)).get()

answer(User.GET_CAPTCHA_CODE, (_, { db }) => newCaptcha(db))

answer(User.PRE_LOGIN, (_, call) => ({ inputCaptcha: needsCaptcha(call) }))

answer(User.LOGIN, (login, call) => logIn(checkPassword(login, call), call.db))

answer(User.VISITOR_LOGIN, (_, { db }) => {
  const { guest, password } = registerGuest(db)
  return { ...logIn(guest, db), password }
})

answer(User.LOGOUT, (_, { db, token }) => logOut(token, db))

answer(User.WX_LOGIN, ({ code }, { db }) => {
  const weChatId = personIn(code)
  return logIn(known(weChatId, db) ?? register({ weChatId }, db), db).token
})

answer(User.HAS_AUTH, ({ code, loginIfHasAuth }, { db }) => {
  const openId = personIn(code)
  const person = loginIfHasAuth && known(openId, db)
  return { openId, ...person && { token: logIn(person, db).token } }
})

answer(User.USER_IS_STUDENT, (_, { user }) => user.isStudent ? 'Y' : 'N')
