import { handOver } from './handOver'
import { overlays } from './overlays'
import type { PageCards, ShareMenu } from './shareMenu'
import ShareMenuButton from './ShareMenuButton.vue'
import { readSystemInfo } from './system'
import type { WeChatHost, WeChatSystemInfo } from './weChatHost'

const WECHAT = '微信'

function getSystemInfoSync(): WeChatSystemInfo {
  const { platform, system } = readSystemInfo()
  return { platform, system, version: '8.0.70', SDKVersion: '3.7.0' }
}

const requestVirtualPayment: WeChatHost['requestVirtualPayment'] = async ({ success, fail, ...details }) => {
  const { answer } = await handOver({
    to: WECHAT,
    title: '虚拟支付',
    details,
    answers: [{ id: 'cancel', text: '取消' }, { id: 'pay', text: '支付', main: true }],
  })
  if (answer === 'pay') success({ errMsg: 'requestVirtualPayment:ok' })
  else fail({ errMsg: 'requestVirtualPayment:fail cancel' })
}

const share = ({ title, path }: PageCards['chat']) => handOver({
  to: WECHAT,
  title: '发送给朋友',
  details: { 标题: title, 页面: path },
  link: `${location.origin}/#/${path.replace(/^\//, '')}`,
  answers: [{ id: 'cancel', text: '取消' }, { id: 'send', text: '发送', main: true }],
  away: true,
})

/** The menu's button is there while the page has a card. */
const onShareAppMessage: ShareMenu['onShareAppMessage'] = (card) => {
  if (card) overlays.set('share menu', { component: ShareMenuButton, props: { onClick: () => share(card()) } })
  else overlays.delete('share menu')
}

/** Stands in for WeChat around a mini-program, unless the real one is there. Its menu shares to chats only. */
export function playWeChatHost() {
  const host = globalThis as { wx?: WeChatHost & ShareMenu }
  host.wx ??= {
    getSystemInfoSync,
    getSystemInfo: ({ success }) => success(getSystemInfoSync()),
    canIUse: name => name === 'requestVirtualPayment',
    requestVirtualPayment,
    onShareAppMessage,
    onShareTimeline() {},
  }
}
