import type { PayChannel } from '@/api/orders'

/** What a buyer chooses from, except on iOS, where coins pay. */
export const CHANNELS: { code: PayChannel, text: string, picture: string }[] = [
  { code: 'WXH5', text: '微信支付', picture: '/souti/so_buy_wetchat.png' },
  { code: 'ALIPAYH5', text: '支付宝支付', picture: '/souti/so_buy_alipay.png' },
]
