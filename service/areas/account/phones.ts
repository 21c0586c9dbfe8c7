/** Requests that are confirmed by a code by SMS: to register an account, or to bind a phone to an existing one. */
import { User } from '@/api'
import type { PhoneProof } from '@/api/user'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { answer, answerAfter, refuse, refuseShape } from '../../http/answer'
import { checkCaptcha } from './captcha'
import { logIn } from './logins'
import { mergeInto } from './ownership'
import { findRetrieval } from './newPasswords'
import { hashNew } from './passwords'
import { changePerson, ownerOfPhone, personCalled } from './people'
import { gifts, register } from './registration'
import { checkCode, sendCode } from './smsCodes'

function checkIsFree(phone: string, db: Db) {
  if (personCalled(phone, db)) refuse('PHONE_USED', '该手机号已注册，请直接登录')
}

/** Refuses the request unless the user is logged in or has just found the account by a payment. */
const checkAsker = (retrieveToken: string, call: Call) => findRetrieval(retrieveToken, call.db) ?? call.user

answer(User.GET_SMSVERIF_CODE, ({ module, phone, captchaToken, inputCode, retrieveToken = '' }, call) => {
  const { db } = call
  if (module === 'register') {
    checkCaptcha({ captchaToken, inputCode }, call)
    checkIsFree(phone, db)
  } else if (module === 'retrievePassword') {
    ownerOfPhone(phone, db)
  } else if (module === 'bind') {
    checkAsker(retrieveToken, call)
  } else {
    refuseShape()
  }
  sendCode(phone, module, db)
})

answerAfter(User.REGISTER, hashNew, (registration, call, password) => {
  const { phone } = registration
  checkCode(registration, 'register', call)
  checkIsFree(phone, call.db)
  const person = register({ phone, password }, call.db)
  return { ...logIn(person, call.db), registerGift: gifts.length > 0, registerGiftDesp: gifts.join(',') }
})

answer(User.USERHAS_PHONE, (_, { user: { phone } }) => phone ? { hasPhone: true, phone } : { hasPhone: false })

/** Binds a free phone to the user. If the phone belongs to somebody else, returns that person and changes nothing. */
function bind(proof: PhoneProof, call: Call) {
  const { user, db } = call
  if (user.phone === proof.phone) return undefined // a repeated request, because the first reply was lost
  if (user.phone) refuse('PHONE_ERROR', '已绑定手机号，如需更换请联系客服')

  checkCode(proof, 'bind', call)
  const holder = personCalled(proof.phone, db)
  if (!holder) changePerson(user, { phone: proof.phone }, db)
  return holder
}

answer(User.BIND_PHONE, (proof, call) => {
  if (bind(proof, call)) refuse('USED', '该手机号已绑定其他账号')
})

answer(User.BIND_MERGIN_PHONE, (ask, call) => {
  const { user, db } = call
  const holder = bind(ask, call)
  if (!holder) return { uid: user.uid, username: user.userName }
  if (ask.isForce !== 1) refuse('USED', '该手机号已绑定其他账号', { username: holder.userName })

  const merged = mergeInto(holder, user, db)
  call.envelope.extraInfoMap = { token: logIn(merged, db).token }
  return { uid: merged.uid, username: merged.userName }
})
