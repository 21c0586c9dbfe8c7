import { route } from '@/utils/comm/core/route'

/** The ways on from a question that the AI has refused. */
export const goLogin = () => route.toUrl(route.getLoginPage(), { param: { isAiCard: 1 } })

export const goBuy = (centerAskId: number) => route.toUrl('/sub/main/main/orderPay/orderPay', { param: { orderType: 'Ask', centerAskId } })
