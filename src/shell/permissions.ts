import { handOver } from './handOver'
import { storage } from './storage'
import { os } from './system'

export type PermissionKind = 'camera' | 'phone_store' | 'record' | 'clipboard' | 'upload_file' | 'notification' | 'window' | 'background'
export type PermissionState = 'granted' | 'limited' | 'denied'

export interface PermissionAnswer {
  granted: boolean
  /** Whether the phone's question covered the app. The page then shows again after the caller has got this answer. */
  isOperate: boolean
}

/** Permissions that the user must grant, with their names in the phone's settings. All other kinds are free to use. */
const GUARDED: Partial<Record<PermissionKind, string>> = {
  camera: '相机',
  phone_store: '存储',
  record: '麦克风',
  notification: '通知',
  window: '悬浮窗',
  background: '后台弹出界面',
}

/** iOS has no floating windows. */
const ANDROID_ONLY: PermissionKind[] = ['window', 'background']

const STATE_TEXTS: Record<PermissionState, string> = { granted: '已允许', limited: '部分允许', denied: '未允许' }

const readStates = () => storage.get<Partial<Record<PermissionKind, PermissionState>>>('phone_permissions') ?? {}

const remember = (kind: PermissionKind, state: PermissionState) =>
  storage.set('phone_permissions', { ...readStates(), [kind]: state })

/** A permission that was never asked for counts as denied, except "background", which is granted from the start. */
const stateOf = (kind: PermissionKind) => readStates()[kind] ?? (GUARDED[kind] && kind !== 'background' ? 'denied' : 'granted')

export const permissionState = async (kind: PermissionKind) => stateOf(kind)
export const isGranted = (kind: PermissionKind) => stateOf(kind) !== 'denied'

/** Android's question covers the app, so the page hides; on iOS the question appears over the page. */
async function ask(kind: PermissionKind) {
  const { answer } = await handOver({
    to: '系统',
    title: `是否允许应用使用${GUARDED[kind]}？`,
    answers: [{ id: 'denied', text: '拒绝' }, { id: 'granted', text: '允许', main: true }],
    onBack: os === 'android' ? 'denied' : undefined, // on iOS the back key gives no answer, because iOS never asks twice
    away: os === 'android',
  })
  remember(kind, answer)
  return answer === 'granted'
}

/** Asks the user for a permission, unless it is already granted. iOS asks only once; after that, only the settings can grant it. */
export async function requestPermission(kind: PermissionKind): Promise<PermissionAnswer> {
  if (isGranted(kind)) return { granted: true, isOperate: false }
  if (os === 'android') return { granted: await ask(kind), isOperate: true }
  return { granted: !readStates()[kind] && await ask(kind), isOperate: false }
}

function nextState(kind: PermissionKind): PermissionState {
  const states: PermissionState[] = kind === 'phone_store' ? ['denied', 'granted', 'limited'] : ['denied', 'granted']
  return states[(states.indexOf(stateOf(kind)) + 1) % states.length]
}

/** Opens the app's permissions in the phone's settings, where a tap changes one. With `kind`, only that permission is listed. */
export async function openPermissionSettings(kind?: PermissionKind): Promise<boolean> {
  const kinds = (Object.keys(GUARDED) as PermissionKind[])
    .filter(listed => kind ? listed === kind : os === 'android' || !ANDROID_ONLY.includes(listed))
  for (;;) {
    const { answer } = await handOver({
      to: '系统设置',
      title: '应用权限设置',
      answers: [
        ...kinds.map(id => ({ id, text: `${GUARDED[id]}：${STATE_TEXTS[stateOf(id)]}` })),
        { id: 'return' as const, text: '返回应用', main: true },
      ],
      onBack: 'return',
      away: true,
    })
    if (answer === 'return') return true
    remember(answer, nextState(answer))
  }
}
