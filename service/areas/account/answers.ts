import { createHash } from 'node:crypto'
import { eq } from 'drizzle-orm'
import { User } from '@/api'
import { STOCK_AVATARS } from '@/api/user'
import { addresses } from '../../addresses'
import { STUDENT_COURSE_SHARE } from '../../content/students'
import type { Db } from '../../database/connection'
import { answer, answerAfter, refuse } from '../../http/answer'
import { checkCaptcha, drawCaptcha, newCaptcha } from './captcha'
import { filesOf } from './files'
import { logIn, logOut } from './logins'
import { removePerson } from './ownership'
import { checkPassword, hashLogin, needsCaptcha } from './passwordLogin'
import { changePerson } from './people'
import { guestPassword, register } from './registration'
import { people } from './tables'

/** WeChat sends another code for each login; the part before the dot is the user's id in WeChat. */
const personIn = (code: string) => code.split('.')[0] || refuse('CODE_ERROR', '微信授权已失效，请重试')
const known = (weChatId: string, db: Db) => db.select().from(people).where(eq(people.weChatId, weChatId)).get()

answerAfter(User.GET_CAPTCHA_CODE, drawCaptcha, (_, { db }, { text, imageBase64 }) => ({ captchaToken: newCaptcha(db, text), imageBase64 }))

answer(User.PRE_LOGIN, (_, call) => ({ inputCaptcha: needsCaptcha(call) }))

answerAfter(User.LOGIN, hashLogin, (login, call, typed) => logIn(checkPassword(login, call, typed), call.db))

answerAfter(User.VISITOR_LOGIN, guestPassword, (_, { db }, { password, hash }) =>
  ({ ...logIn(register({ password: hash }, db), db), password }))

answer(User.LOGOUT, (_, { db, token }) => logOut(token, db))

answer(User.REMOVE_SELF_WITH_CAPTCHA, (captcha, call) => {
  const { user, db } = call
  checkCaptcha(captcha, call)
  const files = filesOf(user, db)
  removePerson(user, db)
  files.forEach(call.uploads.remove) // last, since deleted files cannot be restored if a later step fails
})

answer(User.WX_LOGIN, ({ code }, { db }) => {
  const weChatId = personIn(code)
  return logIn(known(weChatId, db) ?? register({ weChatId }, db), db).token
})

answer(User.HAS_AUTH, ({ code, loginIfHasAuth }, { db }) => {
  const openId = personIn(code)
  const person = loginIfHasAuth && known(openId, db)
  return { openId, ...person && { token: logIn(person, db).token } }
})

/** The simulated WeChat has no profile pictures, so each user gets one of the stock pictures. Returns its number. */
const pictureInWeChat = (code: string) => createHash('sha256').update(personIn(code)).digest()[0] % STOCK_AVATARS

/** Number of the stock picture at this address. Other addresses are refused, since the app of everybody who sees this user would load them. */
function stockPictureAt(address: string) {
  const at = Number(/\/static\/images\/avatar\/(\d+)\.png$/.exec(address)?.[1])
  return at < STOCK_AVATARS ? at : refuse('PICTURE_ERROR', '头像不存在')
}

answer(User.UPDATE_HEAD_IMG_URL, (picture, { user, db, origin }) => {
  const headImg = `/avatar/${'code' in picture ? pictureInWeChat(picture.code) : stockPictureAt(picture.headImgUrl)}.png`
  changePerson(user, { headImg }, db)
  return addresses(origin).pictures + headImg
})

answer(User.GET_USER_BONUS, (_, { user }) => user.bonus)

/** Works without a login too, because the app shows everybody how much students save. */
answer(User.USER_IS_STUDENT, (_, { visitor, envelope }) => {
  envelope.extraInfoMap = { studentCourseDiscount: String(STUDENT_COURSE_SHARE) }
  return visitor?.isStudent ? 'Y' : 'N'
})
