import { deviceInfo } from './device'
import { handOver } from './handOver'
import { storage } from './storage'

/** A page of a mini-program. `type` 0, which is also the default, is the released version. */
export interface MiniProgram {
  id: string
  path: string
  type?: number | string
}

interface Card {
  to: 'chat' | 'timeline'
  title: string
  picture: string
}

/** `webUrl` opens on phones that cannot open the mini-program. */
interface MiniProgramCard extends Card {
  miniProgram: { id: string, path: string, webUrl: string }
}

interface WebCard extends Card {
  url: string
  summary: string
}

export type ShareCard = MiniProgramCard | WebCard

const WECHAT = '微信'

/** `localStorage.phone_wechat = false` imitates a phone without WeChat. By default, WeChat is installed. */
export const isWeChatInstalled = () => storage.get('phone_wechat') !== false

/** A code for one login. The part before the dot never changes, so that the service recognises the person. */
const newCode = () => `${deviceInfo().deviceId}.${Date.now()}`

async function askForCode(title: string): Promise<string | null> {
  if (!isWeChatInstalled()) return null

  const { answer } = await handOver({
    to: WECHAT,
    title,
    answers: [{ id: 'refuse', text: '拒绝' }, { id: 'allow', text: '同意', main: true }],
    onBack: 'refuse',
  })
  return answer === 'allow' ? newCode() : null
}

/** Returns the code of a login with WeChat, or null when the user refuses or has no WeChat. */
export const authorizeWeChat = () => askForCode('申请使用你的微信身份登录')

/** Returns the code with which the service finds the user's open id, or null when the user refuses or has no WeChat. */
export const weChatLoginCode = () => askForCode('申请获取你的微信标识')

/** Opens a mini-program. Returns false without WeChat, and true when the user has come back. */
export async function launchMiniProgram({ id, path, type = 0 }: MiniProgram): Promise<boolean> {
  if (!isWeChatInstalled()) return false

  // in place of the mini-program's page, which would send this request itself
  void fetch(`/service/wechat/${path}`, { method: 'POST' }).catch(() => {})
  await handOver({
    to: WECHAT,
    title: '打开小程序',
    details: { 小程序: id, 页面: path, 版本: type },
    answers: [{ id: 'return', text: '返回应用', main: true }],
    onBack: 'return',
    away: true,
  })
  return true
}

const detailsOf = (card: ShareCard) => 'miniProgram' in card
  ? { 小程序: card.miniProgram.id, 页面: card.miniProgram.path, 备用网址: card.miniProgram.webUrl }
  : { 网址: card.url, 摘要: card.summary }

/** The link in a card. This app also imitates the mini-program, so cards of the mini-program open this app. */
const linkOf = (card: ShareCard) => 'miniProgram' in card ? `${location.origin}/#/${card.miniProgram.path.replace(/^\//, '')}` : card.url

/** Returns true when the card was sent. */
export async function shareToWeChat(card: ShareCard): Promise<boolean> {
  if (!isWeChatInstalled()) return false

  const { answer } = await handOver({
    to: WECHAT,
    title: card.to === 'chat' ? '发送给朋友' : '分享到朋友圈',
    details: { 标题: card.title, 图片: card.picture, ...detailsOf(card) },
    link: linkOf(card),
    answers: [{ id: 'cancel', text: '取消' }, { id: 'send', text: '发送', main: true }],
    onBack: 'cancel',
    away: true,
  })
  return answer === 'send'
}
