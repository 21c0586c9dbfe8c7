/** An app in which users pay their orders, with all texts and pictures about it that app and service show. */
export interface PaymentApp {
  name: string
  /** The name that buyers see in the list of ways to pay. */
  choice: string
  picture: string
  color: string
  /** The URL scheme with which a payment page opens the app. */
  scheme: string
  /** Explains how buyers find the number of a payment: the way to the bill, a hint, and the rows in the picture of a bill. */
  bill: { question: string, way: string, hint?: string, picture: string, rows: string[] }
  /** The entry about this app in the list of data that is shared with others. */
  shared: [name: string, text: string]
}

const WECHAT: PaymentApp = {
  name: '微信支付',
  choice: '微信支付',
  picture: '/souti/so_buy_wetchat.png',
  color: '#067d42',
  scheme: 'weixin:',
  bill: {
    question: '微信支付的订单如何找回？',
    way: '打开你的微信，在“我的”里面点击“支付”进入支付界面，点击“钱包”进入下一级页面，然后点击页面右上角的“账单”按钮，在这里可以查看到近期的所有交易记录',
    picture: '/my/checkN_img1.png',
    rows: ['支付方式', '交易单号', '商户单号'],
  },
  shared: ['微信', '用途：微信登录、分享和支付。共享的信息：授权标识、订单号和金额。'],
}

const ALIPAY: PaymentApp = {
  name: '支付宝',
  choice: '支付宝支付',
  picture: '/souti/so_buy_alipay.png',
  color: '#1268dc',
  scheme: 'alipays:',
  bill: {
    question: '支付宝支付的订单如何找回？',
    way: '打开你的支付宝，在“我的”里面点击“账单”进入账单页',
    hint: '特别需要注意的是，需要点击如下图所示的“更多”才会显示交易单号与商户单号',
    picture: '/my/checkN_img2.png',
    rows: ['更多', '交易单号', '商户单号'],
  },
  shared: ['支付宝', '用途：支付订单。共享的信息：订单号和金额。'],
}

/** The ways to pay that buyers can choose, in this order. On iOS, buyers pay with study coins instead. */
export const OFFERED_CHANNELS = { WXH5: WECHAT, ALIPAYH5: ALIPAY }

/** Every way to pay, with the app that takes the payment. WXXCX and both WX_VIRTUAL exist only inside WeChat. */
export const PAY_CHANNELS = { ...OFFERED_CHANNELS, WXXCX: WECHAT, WX_VIRTUAL: WECHAT, WX_VIRTUAL_IOS: WECHAT, XUEBI: undefined }

export type PayChannel = keyof typeof PAY_CHANNELS

export const PAYMENT_APPS = Object.values(OFFERED_CHANNELS)
