/** Tells the service about the app, the phone and the user. */
import type { Fields } from '@/api/endpoint'
import { siteConfig } from '@/config/siteConfig'
import { $cache } from '@/utils/cache/userCache'
import { aesHelper } from './aesHelper'

/** Headers can contain only ASCII, so all other characters become JSON escapes. */
const toAscii = (json: string) =>
  json.replace(/[^\x20-\x7e]/g, letter => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`)

function installChannel(): string {
  const channel = $cache.getStorageSync<{ source?: string, installChannel?: string, jsonStr: string }>('Comm.CHANNEL_INFO')
  const record = channel && (channel.source || channel.installChannel) ? JSON.parse(channel.jsonStr) : { highVersion: '1' }
  return toAscii(JSON.stringify({ ...record, areaFroms: 'yk,dk' }))
}

/** Built again for every request, so that a new login or another subject counts from the next request on. */
export function buildHeader(contentType: string, sign?: string): Record<string, string> {
  const { isIos, model, oaid } = $cache.getSystemInfo()
  const version = $cache.getVersion()
  const token = $cache.getUserInfo()?.token
  const cid = $cache.getStorageSync<string>('Comm.PUSH_CLIENT_ID')
  return {
    'content-type': contentType,
    'clientType': 'APP',
    'clientOsType': isIos ? 'IOS' : 'ANDROID',
    'clientBrowserType': '',
    'clientCode': version.appId,
    'clientIp': '',
    'deviceId': $cache.getDeviceId(),
    'deviceModel': model,
    'oldAppType': String(siteConfig.globalAppType ?? ''),
    'userAgent': '',
    'siteId': String(siteConfig.siteId),
    'ckuu': aesHelper.aesEncrypt(oaid),
    'marketId': version.marketId,
    'platformId': version.platformId,
    'extInfo': installChannel(),
    'appVersion': version.version,
    ...sign && { sign },
    ...token && { token },
    ...cid && { cid },
  }
}

/** A visit with all fields that the statistics need. */
export function visitRecord(fields: Fields): Fields {
  const { appId, version, channel } = $cache.getVersion()
  return {
    webappId: 0,
    bizType: 0,
    ip: '',
    fromId: appId,
    dovoUid: 0,
    uid: $cache.getUserId(),
    clientType: 'APP',
    clientName: siteConfig.appName,
    clientCode: appId,
    url: '',
    referer: '',
    userAgent: $cache.getSystemInfo().model,
    appVersion: version,
    appStore: channel,
    deviceType: $cache.getDeviceId(),
    webtype: 'app',
    userUniqueCode: '',
    module: 0,
    dataId: 0,
    prevId: 0,
    visitTime: 0,
    textValue1: '',
    textValue2: '',
    textValue3: '',
    textValue4: '',
    textValue5: '',
    pageTitle: '',
    authorName: '',
    publishTime: '',
    ...fields,
  }
}
