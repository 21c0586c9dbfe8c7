import { back } from '@/shell/stack'
import { route } from '@/utils/comm/core/route'

/** Goes back to the page before the purchase, or opens the bank home if there is no such page. */
export function leaveShop() {
  if (!back()) route.goExamHome()
}
