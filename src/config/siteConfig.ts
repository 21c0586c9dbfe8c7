import type { VersionRecord } from '@/api/appConfig'

const env = import.meta.env

/** Adds the address of the app to a host that starts with "/". */
const host = (setting: string) => setting.startsWith('/') ? location.origin + setting : setting

const list = (setting: string) => setting.split(',').map(part => part.trim()).filter(Boolean)

const version = (channel: string, platformId: string, marketId: string, number = '5.6.5'): VersionRecord =>
  ({ channel, applicationId: '6', appId: env.VITE_CLIENT_CODE, platformId, marketId, version: number })

/** The install channels. The first one is used for a channel that is not in the list. Platform 7 is Android, 8 is iOS. */
const versions = [
  version('allpt', '7', '10'),
  version('huawei', '7', '5'),
  version('xiaomi', '7', '6'),
  version('oppo', '7', '8'),
  version('vivo', '7', '9'),
  version('yingyongbao', '7', '11'),
  version('meizu', '7', '12'),
  version('ios', '8', '7', '5.6.4'),
  version('samsung', '7', '18'),
  version('alibaba', '7', '17'),
  version('baidu', '7', '16'),
  version('c360', '7', '15'),
  version('honor', '7', '21'),
]

/** Data about the app. `version` is the entry of `versions` for this install's channel, which is chosen at the start. */
export interface AppInfo {
  versions: VersionRecord[]
  version?: VersionRecord
  appCode?: string
  platformId?: number
  appName?: string
  company?: string
  defClassifyId?: number
}

/** Everything that differs between the brands built from this code. */
export interface SiteConfig {
  appkey: string
  appName: string
  /** The name in the slogan on the search tab, if it is not `appName`. */
  appName1?: string
  appWxAppid: string
  appWxCode: string
  wxContactCode: string
  globalAppType: number
  examClassId: number
  siteId: number
  appPtType: string
  reqHost: string
  appHost: string
  payHost: string
  actionUrl: string
  baseUploadUrl: string
  imgHost: string
  aiSearchUrl: string
  /** The host of the company's other question service. */
  outsideHost: string
  mobileSite: string
  /** The company's education website, where promoters write their articles. */
  portalSite: string
  invoiceHost: string
  videoHost: string
  /** Without "https://", as people type it. */
  thesisPcUrl: string
  thesisKefuUrl: string
  appInfo: AppInfo
  color: { mainColor: string, subColor: string, mainThirdColor: string }
  appSign: { signKey: string, encryptKey: string }
  /** The two accounts at the video cloud. The values are enciphered: call `aesDecode2` at each use, and never store the result. */
  polyvSet: { userid: string, readtoken: string, writetoken: string, secretkey: string }
  polyvSubSet: { userId: string, appId: string, secretKey: string }
  uploadSecret: string
  plugKey: string
  defaultKey: string
  updateKey: string
  uniKey: string
  linkAppType: string
  linkFromApp: string
  /** The account that all guests share. */
  guestName: string
  kefuChannel: string
  /** The install channel of users who logged in because of the level game. */
  gameChannel: string
  /** The install channel of users who came through the card of a referrer. */
  referralChannel: string
  /** The promotion channels for shared materials and for invitations to a group. */
  docShareChannel: string
  groupShareChannel: string
  /** Ids of the exams, for a brand with only a few exams. */
  examList: number[]
  /** Ids of WeChat's message templates for the members of a group. */
  groupTmplIds: string[]
  /** For the groups of the exam room: the template of the reminder, and the promoter code on the cards that users share. */
  examRoom: { templateId: string, promoterCode: string }
  /** Only some brands set these two. */
  appId?: number
  appPtNew?: boolean
  /** The query field with which web pages get the user's token. */
  token?: string
  hosts?: Record<string, string>
  env?: 'dev'
}

/** The settings that decide which features a brand has. */
export type BrandSettings = Pick<SiteConfig, 'siteId'> & Partial<Pick<SiteConfig, 'appId' | 'appName' | 'appPtType' | 'appPtNew'>>

