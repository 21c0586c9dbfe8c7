import { Pages } from '@/config/pages'
import { route } from '@/utils/comm/core/route'

/** The ways on from a question that the AI has refused. */
export const goLogin = () => route.toUrl(route.getLoginPage(), { param: { isAiCard: 1 } })

export const goBuy = (centerAskId: number) => route.toUrl(Pages.ORDER, { param: { orderType: 'Ask', centerAskId } })
