import { siteConfig } from '@/config/siteConfig'
import type { ShareCard } from '@/shell/wechat'
import { shareToWeChat } from '@/shell/wechat'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import { route } from '@/utils/comm/core/route'

interface Shared {
  title: string
  /** Address of the picture; by default the app's own picture. */
  picture?: string
  /** The page that the card opens in the mini-program. Without a path, the card opens the app's web site. */
  path?: string
  /** Opens this web page in place of the site's first page. */
  url?: string
  /** The text below the title, on cards for the web site. */
  summary?: string
}

const QUESTIONS = {
  chat: '即将打开微信分享给好友，是否同意？',
  timeline: '即将打开微信分享到朋友圈，是否同意？',
}

/** Hands a card to WeChat at once, and does not wait for the outcome. */
export function sendCard(to: ShareCard['to'], { title, picture, path, url, summary = title }: Shared) {
  const { shareUrl = '', shareImg = '' } = appConfigHelper.getMenus().menus.param ?? {}
  const card = { to, title, picture: picture ?? shareImg }
  void shareToWeChat(path
    ? { ...card, miniProgram: { id: siteConfig.appWxCode, path, webUrl: shareUrl } }
    : { ...card, url: url ?? shareUrl, summary })
}

/** Calls `sendCard` if the user agrees, and returns whether they did. */
export async function shareCard(to: ShareCard['to'], shared: Shared): Promise<boolean> {
  const agrees = await route.thirdJumpTip(QUESTIONS[to])
  if (agrees) sendCard(to, shared)
  return agrees
}
