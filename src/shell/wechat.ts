import { deviceInfo } from './device'
import { handOver } from './handOver'
import { storage } from './storage'

/** A page of a mini-program; `type` 0 or none is its release. */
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

/** `webUrl` opens where the mini-program can't. */
interface MiniProgramCard extends Card {
  miniProgram: { id: string, path: string, webUrl: string }
}

interface WebCard extends Card {
  url: string
  summary: string
}

export type ShareCard = MiniProgramCard | WebCard

const WECHAT = '微信'

/** `localStorage.phone_wechat = false` takes WeChat off this phone; without the record it is there. */
export const isWeChatInstalled = () => storage.get('phone_wechat') !== false

/** Good for one login. The part before the dot stays, so that the service knows the person again. */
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

/** The code of an authorisation; null when the user refuses or has no WeChat. */
export const authorizeWeChat = () => askForCode('申请使用你的微信身份登录')

/** The code by which the service finds the user's open id; null as above. */
export const weChatLoginCode = () => askForCode('申请获取你的微信标识')

/** False without WeChat; else true once the user is back. */
export async function launchMiniProgram({ id, path, type = 0 }: MiniProgram): Promise<boolean> {
  if (!isWeChatInstalled()) return false

  // the page that would open there talks to the service by itself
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

/** This app plays the mini-program too. */
const linkOf = (card: ShareCard) => 'miniProgram' in card ? `${location.origin}/#/${card.miniProgram.path.replace(/^\//, '')}` : card.url

/** True when the card was sent. */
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
