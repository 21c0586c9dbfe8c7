import { Pages } from '@/config/pages'
import { back, getCurrentPages } from '@/shell/stack'
import { route } from '@/utils/comm/core/route'

const WAYS_IN = [Pages.LOGIN, Pages.REGISTER, Pages.FORGOT_PASSWORD]

/** To where the user came from, past all the pages on which they have looked for a way in. */
export function leaveLoggedIn() {
  const pages = getCurrentPages()
  const came = pages.findLastIndex(({ record }) => !WAYS_IN.includes(record.path))
  if (came < 0) route.goMyTab()
  else back(pages.length - 1 - came)
}
