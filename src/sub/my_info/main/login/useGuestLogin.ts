import { User } from '@/api'
import type { AccountLogin, GuestAccount, LoginRecord } from '@/api/user'
import { unkeptGuest } from '@/features/account/unkeptGuest'
import { hideLoading, showLoading, showModal } from '@/shell/notice'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { savedLoginStore } from '@/utils/bus/my/savedLoginStore'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

interface GuestLogin {
  isAiCard: number
  complete: (login: LoginRecord) => Promise<boolean>
  onCreated: (guest: GuestAccount) => void
  /** Called if the phone knows the account, but has no valid password for it. */
  askPassword: (username: string) => void
}

const showWait = () => showLoading({ title: '请稍等', mask: true })

/** Returns a function for the login by one tap, to the phone's last account or a new guest account. It returns true if the page will close. */
export function useGuestLogin({ isAiCard, complete, onCreated, askPassword }: GuestLogin) {
  async function asBefore({ username, password }: AccountLogin) {
    const { resultCode, resultMsg, model } = await $req.post(User.LOGIN, { username, password, isAiCard })
    if (resultCode === 'SUCCESS' && model) return complete(model)

    if (resultCode === 'fails') layer.info(resultMsg) // the request has failed, so the stored password may still be right
    else askPassword(username)
    return false
  }

  async function createGuest() {
    showWait()
    const { resultCode, resultMsg, model } = await $req.post(User.VISITOR_LOGIN, {
      timestamp: Date.now(),
      tclassId: $cache.getExamClass()?.tid ?? 0,
      ...loginHelper.getPromotParam(),
    })
    if (resultCode === 'SUCCESS' && model) {
      $cache.setUserInfo(model)
      if (!await savedLoginStore.save({ ...model, username: model.userName })) unkeptGuest.remember(model.userName)
      onCreated(model)
    } else if (resultMsg) {
      layer.info(resultMsg)
    }
  }

  /** Asks first, because a new account does not have the purchases of the last one. */
  function wantsNewAccount(lastName: string) {
    hideLoading()
    return showModal({
      title: '登录上次的账号？',
      content: `当前浏览器无法记住密码。已购内容都在账号 ${lastName} 中，新账号无法使用。`,
      cancelText: '输入密码',
      confirmText: '注册新账号',
    })
  }

  return async () => {
    showWait()
    const saved = await savedLoginStore.load()
    if (saved) return asBefore(saved)

    const lastName = unkeptGuest.name()
    if (lastName && !await wantsNewAccount(lastName)) askPassword(lastName)
    else await createGuest()
    return false
  }
}
