import { Pages } from '@/config/pages'
import { route } from '@/utils/comm/core/route'

/** Pages that open from a question that the AI has refused: the login page, and the order page for a search card. */
export const goLogin = () => route.toUrl(route.getLoginPage(), { param: { isAiCard: 1 } })

export const goBuy = (centerAskId: number) => route.toUrl(Pages.ORDER, { param: { orderType: 'Ask', centerAskId } })
