import { onHide, onShow } from './page'

/** What a page gives the share menu for a chat, and for the timeline, where the page is always the open one. */
export interface PageCards {
  chat: { title: string, path: string }
  timeline: { title: string, query: string, imageUrl?: string }
}

/** It asks the listener for its card, and offers no share without one. */
export interface ShareMenu {
  onShareAppMessage: (listener?: () => PageCards['chat']) => void
  onShareTimeline: (listener?: () => PageCards['timeline']) => void
}

/** Gives WeChat's share menu the cards of this page while it shows. Outside WeChat there is no such menu. */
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
