import { askModal } from '@/shell/notice'
import type { PermissionAnswer, PermissionKind } from '@/shell/permissions'
import { isGranted, openPermissionSettings, permissionState, requestPermission } from '@/shell/permissions'
import { os } from '@/shell/system'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'

const BUTTON_COLOR = '#FFBC01'
const STORE_TIP = '在拍照搜题、上传题库、视频下载、题库下载或APP内图片和文件的保存读取、写应用缓存时使用，不会读取您设备上的其他存储信息'

/** Why the app needs each permission, and the text that is shown after a refusal. */
const EXPLANATIONS = {
  camera: {
    title: '使用“相机”权限说明',
    tip: ' 在图片搜索服务场景，拍摄照片，完成识别图片内容',
    refused: '相机权限未开启',
  },
  phone_store: { title: '使用“存储”权限说明', tip: STORE_TIP, refused: '存储权限未开启' },
  record: {
    title: '使用“麦克风”权限说明',
    tip: '在语音搜索服务场景，录制您的音频信息，识别出您想要搜索的内容',
    refused: '麦克风权限未开启',
  },
  clipboard: {
    title: '使用“剪贴板”权限说明',
    tip: '在拍照搜题粘贴文字， 复制链接、文本时使用',
    refused: '剪贴板权限未开启',
  },
  upload_file: { title: '使用“存储”权限说明', tip: STORE_TIP, refused: '存储权限未开启' },
}

export type AuthKind = keyof typeof EXPLANATIONS

export const isAuthKind = (name: unknown): name is AuthKind => Object.keys(EXPLANATIONS).includes(name as string)

/** The kinds of permissions, by the names that Android and iOS give them. */
const ANDROID_KINDS = {
  'android.permission.CAMERA': 'camera',
  'android.permission.READ_EXTERNAL_STORAGE': 'phone_store',
  'android.permission.READ_MEDIA_IMAGES': 'phone_store',
  'android.permission.READ_MEDIA_VIDEO': 'phone_store',
  'android.permission.READ_MEDIA_VISUAL_USER_SELECTED': 'phone_store',
  'android.permission.RECORD_AUDIO': 'record',
  'android.permission.POST_NOTIFICATIONS': 'notification',
  'android.permission.SYSTEM_ALERT_WINDOW': 'window',
} satisfies Record<string, PermissionKind>

const IOS_KINDS = { camera: 'camera', album: 'phone_store', record: 'record' } satisfies Record<string, PermissionKind>

/** A permission in the privacy settings. On Android, it is enough if one of the listed names is granted. */
export interface PermissionDescriptor {
  android: readonly (keyof typeof ANDROID_KINDS)[]
  ios?: keyof typeof IOS_KINDS
  kind?: 'notification'
}

const GRANTED: PermissionAnswer = { granted: true, isOperate: false }
const REFUSED: PermissionAnswer = { granted: false, isOperate: false }

/** The name under which the app stores that the user has accepted an explanation, or that the phone has asked. It is never removed. */
const markOf = (kind: AuthKind) => `${kind}_auth_tip`
const isMarked = (kind: AuthKind) => $cache.getStorageSync(markOf(kind)) === 1
const mark = (kind: AuthKind) => $cache.setStorageSync(markOf(kind), 1)

/** Explains the permission. Returns true if the user goes on. On Android, the button for going on is on the left. */
async function goesOn(kind: AuthKind, text: string): Promise<boolean> {
  const isLeft = os === 'android'
  const { title, tip } = EXPLANATIONS[kind]
  const answer = await askModal({
    title,
    content: tip,
    cancelText: isLeft ? text : '取消',
    confirmText: isLeft ? '取消' : text,
    cancelColor: BUTTON_COLOR,
    confirmColor: BUTTON_COLOR,
  })
  return answer === (isLeft ? 'cancel' : 'confirm')
}

async function offerSettings(kind: AuthKind) {
  if (await goesOn(kind, '去设置')) await openPermissionSettings()
  else layer.info(EXPLANATIONS[kind].refused)
}

/** Lets the phone ask for the permission, without an explanation. */
async function judgePermCall(kind: AuthKind): Promise<PermissionAnswer> {
  const answer = await requestPermission(kind)
  if (os === 'android') mark(kind)
  else if (!answer.granted) void offerSettings(kind) // not awaited, so that the caller does not have to wait for the user
  return answer
}

/** For permissions that the phone does not ask for: the user has to accept the explanation, but only once. */
async function explainOnce(kind: AuthKind): Promise<boolean> {
  if (isMarked(kind)) return true
  if (!await goesOn(kind, '确定')) return false

  mark(kind)
  return true
}

/** Explains why the app needs the permission, then lets the phone ask. After the first time, offers the phone's settings. */
async function isAuthSetting(kind: AuthKind): Promise<PermissionAnswer> {
  if (os === 'ios') return judgePermCall(kind)
  if (isGranted(kind)) return GRANTED
  if (!isMarked(kind)) return await goesOn(kind, '确定') ? judgePermCall(kind) : REFUSED

  await offerSettings(kind)
  return REFUSED
}

const isAllowed = async (kind: AuthKind) => (await isAuthSetting(kind)).granted

/** The permissions of the phone. On Android, each is explained before the phone asks. */
export const permision = {
  isAuthCarmera: () => isAllowed('camera'),
  isAuthStore: () => isAllowed('phone_store'),
  /** If `isOperate` is true, the page shows again after this answer. */
  isAuthAudio: () => isAuthSetting('record'),
  isAuthClipboard: async () => os === 'ios' || explainOnce('clipboard'),
  isAuthUploadFile: async () => os === 'ios' || explainOnce('upload_file'),
  judgePermCall,

  async checkStatus({ android, ios }: PermissionDescriptor) {
    if (os === 'ios') return ios ? permissionState(IOS_KINDS[ios]) : 'unknown'
    return android.some(name => isGranted(ANDROID_KINDS[name])) ? 'granted' : 'denied'
  },

  openAppSetting: () => openPermissionSettings(),
  /** Android has a separate settings page for notifications. */
  openPermissionSetting: ({ kind }: PermissionDescriptor) =>
    openPermissionSettings(os === 'android' && kind === 'notification' ? kind : undefined),
}
