/*
 * Logs people in by password, as a guest or through WeChat, and tells the app about the account
 * and its rights. Whichever way is taken, it ends in `logIn`, which gives the token for later
 * requests. Wrong passwords are counted for each device in `state.failedLogins`, and that count
 * decides whether `PRE_LOGIN` asks for a captcha. The handlers that read `user` refuse whoever
 * isn't logged in.
 */
import { User } from '@/api'
import { isPassword, logIn, logOut } from '../accounts'
import { addresses } from '../addresses'
import { answer, refuse } from '../answer'
import { checkCaptcha, newCaptcha } from '../captcha'
import { classById } from '../catalogue'
import { register, registerGuest } from '../registration'
import { rightsTo, searchCosts, searchesLeft } from '../rights'
import type { State } from '../state'
import { dateTime } from '../time'

/** WeChat's codes differ each time; what stands before the dot is the person. */
const personIn = (code: string) => code.split('.')[0]
const known = (weChatId: string, { people }: State) => people.find(person => person.weChatId === weChatId)

/** So many wrong passwords in a row, and the next login needs a captcha. */
const FAILURES = 3
/**
 * Counted from the latest failure, since each new one moves the end.
 */
const FAILURES_COUNT_FOR = 30 * 60_000

const failuresOf = (deviceId: string, { failedLogins }: State) => {
  const failed = failedLogins[deviceId]
  // A count that has run out reads as 0, so the next failure starts again at 1 although the old
  // entry is still stored.
  return failed && failed.until > Date.now() ? failed.count : 0
}

const needsCaptcha = (deviceId: string, state: State) => failuresOf(deviceId, state) >= FAILURES

answer(User.GET_CAPTCHA_CODE, (_, { state }) => newCaptcha(state))

answer(User.PRE_LOGIN, (_, { state, deviceId }) => ({ inputCaptcha: needsCaptcha(deviceId, state) }))

answer(User.LOGIN, ({ username, password, openCaptcha, ...captcha }, { state, deviceId }) => {
  if (openCaptcha && needsCaptcha(deviceId, state)) checkCaptcha(captcha, state)

  const person = state.people.find(({ userName, phone }) => username === userName || username === phone)
  // An unknown name and a wrong password get the same refusal and count alike.
  if (!person || !isPassword(password, person.password)) {
    const count = failuresOf(deviceId, state) + 1
    state.failedLogins[deviceId] = { count, until: Date.now() + FAILURES_COUNT_FOR }
    refuse('LOGIN_ERROR', '账号或密码错误')
  }
  delete state.failedLogins[deviceId]
  return logIn(person, state)
})

answer(User.VISITOR_LOGIN, (_, { state }) => {
  const { guest, password } = registerGuest(state)
  return { ...logIn(guest, state), password }
})

answer(User.LOGOUT, (_, { state, token }) => logOut(token, state))

answer(User.WX_LOGIN, ({ code }, { state }) => {
  const weChatId = personIn(code) || refuse('CODE_ERROR', '微信授权已失效，请重试')
  // The first login with a WeChat id creates its account; later ones find it again.
  return logIn(known(weChatId, state) ?? register({ weChatId }, state), state).token
})

answer(User.HAS_AUTH, ({ code, loginIfHasAuth }, { state }) => {
  const openId = personIn(code) || refuse('CODE_ERROR', '微信授权已失效，请重试')
  const person = loginIfHasAuth && known(openId, state)
  // Spreading undefined or false adds nothing, so the token is missing unless a login was asked
  // for and an account is known.
  return { openId, ...person && { token: logIn(person, state).token } }
})

answer(User.GET_USER_INFO, (_, { user, state, envelope }) => {
  const { uid, userName, phone, headImg, oldUserId, weChatId } = user
  const left = searchesLeft(user, state)
  const cards = rightsTo('card', user, state)
  // The values are sent as strings, flags and numbers too. The 0 in `Math.max` covers a user
  // without cards, for whom it would otherwise give -Infinity.
  envelope.extraInfoMap = {
    isAskMember: String(cards.length > 0),
    askMemberExpireTime: String(Math.max(0, ...cards.map(({ until }) => until))),
    askCount: String(left),
    canPhotoSearch: String(left >= searchCosts.photo),
    canVoiceSearch: String(left >= searchCosts.voice),
    wxbind: weChatId ? 'Y' : 'N',
  }
  return { uid, userName, phone, headImg, extendMap: { oldUserId } }
})

answer(User.AREA_LIST, (_, { user, state }) => rightsTo('bank', user, state).map(({ productId, until }) => ({
  tclassId: productId,
  tclassPath: classById(productId)?.classPath ?? '',
  endTime: dateTime(until),
})))

answer(User.USER_IS_STUDENT, (_, { user }) => user.isStudent ? 'Y' : 'N')

const CUSTOMER_SERVICE = 1

answer(User.GET_H5_URL, ({ param }, { envelope, origin }) => {
  // The address travels in the message, not in the model; for other types the message stays empty.
  if (Number(param.urlType) === CUSTOMER_SERVICE) envelope.resultMsg = addresses(origin).customerService
})
