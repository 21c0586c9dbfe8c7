import { User } from '@/api'
import type { Promotion } from '@/api/user'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { closeCarrierView, preLogin, showCarrierView } from '@/shell/carrier'
import type { CarrierLook } from '@/shell/carrierLook'
import { log } from '@/shell/log'
import { hideLoading, showLoading } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import { ALL_MODULES, globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { appConfigHelper } from './appConfigHelper'

/** "settled": the user is logged in, or does not want to log in now. "needsPage": the login page has to open. */
type Outcome = 'settled' | 'needsPage'

/** Time in ms for the user to read the result, before the carrier's view closes. */
const CLOSE_AFTER = 1000

let isUnderWay = false

const look = (): CarrierLook => ({
  color: brand.oneKeyColor,
  appIcon: '/static/images/my/my_headlaogin.png',
  closeIcon: '/static/images/exam/pldr_close.png',
  tickedIcon: '/static/images/my/radio_checked.png',
  terms: { 服务协议: appConfigHelper.protocolAddress('USER'), 隐私政策: appConfigHelper.protocolAddress('PRIVACY') },
})

async function logIn(promotion: Promotion): Promise<Outcome> {
  showLoading({ title: '请稍等', mask: true })
  const isReady = await preLogin()
  hideLoading()
  if (!isReady) {
    log.debug('预登录失败')
    return 'needsPage'
  }

  const answer = await showCarrierView(look())
  if (answer.kind !== 'agreed') return answer.kind === 'closed' ? 'settled' : 'needsPage'

  showLoading({ title: '请稍等...', mask: true })
  const user = await $req.getData(User.LOGIN_BY_PHONE, {
    uniAppId: siteConfig.uniKey,
    openid: answer.openid,
    accessToken: answer.accessToken,
    tclassId: $cache.getExamClass()?.tid ?? 0,
    ...promotion,
  })
  hideLoading()
  if (user) {
    $cache.setUserInfo({ userId: user.uid, userName: user.userName, token: user.token })
    globalData.refreshModule = ALL_MODULES
    layer.success('登录成功')
  } else {
    layer.info('登录异常，即将为您更换其他方式登录')
  }
  await new Promise(resolve => setTimeout(resolve, CLOSE_AFTER))
  return user ? 'settled' : 'needsPage'
}

export const hasOneKeyLogin = () => brand.hasOneKeyLogin && !$cache.getSystemInfo().isIos

/** Logs in with the phone's own number. While one login is under way, further calls return "settled" at once. */
export async function oneKeyLogin(promotion: Promotion): Promise<Outcome> {
  if (isUnderWay) return 'settled'

  isUnderWay = true
  const outcome = await logIn(promotion)
  closeCarrierView()
  isUnderWay = false
  return outcome
}
