import { Pages } from '@/config/pages'
import { back, getCurrentPages } from '@/shell/stack'
import { route } from '@/utils/comm/core/route'

const WAYS_IN = [Pages.LOGIN, Pages.REGISTER, Pages.FORGOT_PASSWORD]

/** Goes back to the page before all login, register and password pages that the user has opened. */
export function leaveLoggedIn() {
  const pages = getCurrentPages()
  const came = pages.findLastIndex(({ record }) => !WAYS_IN.includes(record.path))
  if (came < 0) route.goMyTab()
  else back(pages.length - 1 - came)
}
