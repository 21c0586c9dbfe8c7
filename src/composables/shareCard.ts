import { siteConfig } from '@/config/siteConfig'
import type { ShareCard } from '@/shell/wechat'
import { shareToWeChat } from '@/shell/wechat'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import { route } from '@/utils/comm/core/route'

interface Shared {
  title: string
  /** By default the app's own. */
  picture?: string
  /** The page that the card opens in the mini-program; without one it opens the app's web site. */
  path?: string
  /** Another web page than the site's first. */
  url?: string
  /** What a card of the web site says below its title. */
  summary?: string
}

const QUESTIONS = {
  chat: '即将打开微信分享给好友，是否同意？',
  timeline: '即将打开微信分享到朋友圈，是否同意？',
}

/** Hands a card to WeChat at once; nobody looks at what becomes of it. */
export function sendCard(to: ShareCard['to'], { title, picture, path, url, summary = title }: Shared) {
  const { shareUrl = '', shareImg = '' } = appConfigHelper.getMenus().menus.param ?? {}
  const card = { to, title, picture: picture ?? shareImg }
  void shareToWeChat(path
    ? { ...card, miniProgram: { id: siteConfig.appWxCode, path, webUrl: shareUrl } }
    : { ...card, url: url ?? shareUrl, summary })
}

/** The same once the user agrees; true from then on. */
export async function shareCard(to: ShareCard['to'], shared: Shared): Promise<boolean> {
  const agrees = await route.thirdJumpTip(QUESTIONS[to])
  if (agrees) sendCard(to, shared)
  return agrees
}