export const siteConfig: SiteConfig = {
  appkey: env.VITE_APP_KEY,
  appName: env.VITE_APP_NAME,
  appName1: env.VITE_APP_NAME1,
  appWxAppid: env.VITE_WX_APPID,
  appWxCode: env.VITE_WX_CODE,
  wxContactCode: env.VITE_WX_CONTACT_CODE,
  globalAppType: -2,
  examClassId: Number(env.VITE_EXAM_CLASS_ID),
  siteId: Number(env.VITE_SITE_ID),
  appPtType: env.VITE_APP_PT_TYPE,
  appId: Number(env.VITE_APP_ID) || undefined,
  appPtNew: !!env.VITE_APP_PT_NEW,
  token: env.VITE_LINK_TOKEN_KEY,
  hosts: Object.fromEntries(new URLSearchParams(env.VITE_LINK_HOSTS)),
  examList: list(env.VITE_EXAM_LIST).map(Number),
  groupTmplIds: list(env.VITE_GROUP_TMPL_IDS),
  examRoom: { templateId: env.VITE_ROOM_TMPL_ID, promoterCode: env.VITE_ROOM_PROMOTER },
  reqHost: host(env.VITE_REQ_HOST),
  appHost: host(env.VITE_APP_HOST),
  payHost: host(env.VITE_PAY_HOST),
  actionUrl: host(env.VITE_ACTION_URL),
  baseUploadUrl: host(env.VITE_BASE_UPLOAD_URL),
  imgHost: host(env.VITE_IMG_HOST),
  aiSearchUrl: host(env.VITE_AI_SEARCH_URL),
  outsideHost: host(env.VITE_OUTSIDE_HOST),
  mobileSite: host(env.VITE_MOBILE_SITE),
  portalSite: host(env.VITE_PORTAL_SITE),
  invoiceHost: host(env.VITE_INVOICE_HOST),
  videoHost: host(env.VITE_VIDEO_HOST),
  thesisPcUrl: host(env.VITE_THESIS_PC_URL).replace(/^https?:\/\//, ''),
  thesisKefuUrl: host(env.VITE_THESIS_KEFU_URL),
  appInfo: { versions },
  color: { mainColor: '#177aea', subColor: '#E2EAFD', mainThirdColor: '#177aea' },
  appSign: { signKey: env.VITE_SIGN_KEY, encryptKey: env.VITE_ENCRYPT_KEY },
  polyvSet: {
    userid: env.VITE_VIDEO_USER_ID,
    readtoken: env.VITE_VIDEO_READ_TOKEN,
    writetoken: env.VITE_VIDEO_WRITE_TOKEN,
    secretkey: env.VITE_VIDEO_SECRET_KEY,
  },
  polyvSubSet: {
    userId: env.VITE_SUB_VIDEO_USER_ID,
    appId: env.VITE_SUB_VIDEO_APP_ID,
    secretKey: env.VITE_SUB_VIDEO_SECRET_KEY,
  },
  uploadSecret: env.VITE_UPLOAD_SECRET,
  plugKey: env.VITE_PLUG_KEY,
  defaultKey: env.VITE_DEFAULT_KEY,
  updateKey: env.VITE_UPDATE_KEY,
  uniKey: env.VITE_UNI_KEY,
  linkAppType: env.VITE_LINK_APP_TYPE,
  linkFromApp: env.VITE_LINK_FROM_APP,
  guestName: env.VITE_GUEST_NAME,
  kefuChannel: env.VITE_KEFU_CHANNEL,
  gameChannel: env.VITE_GAME_CHANNEL,
  referralChannel: env.VITE_REFERRAL_CHANNEL,
  docShareChannel: env.VITE_DOC_SHARE_CHANNEL,
  groupShareChannel: env.VITE_GROUP_SHARE_CHANNEL,
}

/** Id of the exam whose courses are listed. Undefined for the courses of all exams. */
export const configuredExam = siteConfig.examClassId || undefined
