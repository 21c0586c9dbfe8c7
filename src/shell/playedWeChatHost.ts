import { handOver } from './handOver'
import { overlays } from './overlays'
import type { PageCards, ShareMenu } from './shareMenu'
import ShareMenuButton from './ShareMenuButton.vue'
import { topPage } from './stack'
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
    onBack: 'cancel',
  })
  if (answer === 'pay') success({ errMsg: 'requestVirtualPayment:ok' })
  else fail({ errMsg: 'requestVirtualPayment:fail cancel' })
}

const share = (to: string, { title, path }: PageCards['chat']) => handOver({
  to: WECHAT,
  title: to,
  details: { 标题: title, 页面: path },
  link: `${location.origin}/#/${path.replace(/^\//, '')}`,
  answers: [{ id: 'cancel', text: '取消' }, { id: 'send', text: '发送', main: true }],
  onBack: 'cancel',
  away: true,
})

let timelineCard: (() => PageCards['timeline']) | undefined

async function openMenu(chatCard: () => PageCards['chat']) {
  const { answer } = await handOver({
    to: WECHAT,
    title: '小程序菜单',
    answers: [{ id: 'chat', text: '发送给朋友' }, { id: 'timeline', text: '分享到朋友圈' }, { id: 'cancel', text: '取消' }],
    onBack: 'cancel',
  })
  if (answer === 'chat') await share('发送给朋友', chatCard())
  if (answer === 'timeline' && timelineCard) {
    const { title, query } = timelineCard()
    await share('分享到朋友圈', { title, path: `${topPage.value!.record.path}?${query}` })
  }
}

/** Shows the button of the WeChat menu while the page can be shared. */
const onShareAppMessage: ShareMenu['onShareAppMessage'] = (card) => {
  if (card) overlays.set('share menu', { component: ShareMenuButton, props: { onClick: () => openMenu(card) } })
  else overlays.delete('share menu')
}

/** Imitates WeChat around a mini-program, unless the app runs in the real WeChat. */
export function playWeChatHost() {
  const host = globalThis as { wx?: WeChatHost & ShareMenu }
  host.wx ??= {
    getSystemInfoSync,
    getSystemInfo: ({ success }) => success(getSystemInfoSync()),
    canIUse: name => name === 'requestVirtualPayment',
    requestVirtualPayment,
    onShareAppMessage,
    onShareTimeline: card => timelineCard = card,
  }
}
