import { onHide, onShow } from './page'

/** The cards that a page gives to the share menu. A card for the timeline always opens the current page. */
export interface PageCards {
  chat: { title: string, path: string }
  timeline: { title: string, query: string, imageUrl?: string }
}

/** WeChat's share menu. It asks the listener for the card, and offers no sharing without a listener. */
export interface ShareMenu {
  onShareAppMessage: (listener?: () => PageCards['chat']) => void
  onShareTimeline: (listener?: () => PageCards['timeline']) => void
}

/** Gives the cards of this page to WeChat's share menu while the page is shown. Outside WeChat there is no such menu. */
export function onShare(cards: () => PageCards) {
  const { wx: menu } = globalThis as { wx?: ShareMenu }
  if (!menu) return

  onShow(() => {
    menu.onShareAppMessage(() => cards().chat)
    menu.onShareTimeline(() => cards().timeline)
  })
  onHide(() => {
    menu.onShareAppMessage()
    menu.onShareTimeline()
  })
}
