import { User } from '@/api'
import { isPassword, logIn, logOut } from '../accounts'
import { addresses } from '../addresses'
import { answer, refuse } from '../answer'
import { classById } from '../catalogue'
import { rightsTo, searchesLeft } from '../rights'
import type { State } from '../state'
import { nextId } from '../state'
import { dateTime } from '../time'

/** WeChat's codes differ each time; what stands before the dot is the person. */
const personIn = (code: string) => code.split('.')[0]
const known = (weChatId: string, { people }: State) => people.find(person => person.weChatId === weChatId)

/** A photo search costs two searches, as does one by voice. */
const MEDIA_SEARCH = 2

answer(User.LOGIN, ({ username, password }, { state }) => {
  const person = state.people.find(({ userName, phone }) => username === userName || username === phone)
  if (!person || !isPassword(password, person.password)) refuse('LOGIN_ERROR', '账号或密码错误')

  return logIn(person, state)
})

answer(User.LOGOUT, (_, { state, token }) => logOut(token, state))

answer(User.WX_LOGIN, ({ code }, { state }) => {
  const weChatId = personIn(code) || refuse('CODE_ERROR', '微信授权已失效，请重试')
  let person = known(weChatId, state)
  if (!person) {
    const uid = nextId(state)
    person = { uid, userName: `THZ${uid}`, weChatId }
    state.people.push(person)
  }
  return logIn(person, state).token
})

answer(User.HAS_AUTH, ({ code, loginIfHasAuth }, { state }) => {
  const openId = personIn(code) || refuse('CODE_ERROR', '微信授权已失效，请重试')
  const person = loginIfHasAuth && known(openId, state)
  return { openId, ...person && { token: logIn(person, state).token } }
})

answer(User.GET_USER_INFO, (_, { user, state, envelope }) => {
  const { uid, userName, phone, headImg, oldUserId, weChatId } = user
  const left = searchesLeft(user, state)
  const cards = rightsTo('card', user, state)
  envelope.extraInfoMap = {
    isAskMember: String(cards.length > 0),
    askMemberExpireTime: String(Math.max(0, ...cards.map(({ until }) => until))),
    askCount: String(left),
    canPhotoSearch: String(left >= MEDIA_SEARCH),
    canVoiceSearch: String(left >= MEDIA_SEARCH),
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
  if (Number(param.urlType) === CUSTOMER_SERVICE) envelope.resultMsg = addresses(origin).customerService
})
