import { User } from '@/api'
import { useBusy } from '@/composables/useBusy'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { ALL_MODULES, globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'

/** Ends the login on this phone, whatever the service says to it, and leaves the page. */
export function useLogOut() {
  const { leave } = usePage()
  return useBusy(async () => {
    await $req.post(User.LOGOUT)
    globalData.refreshModule = ALL_MODULES
    $cache.loginOut()
    leave()
  })
}
