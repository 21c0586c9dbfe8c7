import { brand, isRegionFirst } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { deviceInfo, readOaid } from '@/shell/device'
import { log } from '@/shell/log'
import { restartApp } from '@/shell/runtime'
import { storage } from '@/shell/storage'
import { readSystemInfo, runsAs } from '@/shell/system'
import type { SysInfo } from '@/utils/comm/core/globalData'
import { globalData } from '@/utils/comm/core/globalData'
import { deepClone } from '@/utils/comm/core/merge'
import { time } from '@/utils/comm/core/time'
import { upcalls } from '@/utils/upcalls'
import type { CacheKey, PageDataKey } from './keys'
import { storedName } from './keys'
import type { ChannelInfo, ExamClass, Province, UserCache, UserInfo } from './records'
import { isUserCache, WHOLE_COUNTRY } from './records'

interface KeyOptions {
  /** Whether each user has a record of their own. */
  isUser?: boolean
  suffix?: string | number
}

const PRIVACY_AGREED = 'welcometk'

function resolve(name: string, { isUser, suffix }: KeyOptions = {}): string | undefined {
  const stored = storedName(name)
  const userId = isUser && $cache.getUserInfo()?.userId
  return stored && [stored, userId, suffix].filter(Boolean).join('_')
}

const storedEntries = () => storage.get<Partial<UserCache>>('USER_CACHE', isUserCache) ?? {}

function readEntry<Name extends keyof UserCache>(name: Name): UserCache[Name] | null {
  if (!(name in globalData.userCash)) {
    const stored = storedEntries()
    if (name in stored) globalData.userCash = stored
  }
  return globalData.userCash[name] ?? null
}

function writeEntry<Name extends keyof UserCache>(name: Name, value: UserCache[Name]) {
  globalData.userCash[name] = value
  $cache.setStorageSync('USER_CACHE', globalData.userCash)
}

/** The phone's system information, and values that the app derives from it. */
function buildSysInfo(): Omit<SysInfo, 'oaid' | 'isProApiEnv'> {
  const info = readSystemInfo()
  const model = info.model.replace(/\s/g, '')
  const isIos = info.platform.toLowerCase() === 'ios' || info.system.toLowerCase().includes('ios')
  const isXcx = runsAs === 'xcx'
  return {
    ...info,
    model,
    isIPhoneX: model === 'iPhoneX',
    isIos,
    isIosAPP: isIos && runsAs === 'app',
    isXcx,
    isIosXcx: isIos && isXcx,
    isWeb: runsAs === 'web',
  }
}

