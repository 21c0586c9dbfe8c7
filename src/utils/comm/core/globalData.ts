import type { SystemInfo } from '@/shell/system'
import type { AppInfo } from '@/config/siteConfig'
import type { UserCache } from '@/utils/cache/records'

/** The phone as the app sees it, built at launch. */
export interface SysInfo extends SystemInfo {
  isIos: boolean
  isIosAPP: boolean
  isIPhoneX: boolean
  /** The app runs as a mini-program inside WeChat. */
  isXcx: boolean
  isIosXcx: boolean
  /** It runs as a site, which search engines read. */
  isWeb: boolean
  /** Android's advertising id; empty until the phone delivers it. */
  oaid: string
  isProApiEnv: boolean
}

/** What all pages share for one run of the app. */
export interface GlobalData {
  sysInfo: SysInfo | Record<string, never>
  /** Mirror of the stored USER_CACHE. */
  userCash: Partial<UserCache>
  pageCash: Record<string, unknown>
  appMunus: AppMenus | null
  /** The microphone was just allowed: search pages go on with voice input when they show. */
  isAllowPow: boolean
  /** The mirror of the personal banks is being filled. */
  isRefreshQuest: boolean
  /** Codes of bank-home modules that must reload, joined by "|". */
  refreshModule: string
  isOpenAlert: boolean

  appInfo?: AppInfo
  networkType?: string
  openId?: string
  /** A payment page was opened: the order is checked on the next show. */
  goPay?: boolean
  isAutoPay?: boolean
  isExamGoPay?: boolean
  isTKMember?: boolean
  /** The user has just chosen a subject; the page that acts on it takes the mark. */
  isSubject?: boolean
}

/** An entry of a menu; pages decide how it opens. */
export interface MenuEntry {
  name?: string
  url?: string
  type?: string
  icon?: string
  image?: string
  /** A line under the name. */
  desc?: string
  /** "1": only for logged-in users. */
  isLogin?: string
  /** The WeChat mini-program in which `url` opens; the menus spell it both ways. */
  appid?: string
  appId?: string
  /** "1": not in a mini-program on iOS. */
  isIosHide?: string | number
}

type MenuGroup = 'indexTop' | 'index' | 'myTopMenus' | 'mySoutiMenus' | 'myExamMenus' | 'personExamMenus'
  | 'myCourseMenus' | 'myLearnMater' | 'mySetMenus' | 'myset' | 'course' | 'exam' | 'personIndexMenus' | 'myUtilTool'

/** The tree of menus and parameters. */
export type AppMenus = Partial<Record<MenuGroup, MenuEntry[]>> & {
  plugs?: Record<string, string>
  param?: Record<string, string>
}

/** Every bank-home module, for a login or logout, after which all of them must reload. */
export const ALL_MODULES = 'mryl|xxjh|mksj|zqgm|kdlx|tkgg'

export const globalData: GlobalData = {
  sysInfo: {},
  userCash: {},
  pageCash: {},
  appMunus: null,
  isAllowPow: false,
  isRefreshQuest: false,
  refreshModule: '',
  isOpenAlert: false,
}
