import { endpoint, listEndpoint } from './endpoint'

/** Describes the installed app. Every request to the app-configuration host contains these fields. */
export interface VersionRecord {
  channel: string
  applicationId: string
  appId: string
  platformId: string
  marketId: string
  version: string
}

/** A node in the service's tree of menus and parameters. */
export interface ConfigNode {
  code: string
  /** JSON text of a list like `[{ congfigName, value }]`. The service spells "configName" wrong. */
  jsonVal?: string
  children?: ConfigNode[]
}

export interface VersionInfo {
  versionNum?: string
  forcedUpdate?: string
  /** Release notes; lines end with CR LF or a line-break tag. */
  descripe?: string
  url: string
}

/** A patch for the app. The service sends it in the reply's `extraInfoMap`. */
export interface PatchInfo {
  newPatchUrl: string
  newPatchForcedUpdate?: string
}

/** A row of the catalogue of personal data. */
export interface PrivacyItem {
  title: string
  /** "api": `content` names a field of the user's account, whose value is shown. "txt": `content` is the text to show. */
  contentType: 'api' | 'txt'
  content: string
  /** The page on which the user sees this data: an address, or a code for a page. */
  contentLink?: string
  contentDesc: string
  usePurpose: string
  useScenario: string
  /** Phones that show the row: "android", "ios", "harmony", "mp". */
  platforms: string[]
  /** Kinds of apps that show the row; this app is "teach". */
  busTypes: string[]
}

/** Which personal data the app collects, for what purpose and when. */
export interface PrivacyCatalogue {
  desc: string
  categories: { code: string, name: string, items: PrivacyItem[] }[]
}

/** The catalogue itself, or a record with the catalogue in `configJson`, as an object or as JSON text. */
export type PrivacyReply = Partial<PrivacyCatalogue> & { configJson?: unknown }

/** The app-configuration API. It has its own host, and takes plain forms that are neither enciphered nor signed. */
export const AppConfig = {
  GET_CONFIG: listEndpoint<VersionRecord & { code: string }, ConfigNode>('/api/config/getConfig'),
  GET_NEWS_VERSION: endpoint<VersionRecord & { patchVersion: string }, VersionInfo>('/api/config/getNewestVersion'),
  RECORD: endpoint<VersionRecord & { feedbackType: string, content: string }>('/api/feedback/record'),
  GET_SYS_PARAM: endpoint<VersionRecord & { code: string }, PrivacyReply>('/api/config/getSysParam'),
  GET_XIEYI_NEW: endpoint<{ appId: string, type: string, marketId: string }>('/api/config/showProtocolNew'),
  GET_XIEYI: endpoint<{ protocolId: string }>('/api/config/showProtocol'),
}
