import { shallowRef } from 'vue'
import { User } from '@/api'
import type { Account } from '@/api/user'
import { frameOut } from '@/shell/frame'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const readLogin = () => $cache.getUserInfo()?.token

/** What the phone itself knows of who is logged in: not whether they have a phone number. */
function readKnown(): Account | undefined {
  const user = $cache.getUserInfo()
  return user?.token ? { uid: user.userId, userName: user.userName } : undefined
}

/** Who buys on this page, read afresh on each show: the user may come back with another login. */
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
