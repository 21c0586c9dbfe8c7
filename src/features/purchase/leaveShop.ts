import { back } from '@/shell/stack'
import { route } from '@/utils/comm/core/route'

/** Back to where the buyer came from; a page that stands alone leads to the banks. */
export function leaveShop() {
  if (!back()) route.goExamHome()
}
