import type { ConfigNode, PatchInfo, PrivacyReply, VersionInfo, VersionRecord } from '@/api/appConfig'
import { AppConfig } from '@/api/appConfig'
import { Common } from '@/api/common'
import type { Endpoint } from '@/api/endpoint'
import type { ReportTicket } from '@/api/kept'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { addQuery } from '@/shell/address'
import { log } from '@/shell/log'
import { resourceVersion } from '@/shell/runtime'
import type { SpeechOptions } from '@/shell/speech'
import { $cache } from '@/utils/cache/userCache'
import { aesHelper } from '@/utils/comm/core/aesHelper'
import type { AppMenus, MenuEntry } from '@/utils/comm/core/globalData'
import { globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { readEntry, readGroups } from './configNodes'
import { defaultMenus } from './defaultMenus'

/** Settings for the speech plug-in, by phone system. The app passes them on as they are. */
interface SpeechSettings {
  shopType?: string
  android?: SpeechOptions
  ios?: SpeechOptions
  tx?: SpeechOptions
}

/** Switches for login and search. "1" and 1 mean on. */
export interface AppPubConfig {
  baiduSpeech: SpeechSettings | null
  isMustLogin?: string | number
  isShowWeixin?: string | number
  isTouristLogin?: string | number
  isShowAccoutLogin?: string | number
  isShowCourseTabBar?: string | number
  isShowPhoneLogin?: string | number
  touristLoginTxt?: string
}

export interface SysConfig {
  /** Heading above the other subjects that an order page offers. */
  orderPayTitle?: string
  /** Scene ids of two invitations: to the app, and to the study group of a subject. */
  shareSceneId?: number | string
  shareExamSceneId?: number | string
  /** Ids of the exams whose lessons have materials and exercises. */
  sids?: (number | string)[] | string
}

/** "known": a version or patch that is missing does not exist. "failed": the app does not know whether there is one. */
export type NewestVersion =
  | { kind: 'known', versionInfo: VersionInfo | null, patchInfo: PatchInfo | null }
  | { kind: 'failed', message: string }

interface ProtocolFields {
  questionId?: string | number
  userid?: string | number
  username?: string
  errorType?: string | number
  title?: string
  sceneCode?: string
  ticket?: ReportTicket | null
  orderId?: string | number
}

const MENUS = 'app_comm_info'
const PRIVACY_LIST = 'thz_privacy_list'
const CONTACT = 'sub/my/main/contact/contact'

/** All menus received so far. A menu that is missing from a later reply stays as it was. */
let known: AppMenus = {}

const onAppHost = <Ask, Reply>(path: Endpoint<Ask, Reply>) => siteConfig.appHost + path as Endpoint<Ask, Reply>

const ask = <Fields extends object>(fields: Fields): VersionRecord & Fields & { noSign: true } =>
  ({ ...$cache.getVersion(), ...fields, noSign: true })

async function loadNodes(code: string): Promise<ConfigNode[]> {
  const { resultCode, model } = await $req.post(onAppHost(AppConfig.GET_CONFIG), ask({ code }))
  return String(resultCode) === '200' && Array.isArray(model) ? model : []
}

function tryRead<Result>(read: () => Result): Result | null {
  try {
    return read()
  } catch (error) {
    log.error('broken app configuration', error)
    return null
  }
}

const readSpeech = (plugs: AppMenus['plugs']) => plugs?.speech_rec
  ? tryRead<SpeechSettings>(() => JSON.parse(aesHelper.aesDecode(plugs.speech_rec, siteConfig.plugKey)))
  : null

function protocolLink(code: string, fields: ProtocolFields = {}): string | undefined {
  const { param = {} } = appConfigHelper.getMenus().menus
  switch (code) {
    case 'KEFU':
      return param.kefu
    case 'TEACH':
      return brand.hasContactMiniProgram ? param.jfckefu : param.kefu
    case 'UPLOAD':
      return param.tkUpload
    case 'TKERROR': {
      const { questionId, userid, username, errorType = 0, title = '', sceneCode = '', ticket } = fields
      const report = { siteId: siteConfig.siteId, questionId, userid, username, errorType, title, sceneCode, ...ticket }
      return param.correctUrl && addQuery(param.correctUrl, report)
    }
    case 'INVOICE': {
      const order = { isHiddenHead: 1, siteId: 3, orderId: fields.orderId }
      return addQuery(`${siteConfig.invoiceHost}/fapiao/reg.do`, order)
    }
    default:
      return appConfigHelper.protocolAddress(code)
  }
}

/** Opens the customer service of the brand's mini-program, or the app's contact page if the mini-program cannot be opened. */
async function openContact() {
  if (!await route.toWxXcx(CONTACT, siteConfig.appWxCode)) route.toUrl(`/${CONTACT}`)
}

async function loadSysParam(): Promise<SysConfig> {
  const params = await $req.getData(Common.GET_BY_CODE, brand.sysConfigCode) as SysConfig | null
  if (params) $cache.setPageData('Comm.SYS_PARAM', params)
  return params ?? {}
}

/** Loads the app's configuration from the configuration host. */
export const appConfigHelper = {
  /** `isdf`: these are the built-in menus, so pages that show menus should load the remote ones. */
  getMenus(): { isdf: boolean, menus: AppMenus } {
    globalData.appMunus ??= $cache.getStorageSync<AppMenus>(MENUS) || null
    return { isdf: !globalData.appMunus, menus: globalData.appMunus ?? defaultMenus }
  },

  hasAiSearch: ({ param }: AppMenus) => brand.hasAiSearch && Number(param?.isShowAI) === 1,

  /** Loads and stores the remote menus. Returns null if they have not arrived or lack the menu of the settings page. */
  async updateMenus(): Promise<AppMenus | null> {
    const menus = await appConfigHelper.getConfig(MENUS)
    if (!menus?.myset) return null

    globalData.appMunus = menus
    $cache.setStorageSync(MENUS, menus)
    return menus
  },

  async getConfig(code: string): Promise<AppMenus | null> {
    const [root] = await loadNodes(code)
    const groups = root && tryRead(() => readGroups(root.children ?? []))
    if (!groups) return null

    known = { ...known, ...groups }
    return known
  },

  async getSingleConfig(code: string): Promise<MenuEntry> {
    const [node] = await loadNodes(code)
    return (node && tryRead(() => readEntry(node))) ?? {}
  },

  /** The address of the web page for a protocol, such as "PRIVACY". */
  protocolAddress(type: string): string {
    const { appId, marketId } = $cache.getVersion()
    return addQuery(onAppHost(AppConfig.GET_XIEYI_NEW), { appId, type, marketId })
  },

  /** Opens the page for a code, such as "KEFU". */
  toProtocol(code: string, fields?: ProtocolFields) {
    if (code === 'KEFU' && brand.hasContactMiniProgram) void openContact()
    else route.toUrl(protocolLink(code, fields))
  },

  async getNewestVersion(): Promise<NewestVersion> {
    const reply = await $req.post(onAppHost(AppConfig.GET_NEWS_VERSION), ask({ patchVersion: resourceVersion() }))
    if (String(reply.resultCode) !== '200') return { kind: 'failed', message: reply.resultMsg }

    const { newPatchUrl, newPatchForcedUpdate } = reply.extraInfoMap ?? {}
    return {
      kind: 'known',
      versionInfo: reply.model ?? null,
      patchInfo: newPatchUrl ? { newPatchUrl, newPatchForcedUpdate } : null,
    }
  },

  /** Read again from the menus on each call. */
  getAppPubConfig(): AppPubConfig {
    const { plugs, param } = appConfigHelper.getMenus().menus
    const baiduSpeech = readSpeech(plugs) ?? readSpeech(defaultMenus.plugs)
    if (baiduSpeech?.shopType === 'tengxun' && $cache.getAppInfo().platformId === 8) {
      baiduSpeech.android = baiduSpeech.ios = baiduSpeech.tx
    }
    if (!param) return { baiduSpeech }

    return {
      baiduSpeech,
      isMustLogin: param.isMustLogin,
      isShowWeixin: param.isShowWeixin || 0,
      isTouristLogin: param.isTouristLogin || 0,
      isShowAccoutLogin: param.isShowAccoutLogin || 0,
      isShowCourseTabBar: param.isShowCourseTabBar || 0,
      isShowPhoneLogin: param.isShowPhoneLogin || 1,
      touristLoginTxt: param.touristLoginTxt || '快捷登录',
    }
  },

  /** Sends the user's feedback about the app. Returns true when it has arrived. */
  async addRecord(feedbackType: string, content: string): Promise<boolean> {
    const { resultCode } = await $req.post(onAppHost(AppConfig.RECORD), ask({ feedbackType, content }))
    return resultCode === 'SUCCESS'
  },

  /** Returns the known parameters at once, and loads new ones for the next call. */
  async getSysParam(): Promise<SysConfig> {
    if (!brand.sysConfigCode) return {}

    const fresh = loadSysParam()
    return $cache.getPageData<SysConfig>('Comm.SYS_PARAM') ?? fresh
  },

  /** The remote catalogue of personal data. Returns an empty record if there is none, and null if the request has failed. */
  async getPrivacyParam(): Promise<PrivacyReply | null> {
    const held = $cache.getPageData<PrivacyReply>('Comm.PRIVACY_SYS_PARAM')
    if (held?.categories) return held

    const { resultCode, model = {} } = await $req.get(onAppHost(AppConfig.GET_SYS_PARAM), ask({ code: PRIVACY_LIST }))
    if (resultCode !== 'SUCCESS') return null

    if (model.categories?.length) $cache.setPageData('Comm.PRIVACY_SYS_PARAM', model)
    return model
  },
}
