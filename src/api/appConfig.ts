import { endpoint, listEndpoint } from './endpoint'

/** The install's own record; every request to the app-configuration host carries it. */
export interface VersionRecord {
  channel: string
  applicationId: string
  appId: string
  platformId: string
  marketId: string
  version: string
}

/** A node of the remote tree of menus and parameters. */
export interface ConfigNode {
  code: string
  /** JSON text of a list of pairs; the service spells their first field so. */
  jsonVal?: string // [{ congfigName, value }]
  children?: ConfigNode[]
}

export interface VersionInfo {
  versionNum?: string
  forcedUpdate?: string
  /** Release notes; lines end with CR LF or a line-break tag. */
  descripe?: string
  url: string
}

/** Comes in the reply's `extraInfoMap`. */
export interface PatchInfo {
  newPatchUrl: string
  newPatchForcedUpdate?: string
}

/** A row of the catalogue of personal data. */
export interface PrivacyItem {
  title: string
  /** "api": `content` names a field of the user's own record, whose value is shown; "txt": it is a text. */
  contentType: 'api' | 'txt'
  content: string
  /** Where the user sees the item: a page's address or a code that stands for one. */
  contentLink?: string
  contentDesc: string
  usePurpose: string
  useScenario: string
  /** Phones that show the row: "android", "ios", "harmony", "mp". */
  platforms: string[]
  /** Kinds of app that show it; ours is "teach". */
  busTypes: string[]
}

/** Which personal data the app collects, what for and when. */
export interface PrivacyCatalogue {
  desc: string
  categories: { code: string, name: string, items: PrivacyItem[] }[]
}

/** The catalogue itself, or `configJson` with it: a record or its JSON text. */
export type PrivacyReply = Partial<PrivacyCatalogue> & { configJson?: unknown }

/** The app-configuration API: plain forms, unciphered and unsigned, on a host of its own. */
export const AppConfig = {
  GET_CONFIG: listEndpoint<VersionRecord & { code: string }, ConfigNode>('/api/config/getConfig'),
  GET_NEWS_VERSION: endpoint<VersionRecord & { patchVersion: string }, VersionInfo>('/api/config/getNewestVersion'),
  RECORD: endpoint<VersionRecord & { feedbackType: string, content: string }>('/api/feedback/record'),
  GET_SYS_PARAM: endpoint<VersionRecord & { code: string }, PrivacyReply>('/api/config/getSysParam'),
  GET_XIEYI_NEW: endpoint<{ appId: string, type: string, marketId: string }>('/api/config/showProtocolNew'),
  GET_XIEYI: endpoint<{ protocolId: string }>('/api/config/showProtocol'),
}
