import { shallowRef } from 'vue'
import { User } from '@/api'
import type { Account } from '@/api/user'
import { frameOut } from '@/shell/frame'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const readLogin = () => $cache.getUserInfo()?.token

/** The phone's own data about the user, without the phone number. */
function readKnown(): Account | undefined {
  const user = $cache.getUserInfo()
  return user?.token ? { uid: user.userId, userName: user.userName } : undefined
}

/** The user who buys on this page. Read again each time the page shows, because another user may have logged in. */
export function useBuyer() {
  const buyer = shallowRef(readKnown())

  onShow(async () => {
    const login = readLogin()
    if (buyer.value?.uid !== $cache.getUserInfo()?.userId) buyer.value = readKnown()
    if (!login) return

    await frameOut()
    const { resultCode, model } = await $req.post(User.GET_USER_INFO)
    const isRefused = resultCode !== 'SUCCESS' && resultCode !== 'fails'
    if (isRefused && readLogin() === login) $cache.loginOut()
    if (readLogin() !== login) buyer.value = readKnown()
    else if (model) buyer.value = { ...model, phone: model.phone ?? '' }
  })

  return buyer
}
