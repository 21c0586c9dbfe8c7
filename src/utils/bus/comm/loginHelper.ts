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
  /** 1: an AI answer page asked for the login. */
  isAiCard?: number
  /** False: the caller stores the login itself. */
  loadUserInfo?: boolean
}

/** The account that the service made for somebody who bought without a login. */
export interface TempAccount extends AccountLogin {
  orderid?: string
  /** Tries to log in with it that failed. */
  ckTotal: number
}

const TEMP_ACCOUNT = 'Comm.TEMP_ACCOUNT'
const TRIES = 3

/** What the service calls the WeChat login of each app. */
const OAUTH_TYPES: Record<string, string> = { 题海舟找答案: 'wx_slave_app', 题海舟题库: 'wxlogin_app_229' }

/** Forms of the app that share one WeChat mini-program. */
export const isBankMiniProgram = () => ['jfctkpt', 'tkxcx', 'tkptmj'].includes(siteConfig.appPtType)

/**
 * The stored account is the buyer's only way to what they paid for. So a try that got no answer ("fails")
 * does not count, and the account of a newer order stays as it is.
 */
async function countTry(account: TempAccount, { resultCode }: Envelope) {
  if (resultCode === 'fails') return

  const stored = await loginHelper.checkTempInfo()
  if (stored?.username === account.username) {
    await secrets.set(TEMP_ACCOUNT, { ...account, ckTotal: account.ckTotal + 1 })
  }
}

/** Every way to log in but the login page itself. */
export const loginHelper = {
  /** Starts a login: by the carrier where the brand and the phone have that, else on the login page. */
  async uniPreLogin(pageType?: string) {
    if (hasOneKeyLogin() && await oneKeyLogin(loginHelper.getPromotParam()) === 'settled') return

    const loginPage = route.getLoginPage()
    // a page may ask for a login as soon as it opens, when the guard against double taps would drop it
    if (route.getPageRoute() !== loginPage) route.toUrl(addQuery(loginPage, { pageType }), { isPreRep: false })
  },

  /** The WeChat button; null when there was no login to ask the service for. */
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

  /** Completes the login after a change of user: the bank home starts afresh. */
  async getUser() {
    await loginHelper.updateUserInfo()
    globalData.refreshModule = ALL_MODULES
  },

  /** Stores a login that a page has brought about and completes it; without a model the service did not know it. */
  async refreshUser(login: Partial<UserInfo>) {
    $cache.setUserInfo(login)
    return loginHelper.updateUserInfo()
  },

  /** Brings name and ids of the stored login up to date. Answers what the service said. */
  async updateUserInfo() {
    const asked = $cache.getUserInfo()
    const reply = await $req.post(User.GET_USER_INFO)
    const user = $cache.getUserInfo()
    if (reply.model && user && user.token === asked?.token) { // else logged out or changed meanwhile
      const { uid: userId, userName, extendMap } = reply.model
      $cache.setUserInfo({ ...user, userId, userName, oldUserId: extendMap?.oldUserId ?? user.oldUserId })
    }
    return reply
  },

  /** The stored login with name and id; empty for a logged-out user. */
  async getUserInfo(prompt = false): Promise<Partial<UserInfo>> {
    if (!await $cache.isLogin(prompt)) return {}

    const user = $cache.getUserInfo()
    if (!user?.userId || !user.userName) await loginHelper.updateUserInfo()
    return $cache.getUserInfo() ?? {}
  },

  /** Whether somebody is logged in, if need be with the account of a purchase that has been paid. */
  async checkLogin(): Promise<boolean> {
    if ($cache.isLoginSync()) {
      await secrets.remove(TEMP_ACCOUNT)
      return true
    }
    const account = await loginHelper.checkTempInfo()
    return !!account && await loginHelper.checkIsVip(account) && loginHelper.userLogin(account)
  },

  /** Keeps the account that came with an order until it is paid. */
  keepTempInfo: (account: AccountLogin & { orderid: string }) =>
    secrets.set(TEMP_ACCOUNT, { ...account, ckTotal: 0 } satisfies TempAccount),

  async checkTempInfo(): Promise<TempAccount | null> {
    const account = await secrets.get<TempAccount>(TEMP_ACCOUNT)
    return account?.username ? account : null
  },

  /** Whether the account's order is paid; an account without one, or out of tries, goes. */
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

  /** The WeChat open id; null when WeChat or the service does not give it. */
  async getOpenId(): Promise<string | null> {
    if (!globalData.openId) {
      const code = await weChatLoginCode()
      if (code) await loginHelper.hasAuth(code)
    }
    return globalData.openId ?? null
  },

  /** Exchanges a login code for the open id, and with `loginIfHasAuth` for the login that belongs to it. */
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

  /** Who brought the user, and from which page they came to log in; the register page stands one higher. */
  getPromotParam(fromRegister = false): Promotion {
    const { workerId, articleUrl } = $cache.getStorageSync<{ workerId?: number, articleUrl?: string }>('Comm.PROMOT_DATA') || {}
    const page = route.getHistoryPage(fromRegister ? -2 : -1)
    return { workerId: workerId || 0, pageFrom: articleUrl || page?.record.path.slice(1) || '' }
  },
}
