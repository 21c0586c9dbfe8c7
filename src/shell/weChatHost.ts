export interface WeChatSystemInfo {
  platform: string
  /** Such as "iOS 17.4". */
  system: string
  /** Of WeChat itself. */
  version: string
  /** Of the library that mini-programs run on. */
  SDKVersion: string
}

interface Outcome<Reply> {
  success: (reply: Reply) => void
  fail: (failure: { errMsg?: string }) => void
}

/** What a page gives the share menu for a chat, and for the timeline, where the page is always the open one. */
export interface PageCards {
  chat: { title: string, path: string }
  timeline: { title: string, query: string, imageUrl?: string }
}

/** What WeChat offers to an app that runs inside it as a mini-program. */
export interface WeChatHost {
  getSystemInfo: (outcome: Outcome<WeChatSystemInfo>) => void
  getSystemInfoSync: () => WeChatSystemInfo
  canIUse: (name: string) => boolean
  requestVirtualPayment: (order: Outcome<unknown> & Record<string, unknown>) => void
  /** The share menu asks the listener for its card; without one it offers no share. */
  onShareAppMessage: (listener?: () => PageCards['chat']) => void
  onShareTimeline: (listener?: () => PageCards['timeline']) => void
}

export const findWeChatHost = () => (globalThis as { wx?: WeChatHost }).wx

/** Throws when the app does not run inside WeChat. */
export function weChatHost(): WeChatHost {
  const wx = findWeChatHost()
  if (!wx) throw new Error('应用不在微信小程序中运行')
  return wx
}
