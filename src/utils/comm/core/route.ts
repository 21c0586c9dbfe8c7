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

/** Options that are read from the attributes of a tapped element are texts. */
type Switch = boolean | number | string

export interface RouteOptions {
  /** If on, users who are logged out get the login page instead. */
  isLogin?: Switch
  islogin?: Switch
  /**
   * 1 replaces the page, 2 switches the tab, 3 relaunches, and 10 opens a web address in a container of its own.
   * With any other value, also with a number as a text, the page opens above the others.
   */
  gtype?: number | string
  /** If off, the page opens even right after another move. */
  isPreRep?: Switch
  /** Time in ms during which further moves are ignored. */
  repeat?: number | string
  /** More fields for the target's query. */
  param?: Parameters<typeof addQuery>[1]
  /** Title of a web page. */
  title?: string
  isParam?: Switch
}

/** A question to customer service: the user's id, and the exam or product in question. */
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
 * The page of a link, or `undefined` if this build does not have the page. A "-" among the folders means the folder of the
 * running brand, so that one link works for all brands.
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

/** Fields that tell pages outside the app which app the user comes from. */
export function commonFields() {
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

/** Reads a link such as "wxxcx://id:…|path:…|type:…". */
function readMiniProgramLink(link: string): MiniProgram {
  const parts = link.replace(/^wxxcx:\/\//i, '').split('|')
  const read = (name: string) => parts.findLast(part => part.startsWith(`${name}:`))?.slice(name.length + 1)
  const path = read('path')?.replace(siteConfig.token ?? '', '') // the common fields contain the current token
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

/** All ways forward through the app go through here. The form of a link decides what opens. */
export const route = {
  /**
   * Opens a page, a protocol code (without "/"), a web address or a mini-program. Further moves right afterwards are ignored,
   * whatever their target, because they come from double taps.
   */
  toUrl(link?: string, options: RouteOptions = {}) {
    if (!link) return

    const needsLogin = isOn(options.isLogin) || isOn(options.islogin) || carriesToken(link)
    if (needsLogin && !$cache.isLoginSync(true)) return

    const target = addQuery(route.getHost(link), options.param ?? {})
    const move = () => void follow(target, options)
    if (!target.includes('/')) void upcalls.openProtocol(target) // this calls `toUrl` again with the page of the code, and that call is guarded against double taps
    else if (isOff(options.isPreRep)) move()
    else throttle(move, Number(options.repeat) || REPEAT_WINDOW)
  },

  /** Opens a link in place of this page, for pages that move on by themselves. The guard against double taps does not stop it. */
  replacePage: (link: string, param?: RouteOptions['param']) => route.toUrl(link, { param, gtype: 1, isPreRep: false }),

  isTabBar: (link: string) => isTabPage(readAddress(link).path),

  /** Replaces a "-" and a name at the beginning of a link with the configured host of this name. */
  getHost: (link: string) => link.replace(/^-([^/]*)/, (_, name: string) => siteConfig.hosts?.[name] ?? ''),

  /** Opens an address at once, without asking for a login and without the guard against double taps. */
  toRoute(address: string, kind: RouteOptions['gtype'] = 0) {
    switch (kind) {
      case 1: return replace(address)
      case 2: return switchTab(address)
      case 3: return relaunch(address)
      default: return push(address)
    }
  },

  /** Asks the user before they leave the app. Returns true after "同意". */
  thirdJumpTip: (message = `即将离开${siteConfig.appName || '本应用'}，跳转至第三方应用或小程序，是否同意？`) => showModal({
    title: '温馨提示',
    content: message,
    cancelText: '取消',
    cancelColor: '#666666',
    confirmText: '同意',
    confirmColor: '#007AFF',
    isLight: true,
  }),

  /** Returns true when the mini-program was opened. */
  async launchWx(program: MiniProgram): Promise<boolean> {
    if (!await route.thirdJumpTip(TO_MINI_PROGRAM)) return false

    const launched = await launchMiniProgram(program)
    if (!launched) showToast({ title: '跳转微信小程序失败!' })
    return launched
  },

  /** Returns false if WeChat is missing, so that the caller can offer another way. Users who decline do not want another way. */
  async toWxXcx(path: string, id: string): Promise<boolean> {
    return !await route.thirdJumpTip(TO_MINI_PROGRAM) || launchMiniProgram({ id, path })
  },

  /** Opens customer service in WeChat, if the user is logged in. */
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

  /** Opens the search page. The address contains the words to search for, in case the app restarts on that page. */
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

  /** The page at an offset from the top page: -1 is the page below it. */
  getHistoryPage: (offset = 0): Page | undefined => getCurrentPages()[getCurrentPages().length - 1 + offset],
}
