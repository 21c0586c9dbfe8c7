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

/** Settings that the speech plug-in gets unread, by phone. */
interface SpeechSettings {
  shopType?: string
  android?: SpeechOptions
  ios?: SpeechOptions
  tx?: SpeechOptions
}

/** Switches of login and search; "1" or 1 is on. */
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
  /** Heading of the subjects that an order page offers besides. */
  orderPayTitle?: string
  /** The scenes of the plain invitation, and of that to the study group of a subject. */
  shareSceneId?: number | string
  shareExamSceneId?: number | string
  /** The exams whose lessons come with materials and exercises. */
  sids?: (number | string)[] | string
}

/** A version or a patch that is missing does not exist; after a failure nobody knows. */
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

/** Every group that has come so far: one that a later reply lacks stays as it was. */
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

/** Customer service in the brand's mini-program, or on the page that stands for it. */
async function openContact() {
  if (!await route.toWxXcx(CONTACT, siteConfig.appWxCode)) route.toUrl(`/${CONTACT}`)
}

async function loadSysParam(): Promise<SysConfig> {
  const params = await $req.getData(Common.GET_BY_CODE, brand.sysConfigCode) as SysConfig | null
  if (params) $cache.setPageData('Comm.SYS_PARAM', params)
  return params ?? {}
}

/** The app's client of its configuration host. */
export const appConfigHelper = {
  /** `isdf`: only the built-in tree is there, so a page that shows menus asks for the remote one. */
  getMenus(): { isdf: boolean, menus: AppMenus } {
    globalData.appMunus ??= $cache.getStorageSync<AppMenus>(MENUS) || null
    return { isdf: !globalData.appMunus, menus: globalData.appMunus ?? defaultMenus }
  },

  hasAiSearch: ({ param }: AppMenus) => brand.hasAiSearch && Number(param?.isShowAI) === 1,

  /** The new tree, or null when none came that has the settings page's menu. */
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

  /** The web page of a protocol, such as "PRIVACY". */
  protocolAddress(type: string): string {
    const { appId, marketId } = $cache.getVersion()
    return addQuery(onAppHost(AppConfig.GET_XIEYI_NEW), { appId, type, marketId })
  },

  /** Opens the page that a code stands for. */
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

  /** Built afresh from the menus on each call. */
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

  /** Sends what a user thinks of the app; true when it arrived. */
  async addRecord(feedbackType: string, content: string): Promise<boolean> {
    const { resultCode } = await $req.post(onAppHost(AppConfig.RECORD), ask({ feedbackType, content }))
    return resultCode === 'SUCCESS'
  },

  /** The parameters known so far, at once; they are asked for all the same, for the next time. */
  async getSysParam(): Promise<SysConfig> {
    if (!brand.sysConfigCode) return {}

    const fresh = loadSysParam()
    return $cache.getPageData<SysConfig>('Comm.SYS_PARAM') ?? fresh
  },

  /** The remote catalogue of personal data; an empty record when there is none, null when the request has failed. */
  async getPrivacyParam(): Promise<PrivacyReply | null> {
    const held = $cache.getPageData<PrivacyReply>('Comm.PRIVACY_SYS_PARAM')
    if (held?.categories) return held

    const { resultCode, model = {} } = await $req.get(onAppHost(AppConfig.GET_SYS_PARAM), ask({ code: PRIVACY_LIST }))
    if (resultCode !== 'SUCCESS') return null

    if (model.categories?.length) $cache.setPageData('Comm.PRIVACY_SYS_PARAM', model)
    return model
  },
}
