/*
 * Decides whether the phone and WeChat can make a virtual payment, and makes it. `requestPayment`
 * first awaits `checkAllConditions`, which reads the system information, applies the iOS rules and
 * then the SDK rule, and stops at the first refusal. A refusal is a normal result with a message
 * for the user. No state is kept, so the conditions are checked again for each payment.
 * `checkAmount` is not part of this chain, so callers have to run it themselves.
 */
import type { WeChatSystemInfo } from '@/shell/weChatHost'
import { weChatHost } from '@/shell/weChatHost'
import { compareVersion } from './version'

interface VirtualOrder {
  offerId?: string
  currencyType?: string
  env?: number
  buyQuantity?: unknown
  contractSign?: unknown
  platform?: unknown
}

/**
 * `useDirectly` is true if the SDK version alone is high enough, and false if only `canIUse`
 * confirmed the interface.
 */
interface Conditions {
  systemInfo: WeChatSystemInfo
  needApplePay: boolean
  useDirectly: boolean
  sdkVersion: string
}

/**
 * Testing `success` tells TypeScript whether `data` is present or null.
 */
export type ConditionsResult =
  | { success: true, data: Conditions, message: string }
  | { success: false, data: null, message: string }

const MIN_AMOUNT = 1
const MIN_IOS_VERSION = 15
/**
 * Versions are texts because they are compared part by part.
 */
const MIN_WECHAT_VERSION = '8.0.68'
const MIN_SDK_VERSION = '2.19.2'

const refused = (message: string): ConditionsResult => ({ success: false, data: null, message })

/** Payments in WeChat's mini-programs: checks whether the phone and WeChat support them, and pays. */
export const virtualPayment = {
  MIN_AMOUNT,
  MIN_IOS_VERSION,
  MIN_WECHAT_VERSION,
  MIN_SDK_VERSION,

  // Turns the callbacks into a promise. An error thrown by `weChatHost()` in here also becomes a
  // rejection.
  getSystemInfo: () =>
    new Promise<WeChatSystemInfo>((success, fail) => weChatHost().getSystemInfo({ success, fail })),

  isIOS: (platform: string) => platform === 'ios',
  // Reads the major version only: "iOS 17.4" gives 17. A text without "iOS" and a number gives 0,
  // which is below the minimum.
  parseIOSVersion: (system: string) => Number(/iOS (\d+)/.exec(system)?.[1] ?? 0),
  compareVersion,

  checkIOSConditions({ platform, system, version }: Omit<WeChatSystemInfo, 'SDKVersion'>) {
    if (!virtualPayment.isIOS(platform)) {
      return { valid: true, needApplePay: false, message: '非iOS设备，不需要Apple支付条件判断' }
    }
    // `what` has to end with the required version, because the message goes on with "及以上" (or
    // higher).
    const refuse = (what: string, present: string) =>
      ({ valid: false, needApplePay: true, message: `${what}及以上，当前版本：${present}` })
    if (virtualPayment.parseIOSVersion(system) < MIN_IOS_VERSION) {
      return refuse(`iOS版本过低，需要iOS ${MIN_IOS_VERSION}`, system)
    }
    if (compareVersion(version, MIN_WECHAT_VERSION) < 0) {
      return refuse(`微信版本过低，需要${MIN_WECHAT_VERSION}`, version)
    }
    return { valid: true, needApplePay: true, message: 'iOS设备满足Apple支付条件' }
  },

  // Takes numbers only, so an amount from an input field must be converted first. Exactly 1
  // passes, 0.5 does not.
  checkAmount(amount: unknown) {
    if (typeof amount !== 'number' || Number.isNaN(amount)) return { valid: false, message: '支付金额格式不正确' }
    if (amount < MIN_AMOUNT) return { valid: false, message: `支付金额不能低于${MIN_AMOUNT}元` }
    return { valid: true, message: '支付金额符合要求' }
  },

  checkSDKVersion() {
    const { SDKVersion } = weChatHost().getSystemInfoSync()
    const answer = (valid: boolean, useDirectly: boolean, text: string) =>
      ({ valid, useDirectly, message: `基础库版本${SDKVersion}${text}` })
    if (compareVersion(SDKVersion, MIN_SDK_VERSION) >= 0) return answer(true, true, '支持requestVirtualPayment接口')
    // A version below the minimum is not refused at once: WeChat itself has the last word.
    return weChatHost().canIUse('requestVirtualPayment')
      ? answer(true, false, '通过canIUse检查，支持requestVirtualPayment接口')
      : answer(false, false, '不支持requestVirtualPayment接口，请升级微信客户端')
  },

  async checkAllConditions(): Promise<ConditionsResult> {
    try {
      // The `await` inside `try` is what sends a failed request to the `catch` below, so callers
      // get a refusal and not a rejection.
      const systemInfo = await virtualPayment.getSystemInfo()
      const ios = virtualPayment.checkIOSConditions(systemInfo)
      if (!ios.valid) return refused(ios.message)

      const sdk = virtualPayment.checkSDKVersion()
      if (!sdk.valid) return refused(sdk.message)

      const { needApplePay } = ios
      const { useDirectly } = sdk
      const data = { systemInfo, needApplePay, useDirectly, sdkVersion: systemInfo.SDKVersion }
      return { success: true, data, message: '虚拟支付条件检查通过' }
    } catch (error) {
      // Thrown errors carry `message`, while WeChat's failure objects carry `errMsg`.
      const { message, errMsg } = error as { message?: string, errMsg?: string }
      return refused(`获取系统信息失败：${message ?? errMsg}`)
    }
  },

  /** If a condition is not met, the result says so. The promise is rejected only if the payment itself fails. */
  async requestPayment({
    offerId = '',
    currencyType = 'CNY',
    env = 0,
    buyQuantity = {},
    contractSign = {},
    platform = {},
  }: VirtualOrder) {
    if (!offerId) return { success: false, message: '商品ID不能为空' }

    const conditions = await virtualPayment.checkAllConditions()
    // The promise resolves here as well, so callers must look at `success`.
    if (!conditions.success) return conditions

    return new Promise<{ success: true, data: unknown, message: string }>((resolve, reject) => {
      weChatHost().requestVirtualPayment({
        offerId,
        currencyType,
        env,
        buyQuantity,
        contractSign,
        platform,
        success: data => resolve({ success: true, data, message: '支付成功' }),
        // Rejects with a plain object, not an `Error`. `||` also replaces an empty `errMsg`.
        fail: data => reject({ success: false, data, message: `支付失败：${data.errMsg || '未知错误'}` }),
      })
    })
  },

  // Resolves to the whole result, which is truthy even for a refusal, so read its `success`.
  canUseVirtualPayment: () => virtualPayment.checkAllConditions(),
}
