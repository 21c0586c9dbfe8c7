import { onHide, onShow } from './page'
import type { PageCards } from './weChatHost'
import { findWeChatHost } from './weChatHost'

/** Gives WeChat's share menu the cards of this page while it shows. Outside WeChat there is no such menu. */
export function onShare(cards: () => PageCards) {
  const host = findWeChatHost()
  if (!host) return

  onShow(() => {
    host.onShareAppMessage(() => cards().chat)
    host.onShareTimeline(() => cards().timeline)
  })
  onHide(() => {
    host.onShareAppMessage()
    host.onShareTimeline()
  })
}
