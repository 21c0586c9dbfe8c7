import type { LoginRecord } from '@/api/user'
import { brand } from '@/config/brand'
import { Pages } from '@/config/pages'
import { onShow, usePage } from '@/shell/page'
import { back } from '@/shell/stack'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { ALL_MODULES, globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { route } from '@/utils/comm/core/route'

const PHONE_PAGE = `${Pages.BIND_PHONE}?pageSource=login`

/** The last step of every login: stores and completes the login, and returns to the page from which the user came. */
export function useLoginEnd({ pagesBack }: { pagesBack: number }) {
  const { after, isTop } = usePage()
  let leave: (() => void) | undefined

  function goBack() {
    if (!back(pagesBack)) route.toRoute(route.getExamHome(), 3)
  }

  /** Returns true when the page is about to close. */
  async function complete(login: Partial<LoginRecord>, { isSilent = false } = {}): Promise<boolean> {
    const { model: user, resultMsg } = await loginHelper.refreshUser(login)
    if (!user) {
      layer.info(resultMsg || '登录失败')
      return false
    }
    globalData.refreshModule = ALL_MODULES
    if (!isSilent) layer.success('登录成功')
    leave = brand.bindsPhone && !user.phone ? () => route.toRoute(PHONE_PAGE, 1) : goBack
    after(1000, () => isTop() && leave?.())
    return true
  }

  // closes this page now, if another page was on top when it should have closed
  onShow(() => leave?.())

  return complete
}
