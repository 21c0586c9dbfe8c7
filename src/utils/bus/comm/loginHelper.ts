import { Ask, User } from '@/api'
import type { Envelope } from '@/api/endpoint'
import { isPaid } from '@/api/orders'
import type { AccountLogin, Promotion } from '@/api/user'
import { siteConfig } from '@/config/siteConfig'
import { addQuery } from '@/shell/address'
import { log } from '@/shell/log'
import { hideLoading, showLoading } from '@/shell/notice'
import { secrets } from '@/shell/secrets'
import { authorizeWeChat, weChatLoginCode } from '@/shell/wechat'
import type { UserInfo } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { ALL_MODULES, globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { hasOneKeyLogin, oneKeyLogin } from './oneKeyLogin'

interface WeChatOptions {
  /** 1: the login was needed on an AI answer page. */
  isAiCard?: number
  /** If false, the caller stores the login itself. */
  loadUserInfo?: boolean
}

/** The account that the service has made for a user who bought something without a login. */
export interface TempAccount extends AccountLogin {
  orderid?: string
  /** Number of failed tries: the order was not paid yet, or the login was refused. */
  ckTotal: number
}

const TEMP_ACCOUNT = 'Comm.TEMP_ACCOUNT'
const TRIES = 3

/** The service's names for the WeChat login of each app. */
const OAUTH_TYPES: Record<string, string> = { 题海舟找答案: 'wx_slave_app', 题海舟题库: 'wxlogin_app_229' }

/** Whether this is one of the apps that share a WeChat mini-program. */
export const isBankMiniProgram = () => ['jfctkpt', 'tkxcx', 'tkptmj'].includes(siteConfig.appPtType)

/**
 * Counts a failed try to log in. The stored account is the buyer's only way to what they have paid for, so a try without
 * a reply ("fails") does not count, and the account of a newer order is not overwritten.
 */
async function countTry(account: TempAccount, { resultCode }: Envelope) {
  if (resultCode === 'fails') return

  const stored = await loginHelper.checkTempInfo()
  if (stored?.username === account.username) {
    await secrets.set(TEMP_ACCOUNT, { ...account, ckTotal: account.ckTotal + 1 })
  }
}

/** All ways to log in, except the login page itself. */
export const loginHelper = {
  /** Starts a login: with the carrier if the brand and the phone support that, otherwise on the login page. */
  async uniPreLogin(pageType?: string) {
    if (hasOneKeyLogin() && await oneKeyLogin(loginHelper.getPromotParam()) === 'settled') return

    const loginPage = route.getLoginPage()
    // `isPreRep`: a page may ask for a login as soon as it opens, and the guard against double taps must not stop that
    if (route.getPageRoute() !== loginPage) route.toUrl(addQuery(loginPage, { pageType }), { isPreRep: false })
  },

  /** Runs after a tap on the WeChat button. Returns null if no login was sent to the service. */
  async getAuthUserInfo(options?: WeChatOptions) {
    return $cache.isAgreePrivacy() || $cache.isLoginSync(true) ? loginHelper.wxAuth(options) : null
  },

  async wxAuth(options?: WeChatOptions) {
    const code = await authorizeWeChat()
    if (code) return loginHelper.wxLogin(code, options)

    log.debug('微信授权失败')
    return null
  },

  async wxLogin(code: string, { isAiCard = 0, loadUserInfo = true }: WeChatOptions = {}): Promise<Envelope<{ token: string }>> {
    showLoading({ title: '请稍等...', mask: true })
    const { model: token, ...reply } = await $req.post(User.WX_LOGIN, {
      code,
      tclassId: $cache.getExamClass()?.tid ?? 0,
      ...loginHelper.getPromotParam(),
      isAiCard,
      oauthType: OAUTH_TYPES[siteConfig.appName] ?? 'weixin_app_login',
    })
    hideLoading()
    if (reply.resultCode !== 'SUCCESS' || !token) return reply

    if (loadUserInfo) {
      $cache.setUserInfo({ token })
      await loginHelper.getUser()
    }
    return { ...reply, model: { token } }
  },

  /** Completes the login after a change of user. The home page of the bank then loads everything again. */
  async getUser() {
    await loginHelper.updateUserInfo()
    globalData.refreshModule = ALL_MODULES
  },

  /** Stores and completes a login that a page has received. A reply without a model means that the service does not know it. */
  async refreshUser(login: Partial<UserInfo>) {
    $cache.setUserInfo(login)
    return loginHelper.updateUserInfo()
  },

  /** Updates the name and ids of the stored login. Returns the reply of the service. */
  async updateUserInfo() {
    const asked = $cache.getUserInfo()
    const reply = await $req.post(User.GET_USER_INFO)
    const user = $cache.getUserInfo()
    if (reply.model && user && user.token === asked?.token) { // otherwise the user has logged out or changed meanwhile
      const { uid: userId, userName, extendMap } = reply.model
      $cache.setUserInfo({ ...user, userId, userName, oldUserId: extendMap?.oldUserId ?? user.oldUserId })
    }
    return reply
  },

  /** The stored login with name and id; an empty record if the user is logged out. */
  async getUserInfo(prompt = false): Promise<Partial<UserInfo>> {
    if (!await $cache.isLogin(prompt)) return {}

    const user = $cache.getUserInfo()
    if (!user?.userId || !user.userName) await loginHelper.updateUserInfo()
    return $cache.getUserInfo() ?? {}
  },

  /** Whether the user is logged in. If not, tries the account of an order, in case the order has been paid. */
  async checkLogin(): Promise<boolean> {
    if ($cache.isLoginSync()) {
      await secrets.remove(TEMP_ACCOUNT)
      return true
    }
    const account = await loginHelper.checkTempInfo()
    return !!account && await loginHelper.checkIsVip(account) && loginHelper.userLogin(account)
  },

  /** Stores the account that came with an order, until the order has been paid. */
  keepTempInfo: (account: AccountLogin & { orderid: string }) =>
    secrets.set(TEMP_ACCOUNT, { ...account, ckTotal: 0 } satisfies TempAccount),

  async checkTempInfo(): Promise<TempAccount | null> {
    const account = await secrets.get<TempAccount>(TEMP_ACCOUNT)
    return account?.username ? account : null
  },

  /** Whether the account's order has been paid. An account without an order, or with too many failed tries, is deleted. */
  async checkIsVip(account: TempAccount): Promise<boolean> {
    if (!account.orderid || account.ckTotal >= TRIES) {
      await secrets.remove(TEMP_ACCOUNT)
      return false
    }
    const reply = await $req.post(Ask.STATUS, { orderId: account.orderid })
    if (isPaid(reply.model ?? undefined)) return true

    await countTry(account, reply)
    return false
  },

  async userLogin(account: TempAccount): Promise<boolean> {
    const { username, password } = account
    const reply = await $req.post(User.LOGIN, { username, password })
    if (reply.resultCode !== 'SUCCESS' || !reply.model) {
      await countTry(account, reply)
      return false
    }
    $cache.setUserInfo(reply.model)
    await secrets.remove(TEMP_ACCOUNT)
    await loginHelper.updateUserInfo()
    return true
  },

  /** The user's WeChat open id; null if WeChat or the service does not give it. */
  async getOpenId(): Promise<string | null> {
    if (!globalData.openId) {
      const code = await weChatLoginCode()
      if (code) await loginHelper.hasAuth(code)
    }
    return globalData.openId ?? null
  },

  /** Exchanges a login code for the open id and, with `loginIfHasAuth`, for the login that belongs to the open id. */
  async hasAuth(code: string, loginIfHasAuth = false) {
    const reply = await $req.post(User.HAS_AUTH, {
      code,
      loginIfHasAuth,
      oauthType: isBankMiniProgram() ? 'wx_slave_mp' : 'weixin_mp_login',
      ...loginIfHasAuth && { saveWxInfo: true },
    })
    if (reply.resultCode === 'SUCCESS') globalData.openId = reply.model?.openId
    return reply
  },

  /** The promoter who brought the user, and the page before the login page, which is one step further back from the register page. */
  getPromotParam(fromRegister = false): Promotion {
    const { workerId, articleUrl } = $cache.getStorageSync<{ workerId?: number, articleUrl?: string }>('Comm.PROMOT_DATA') || {}
    const page = route.getHistoryPage(fromRegister ? -2 : -1)
    return { workerId: workerId || 0, pageFrom: articleUrl || page?.record.path.slice(1) || '' }
  },
}
