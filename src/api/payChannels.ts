/** An app in which orders are paid: all that the phone and the service show and say of it. */
export interface PaymentApp {
  name: string
  /** What a buyer chooses. */
  choice: string
  picture: string
  color: string
  /** By which a payment page opens the app. */
  scheme: string
  /** Where a buyer finds the number of a payment in it: the way to the bill, which the page goes on from, what to watch for, and the rows of the picture. */
  bill: { question: string, way: string, hint?: string, picture: string, rows: string[] }
  /** Its entry in the list of what is shared with others. */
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

/** What a buyer chooses from, in this order, except on iOS, where study coins pay. */
export const OFFERED_CHANNELS = { WXH5: WECHAT, ALIPAYH5: ALIPAY }

/** Every way to pay, with the app that takes the payment. Three are there only where the app runs inside WeChat. */
export const PAY_CHANNELS = { ...OFFERED_CHANNELS, WXXCX: WECHAT, WX_VIRTUAL: WECHAT, WX_VIRTUAL_IOS: WECHAT, XUEBI: undefined }

export type PayChannel = keyof typeof PAY_CHANNELS

export const PAYMENT_APPS = Object.values(OFFERED_CHANNELS)
