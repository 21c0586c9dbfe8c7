/*
 * Runs the payment checks and the payment against a fake `wx` global, which stands for WeChat on a
 * certain phone. `runInWeChat` starts from an iPhone that meets all conditions, and each case
 * changes just what it is about. Without that call there is no fake host, which is how the case
 * outside WeChat works.
 */
import { afterEach, expect, it, vi } from 'vitest'
import type { WeChatHost, WeChatSystemInfo } from '@/shell/weChatHost'
import { virtualPayment } from './virtualPayment'

/**
 * The WeChat and SDK versions equal the minimums, so the first row also proves that the limits are
 * inclusive.
 */
const IPHONE = { platform: 'ios', system: 'iOS 17.4', version: '8.0.68', SDKVersion: '2.19.2' }

/** Runs the app inside WeChat on this phone. */
function runInWeChat(phone: Partial<WeChatSystemInfo>, host: Partial<WeChatHost> = {}) {
  const info = { ...IPHONE, ...phone }
  vi.stubGlobal('wx', {
    getSystemInfo: ({ success }) => success(info),
    getSystemInfoSync: () => info,
    // An SDK that is too old is therefore refused unless a case overrides this answer.
    canIUse: () => false,
    requestVirtualPayment: ({ success }) => success('paid'),
    ...host,
  } satisfies WeChatHost)
}

// A `wx` left behind would make the case outside WeChat succeed.
afterEach(() => vi.unstubAllGlobals())

// The Android row passes with WeChat 7.0.0 because that minimum applies to iOS only. "iPadOS" has
// no readable version, which counts as 0.
it.each([
  [{}, {}, true, '虚拟支付条件检查通过'],
  [{ platform: 'android', system: 'Android 14', version: '7.0.0' }, {}, true, '虚拟支付条件检查通过'],
  [{ system: 'iOS 14.8' }, {}, false, 'iOS版本过低，需要iOS 15及以上，当前版本：iOS 14.8'],
  [{ system: 'iPadOS' }, {}, false, 'iOS版本过低，需要iOS 15及以上，当前版本：iPadOS'],
  [{ version: '8.0.7' }, {}, false, '微信版本过低，需要8.0.68及以上，当前版本：8.0.7'],
  [{ SDKVersion: '2.9.0' }, {}, false, '基础库版本2.9.0不支持requestVirtualPayment接口，请升级微信客户端'],
  [{ SDKVersion: '2.9.0' }, { canIUse: () => true }, true, '虚拟支付条件检查通过'],
  [{}, { getSystemInfo: ({ fail }) => fail({ errMsg: 'no answer' }) }, false, '获取系统信息失败：no answer'],
] satisfies [Partial<WeChatSystemInfo>, Partial<WeChatHost>, boolean, string][])('on the phone %j with %j, virtual payment is possible: %s, %s', async (phone, host, success, message) => {
  runInWeChat(phone, host)
  expect(await virtualPayment.checkAllConditions()).toMatchObject({ success, message })
})

it('refuses outside WeChat', async () => {
  expect(await virtualPayment.canUseVirtualPayment()).toMatchObject({ success: false, data: null })
})

// The text "1" is refused, not converted.
it.each([
  [1, true, '支付金额符合要求'],
  [0.5, false, '支付金额不能低于1元'],
  ['1', false, '支付金额格式不正确'],
  [NaN, false, '支付金额格式不正确'],
])('the amount %s: %s, %s', (amount, valid, message) => {
  expect(virtualPayment.checkAmount(amount)).toEqual({ valid, message })
})

it('pays for an order, and rejects only when the payment itself fails', async () => {
  runInWeChat({})
  expect(await virtualPayment.requestPayment({})).toEqual({ success: false, message: '商品ID不能为空' })
  expect(await virtualPayment.requestPayment({ offerId: '7' })).toEqual({ success: true, data: 'paid', message: '支付成功' })

  // Without an `errMsg`, the message falls back to "未知错误".
  runInWeChat({}, { requestVirtualPayment: ({ fail }) => fail({}) })
  await expect(virtualPayment.requestPayment({ offerId: '7' })).rejects.toMatchObject({ success: false, message: '支付失败：未知错误' })
})
