export interface WeChatSystemInfo {
  platform: string
  /** Such as "iOS 17.4". */
  system: string
  /** Version of WeChat itself. */
  version: string
  /** Version of the library that runs mini-programs. */
  SDKVersion: string
}

interface Outcome<Reply> {
  success: (reply: Reply) => void
  fail: (failure: { errMsg?: string }) => void
}

/** The functions that WeChat offers to a mini-program. */
export interface WeChatHost {
  getSystemInfo: (outcome: Outcome<WeChatSystemInfo>) => void
  getSystemInfoSync: () => WeChatSystemInfo
  canIUse: (name: string) => boolean
  requestVirtualPayment: (order: Outcome<unknown> & Record<string, unknown>) => void
}

/** Throws when the app does not run inside WeChat. */
export function weChatHost(): WeChatHost {
  const { wx } = globalThis as { wx?: WeChatHost }
  if (!wx) throw new Error('应用不在微信小程序中运行')
  return wx
}
