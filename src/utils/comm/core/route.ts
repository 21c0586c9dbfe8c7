import { brand } from '@/config/brand'
import { Pages } from '@/config/pages'
import { siteConfig } from '@/config/siteConfig'
import { manifest, ownPageOr } from '@/manifest'
import { addQuery, isWebAddress, readAddress } from '@/shell/address'
import { showModal, showToast } from '@/shell/notice'
import type { Page } from '@/shell/stack'
import { back, getCurrentPages, isPage, isTabPage, push, relaunch, replace, switchTab, topPage } from '@/shell/stack'
import type { MiniProgram } from '@/shell/wechat'
import { launchMiniProgram } from '@/shell/wechat'
import { $cache } from '@/utils/cache/userCache'
import { upcalls } from '@/utils/upcalls'
import { layer } from './layer'
import { throttle } from './throttle'

/** Options that travel as attributes of a tapped element arrive as text. */
type Switch = boolean | number | string

export interface RouteOptions {
  /** On: a logged-out user gets the login instead. */
  isLogin?: Switch
  islogin?: Switch
  /**
   * 1 replaces the page, 2 switches the tab, 3 relaunches, 10 opens a web address in its own container.
   * Anything else pushes, a number that comes as text too.
   */
  gtype?: number | string
  /** Off: the move counts also right after another one. */
  isPreRep?: Switch
  /** For how many ms further moves are dropped. */
  repeat?: number | string
  /** More fields for the target's query. */
  param?: Parameters<typeof addQuery>[1]
  /** Of a web page. */
  title?: string
  isParam?: Switch
}

/** Who asks customer service, and about what. */
interface Contact {
  stype: number
  area?: string
  productId?: number | string
  examId?: number | string
  tclassId?: number | string
  uid?: number
}

const REPEAT_WINDOW = 500

const SEARCH = `${Pages.TEXT_SEARCH}?source=1`

const TO_MINI_PROGRAM = '即将打开微信并跳转至小程序，是否同意？'

const isOn = (option?: Switch) => Number(option) === 1
const isOff = (option: Switch = 1) => Number(option) === 0

const carriesToken = (link: string) => !!siteConfig.token && link.includes(`${siteConfig.token}=`)

const brandFolders = [brand.routeFolder, 'main'].filter(folder => folder !== undefined)

/**
 * The page of a link, if this build has it. A "-" among the folders stands for the running brand's own, so that one
 * link serves all brands.
 */
function resolveRoute(link: string): string | undefined {
  const [path] = link.split('?')
  if (!path.includes('/-/')) return isPage(readAddress(link).path) ? link : undefined

  for (const folder of brandFolders) {
    const wanted = path.replace('/-/', `/${folder}/`)
    const matches = manifest.pages.map(page => page.path).filter(route => route.includes(wanted))
    const [shortest] = matches.sort((a, b) => a.length - b.length)
    if (shortest) return shortest + link.slice(path.length)
  }
  return undefined
}

/** What pages outside the app are told of the app that sent the user. */
function commonFields() {
  const { isIos } = $cache.getSystemInfo()
  const { appName = '', company = '', defClassifyId = '' } = $cache.getAppInfo()
  const { channel, version } = $cache.getVersion()
  const fcode = isIos ? '_h93' : '_h59'
  return {
    appType: siteConfig.linkAppType,
    from: 'app',
    fromApp: siteConfig.linkFromApp,
    clientType: isIos ? 'IOS' : 'Android',
    fcode,
    fromChn: fcode,
    fromUrl: `s${defClassifyId}_m${channel}_v${version}_y${appName}`,
    company,
    ...siteConfig.token && { [siteConfig.token]: $cache.getUserInfo()?.token ?? '' },
  }
}

