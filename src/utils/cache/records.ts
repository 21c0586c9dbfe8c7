import type { LoginRecord } from '@/api/user'

export type UserInfo = Required<LoginRecord>

export interface Subject {
  id: number
  code: string
  name: string
  shortName: string
  classPath: string
  /** Number of questions for the current region. */
  xcounts: number
}

/** The exam and subject that the user studies. */
export interface ExamClass {
  cid: number
  cname: string
  sid: number
  sname: string
  isCollege?: number
  tikuType: 'system' | 'person'
  tids: Subject[]
  /** The chosen subject. The fields from here to `tCode` are taken from `tids`. */
  tid: number
  tIndex: number
  tclassPath: string
  tclassName: string
  tCode: string
  isTop?: boolean
  mid?: number
  mname?: string
  tagId?: number
  tagName?: string
}

export interface Province {
  id: number
  code: string
  name: string
  /** Whether the exam asks for a region. */
  isShow: boolean
  prev_id?: number
  prev_code?: string
  prev_name?: string
}

export interface DeviceInfo {
  deviceId: string
  channel: string
}

export const WHOLE_COUNTRY: Province = { id: 0, code: 'quanguo2', name: '全国', isShow: false }

/** The record that is stored under the name USER_CACHE. */
export interface UserCache {
  USER_INFO: UserInfo | null
  EXAM_CLASS: ExamClass | null
  /** The last exam that was not a bank of the user's own. */
  MC_SYS_EXAM_CLASS: ExamClass | null
  PROVINCE: Province | Record<string, never>
  DEVICE_INFO: DeviceInfo
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Each entry must be a record or null, and the subjects of an exam must be a list. */
const isEntry = (entry: unknown) => entry === null || (isRecord(entry) && Array.isArray(entry.tids ?? []))

export const isUserCache = (value: unknown) => isRecord(value) && Object.values(value).every(isEntry)

/** How the user came to install the app. */
export interface ChannelInfo {
  downTime: string
  source?: string
  installChannel?: string
  /** The record as JSON text, for the request header. */
  jsonStr: string
}