/** The only access to stored records, to the page data of this run and to the login state. */
export const $cache = {
  /** Returns false if the storage is full. The record is then kept until the app ends. */
  setStorageSync(name: CacheKey | (string & {}), value: unknown, options?: KeyOptions): boolean {
    const stored = resolve(name, options)
    return !!stored && storage.set(stored, value)
  },

  /** Returns an empty text if there is no such record. */
  getStorageSync<Value>(name: CacheKey | (string & {}), options?: KeyOptions): Value | '' {
    const stored = resolve(name, options)
    return (stored && storage.get<Value>(stored)) ?? ''
  },

  /** Runs at the start of the app, and builds the records of phone, device and version. */
  initCache() {
    globalData.userCash = storedEntries()
    globalData.sysInfo = { ...buildSysInfo(), oaid: '', isProApiEnv: siteConfig.env !== 'dev' }
    if (!globalData.sysInfo.isIos) {
      readOaid().then(
        oaid => oaid && Object.assign(globalData.sysInfo, { oaid }),
        error => log.debug(`getOAID failed: ${JSON.stringify(error)}`),
      )
    }

    const known = readEntry('DEVICE_INFO')
    const isOfThisPhone = (known?.channel === 'ios') === globalData.sysInfo.isIos // one browser can imitate both kinds of phone
    const device = known && isOfThisPhone ? known : deviceInfo()
    writeEntry('DEVICE_INFO', device)

    const { appInfo } = siteConfig
    appInfo.version = appInfo.versions.find(({ channel }) => channel === device.channel) ?? appInfo.versions[0]
    globalData.appInfo = appInfo
  },

  getAppInfo: () => globalData.appInfo ?? siteConfig.appInfo,
  /** The version record of this installation's channel. Every request contains it. */
  getVersion: () => $cache.getAppInfo().version ?? siteConfig.appInfo.versions[0],
  getDeviceId: () => readEntry('DEVICE_INFO')?.deviceId ?? 'NO_IDEN',

  /** With `prompt`, opens the login page if the user is logged out. */
  isLoginSync(prompt = false): boolean {
    const isLoggedIn = !!readEntry('USER_INFO')?.token
    if (!isLoggedIn && prompt) void upcalls.startLogin()
    return isLoggedIn
  },

  /** Like `isLoginSync`, but does not open the login page for a user whose record only lacks the token. */
  async isLogin(prompt = false): Promise<boolean> {
    return $cache.isLoginSync(prompt && !readEntry('USER_INFO'))
  },

  clearExamClass() {
    writeEntry('EXAM_CLASS', null)
    writeEntry('MC_SYS_EXAM_CLASS', null)
  },

  /** Merges the new exam into the stored one, and chooses the subject at `index`. */
  setExamClass(examClass?: Partial<ExamClass> | null, index = 0) {
    const merged = { ...readEntry('EXAM_CLASS'), ...examClass } as ExamClass
    const subject = merged.tids?.[index]
    if (subject) {
      const { id, classPath, name, code } = subject
      Object.assign(merged, { tid: id, tIndex: index, tclassPath: classPath, tclassName: name, tCode: code })
    }
    const result = Object.keys(merged).length ? merged : null
    writeEntry('EXAM_CLASS', result)
    if (result && result.tikuType !== 'person') writeEntry('MC_SYS_EXAM_CLASS', result)
  },

  /** With `preferSystem`, the last exam of the service replaces a bank of the user's own and becomes the current exam again. */
  getExamClass(preferSystem = false): ExamClass | null {
    const current = readEntry('EXAM_CLASS')
    if (!preferSystem || current?.tikuType !== 'person') return current

    const system = readEntry('MC_SYS_EXAM_CLASS')
    if (system?.tid) writeEntry('EXAM_CLASS', system)
    return system
  },

  /** The exam that the user prepares for. While a bank of the user's own is current, this is the last exam of the service. */
  getStudiedClass: () => readEntry($cache.getExamClass()?.tikuType === 'person' ? 'MC_SYS_EXAM_CLASS' : 'EXAM_CLASS'),

  /** After the current own bank was deleted, makes the last exam of the service the current exam, or none if there is none. */
  leavePersonClass: () => writeEntry('EXAM_CLASS', readEntry('MC_SYS_EXAM_CLASS')),

  /** The system information from the start of the app. If `cached` is false, it is read again. */
  getSystemInfo(cached = true): SysInfo {
    const { oaid = '', isProApiEnv = true } = globalData.sysInfo
    return cached && 'platform' in globalData.sysInfo
      ? globalData.sysInfo as SysInfo
      : { ...buildSysInfo(), oaid, isProApiEnv }
  },

  loginOut: () => writeEntry('USER_INFO', null),

  /** The data that another page has left under this name. With `take`, the data is then removed. */
  getPageData<Value>(name: PageDataKey, take = false): Value | null {
    const key = resolve(name)
    const value = key ? globalData.pageCash[key] as Value ?? null : null
    if (!take || !key || value === null) return value

    globalData.pageCash[key] = null
    return deepClone(value)
  },

  setPageData(name: PageDataKey, value: unknown) {
    const key = resolve(name)
    if (key) globalData.pageCash[key] = value
  },

  /** 0 without a login. */
  getUserId: (): number => $cache.getUserInfo()?.userId || 0,

  setUserInfo(user: Partial<UserInfo>) {
    const formerId = $cache.getUserId()
    writeEntry('USER_INFO', {
      userId: user.userId || 0,
      userName: user.userName || '',
      token: user.token!,
      oldUserId: user.oldUserId || 0,
      isStudent: user.isStudent || false,
      bindPhoneState: user.bindPhoneState || 0,
    })
    if ($cache.getUserId() !== formerId) upcalls.afterLogin()
  },
  getUserInfo: () => readEntry('USER_INFO'),

  isAgreePrivacy: () => !$cache.getSystemInfo().isIos || $cache.getStorageSync(PRIVACY_AGREED) === '1',
  /** On Android, the phone's own question counts as consent. */
  agreePrivacy() {
    if ($cache.getSystemInfo().isIos) $cache.setStorageSync(PRIVACY_AGREED, '1')
  },

  /** If `check` is false, notes that the app must restart. If it is true, restarts the app if that was noted. */
  setHotCache(check: boolean) {
    if (!check) $cache.setPageData('Comm.HOT_RESTART', 1)
    else if ($cache.getPageData('Comm.HOT_RESTART', true) === 1) restartApp()
  },

  setProvince(province?: Province | null) {
    const { id, code, name } = WHOLE_COUNTRY
    const nothing = brand.examsBy ? {} : { ...WHOLE_COUNTRY, prev_id: id, prev_code: code, prev_name: name }
    writeEntry('PROVINCE', province ?? nothing)
  },
  getProvince: (): Partial<Province> =>
    readEntry('PROVINCE') ?? (isRegionFirst() ? {} : { ...WHOLE_COUNTRY }),

  /** Stores how the user came to the app. The time of the first record never changes. */
  setChannelInfo(params: { source?: string, ofcuid?: string, ofcid?: string }, options?: KeyOptions) {
    const record: Partial<ChannelInfo> = $cache.getStorageSync<ChannelInfo>('Comm.CHANNEL_INFO', options)
      || { downTime: time.getCurrentTime('Y-M-D h:m:s') }
    record.source = params.source || record.source
    record.installChannel = params.ofcuid || params.ofcid || record.installChannel
    const { downTime, source = '', installChannel = '' } = record
    record.jsonStr = JSON.stringify({ downTime, source, highVersion: '1', installChannel })
    $cache.setStorageSync('Comm.CHANNEL_INFO', record, options)
  },
}
