import { brand } from '@/config/brand'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'
import type { Dialog } from '@/utils/comm/core/dialog'
import { route } from '@/utils/comm/core/route'

interface CardOffer {
  /** Id of the question whose answer the user wants. */
  centerAskId?: number
  sourcePage?: string
}

/** Opens the page that sells search cards. The current page stays below it, and shows again after the purchase. */
export const buyCard = ({ centerAskId = 0, sourcePage }: CardOffer = {}) => route.toUrl(brand.hasCardPage
  ? addQuery(Pages.CARD_SHOP, { centerAskId })
  : addQuery(Pages.ORDER, { orderType: 'Ask', centerAskId, sourcePage }))

/** Offers a search card to a user who has no searches left. Returns true if the user opens the order page. */
export async function askCardDialog(dialog: Dialog, offer?: CardOffer): Promise<boolean> {
  const answer = await dialog.ask({
    content: '对不起，您的搜题次数已用尽或权限不足，如需使用请先购买搜题卡',
    confirmText: '立即购买',
    payTipType: 'ask',
  })
  if (answer !== 'confirm') return false

  buyCard(offer)
  return true
}