/** Reads "wxxcx://id:…|path:…|type:…". */
function readMiniProgramLink(link: string): MiniProgram {
  const parts = link.replace(/^wxxcx:\/\//i, '').split('|')
  const read = (name: string) => parts.findLast(part => part.startsWith(`${name}:`))?.slice(name.length + 1)
  const path = read('path')?.replace(siteConfig.token ?? '', '') // the common fields bring the token of today
  return { id: read('id') ?? '', path: path ? addQuery(path, commonFields()) : '', type: read('type') }
}

function openWebPage(url: string, { gtype, isParam, title = '' }: RouteOptions) {
  const container = gtype === 10 ? 'webload' : 'webload_b'
  const address = addQuery(`/pages/main/comm/webload/${container}`, { url, isParam: isOff(isParam) ? 0 : 1, title })
  route.toRoute(address, gtype)
}

function follow(link: string, options: RouteOptions) {
  if (isWebAddress(link)) return openWebPage(link, options)
  if (/^wxxcx:/i.test(link)) return route.launchWx(readMiniProgramLink(link))

  const page = resolveRoute(link)
  if (!page) return layer.info('跳转链接不存在')

  route.toRoute(page, options.gtype || (route.isTabBar(page) ? 2 : 0))
}

/** The one way forward through the app: the form of a link says what opens. */
export const route = {
  /**
   * Opens a page, a protocol code (no "/"), a web address or a mini-program. Whatever their target,
   * further moves right after one are dropped: they are double taps.
   */
  toUrl(link?: string, options: RouteOptions = {}) {
    if (!link) return

    const needsLogin = isOn(options.isLogin) || isOn(options.islogin) || carriesToken(link)
    if (needsLogin && !$cache.isLoginSync(true)) return

    const target = addQuery(route.getHost(link), options.param ?? {})
    const move = () => void follow(target, options)
    if (!target.includes('/')) void upcalls.openProtocol(target) // its page comes back here, and meets the guard then
    else if (isOff(options.isPreRep)) move()
    else throttle(move, Number(options.repeat) || REPEAT_WINDOW)
  },

  /** A link that takes this page's place, for a page that moves on by itself: no guard against double taps drops it. */
  replacePage: (link: string, param?: RouteOptions['param']) => route.toUrl(link, { param, gtype: 1, isPreRep: false }),

  isTabBar: (link: string) => isTabPage(readAddress(link).path),

  /** A link may begin with "-" and the name of a configured host. */
  getHost: (link: string) => link.replace(/^-([^/]*)/, (_, name: string) => siteConfig.hosts?.[name] ?? ''),

  /** Moves at once, without login or guard. */
  toRoute(address: string, kind: RouteOptions['gtype'] = 0) {
    switch (kind) {
      case 1: return replace(address)
      case 2: return switchTab(address)
      case 3: return relaunch(address)
      default: return push(address)
    }
  },

  /** Asks before the user leaves the app; true after "同意". */
  thirdJumpTip: (message = `即将离开${siteConfig.appName || '本应用'}，跳转至第三方应用或小程序，是否同意？`) => showModal({
    title: '温馨提示',
    content: message,
    cancelText: '取消',
    cancelColor: '#666666',
    confirmText: '同意',
    confirmColor: '#007AFF',
    isLight: true,
  }),

  /** True when the mini-program was opened. */
  async launchWx(program: MiniProgram): Promise<boolean> {
    if (!await route.thirdJumpTip(TO_MINI_PROGRAM)) return false

    const launched = await launchMiniProgram(program)
    if (!launched) showToast({ title: '跳转微信小程序失败!' })
    return launched
  },

  /** False when WeChat is missing, so that the caller can offer another way; a user who declines wants none. */
  async toWxXcx(path: string, id: string): Promise<boolean> {
    return !await route.thirdJumpTip(TO_MINI_PROGRAM) || launchMiniProgram({ id, path })
  },

  /** Opens customer service in WeChat for a logged-in user. */
  async wxContact({ stype, area, productId, examId, tclassId, uid }: Contact) {
    const userId = uid || $cache.getUserInfo()?.userId
    if (!userId) return upcalls.startLogin()
    if (!await $cache.isLogin(true)) return

    await route.toWxXcx(addQuery('pages/wechat/wechat', {
      clientType: 'APP',
      siteId: siteConfig.siteId,
      clientCode: $cache.getVersion().appId,
      area,
      uid: userId,
      stype,
      examId: examId || 0,
      tclassId: tclassId || 0,
      productId,
    }), siteConfig.wxContactCode)
  },

  /** With the words that are searched, when the app starts there again. */
  goSearch(kind: number | string, key?: string) {
    switch (kind) {
      case 1:
      case '1': return push(addQuery(SEARCH, { key }))
      case 3: return back()
      case 4: return replace(addQuery(SEARCH, { key }))
      case 'phone': return push(Pages.PHOTO_SEARCH)
      case 'phone_my': return push(`${Pages.PHOTO_SEARCH}?ty=my`)
      default: return false
    }
  },

  getLoginPage: () => ownPageOr(brand.loginPage, Pages.LOGIN),
  getExamHome: () => ownPageOr(brand.examHome, Pages.BANK_TAB),
  goExamHome: () => route.toUrl(route.getExamHome(), { isPreRep: false }),
  goMyTab: () => route.toUrl(ownPageOr(brand.myTab, Pages.MY_TAB), { isPreRep: false }),

  getPageRoute: () => topPage.value?.record.path ?? '/',

  /** The page at an offset from the top one: -1 is the one before. */
  getHistoryPage: (offset = 0): Page | undefined => getCurrentPages()[getCurrentPages().length - 1 + offset],
}
