import { User } from '@/api'
import type { AccountLogin } from '@/api/user'
import { hideLoading, showLoading } from '@/shell/notice'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { savedLoginStore } from '@/utils/bus/my/savedLoginStore'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** Logs in with the password that has just been set. `message` is the text of the service's reply. */
export async function logInAnew(login: AccountLogin) {
  showLoading({ title: '请稍等', mask: true })
  const reply = await $req.post(User.LOGIN, login)
  const user = reply.resultCode === 'SUCCESS' ? reply.model : null
  await savedLoginStore.renew([login.username, user?.userName], login.password)
  if (user) await loginHelper.refreshUser(user)
  hideLoading()
  return { isLoggedIn: !!user, message: reply.resultMsg }
}

export const tell = (content: string) => layer.showModal({ title: '提示', content, showCancel: false })

export const tellLoginFailed = () => tell('抱歉，密码修改成功，但登录失败，请跳转登录页登录')
