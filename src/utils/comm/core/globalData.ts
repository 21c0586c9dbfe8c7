import type { SystemInfo } from '@/shell/system'
import type { AppInfo } from '@/config/siteConfig'
import type { UserCache } from '@/utils/cache/records'

/** The phone's system information, read at the start of the app. */
export interface SysInfo extends SystemInfo {
  isIos: boolean
  isIosAPP: boolean
  isIPhoneX: boolean
  /** Whether the app runs as a mini-program inside WeChat. */
  isXcx: boolean
  isIosXcx: boolean
  /** Whether the app runs as a web site, which search engines read. */
  isWeb: boolean
  /** Android's advertising id; empty until the phone delivers it. */
  oaid: string
  isProApiEnv: boolean
}

/** Data that all pages share until the app ends. */
export interface GlobalData {
  sysInfo: SysInfo | Record<string, never>
  /** A copy of the stored record USER_CACHE. */
  userCash: Partial<UserCache>
  pageCash: Record<string, unknown>
  appMunus: AppMenus | null
  /** The user has just allowed the microphone. Search pages then continue with voice input when they show. */
  isAllowPow: boolean
  /** The copy of the user's own questions is being updated. */
  isRefreshQuest: boolean
  isOpenAlert: boolean

  appInfo?: AppInfo
  networkType?: string
  openId?: string
  /** A payment page was opened, so the order is checked when the page shows again. */
  goPay?: boolean
  isAutoPay?: boolean

  // nothing in this app reads the last four fields, because pages load again when they show
  refreshModule: string
  isSubject?: boolean
  isExamGoPay?: boolean
  isTKMember?: boolean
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
  /** "1": only for users who are logged in. */
  isLogin?: string
  /** Id of the WeChat mini-program in which `url` opens. The menus use both spellings. */
  appid?: string
  appId?: string
  /** "1": hidden in a mini-program on iOS. */
  isIosHide?: string | number
}

type MenuGroup = 'indexTop' | 'index' | 'myTopMenus' | 'mySoutiMenus' | 'myExamMenus' | 'personExamMenus'
  | 'myCourseMenus' | 'myLearnMater' | 'mySetMenus' | 'myset' | 'course' | 'exam' | 'personIndexMenus' | 'myUtilTool'

/** The tree of menus and parameters. */
export type AppMenus = Partial<Record<MenuGroup, MenuEntry[]>> & {
  plugs?: Record<string, string>
  param?: Record<string, string>
}

/** The value of `refreshModule` after a login or logout: all modules of the bank's home page. */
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
