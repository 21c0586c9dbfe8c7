import { beforeEach, expect, it, vi } from 'vitest'
import './permision' // compiles the module here, so that this does not use up the time of the first test

/** Starts the phone, and returns the app's permissions with everything that the user sees. */
async function startPhone(os: 'android' | 'ios') {
  localStorage.setItem('phone_os', JSON.stringify(os))
  vi.resetModules()
  const { permision } = await import('./permision')
  const { modals, notice } = await import('@/shell/notice')
  const { panels } = await import('@/shell/handOver')

  /** Presses a button of the open modal, and returns the texts of both buttons. */
  async function press(text: string) {
    const { close, cancelText, confirmText } = await vi.waitFor(() => {
      expect(modals).toHaveLength(1)
      return modals[0]
    })
    expect([cancelText, confirmText]).toContain(text)
    close(text === confirmText ? 'confirm' : 'cancel')
    return [cancelText, confirmText]
  }
  const answerSystem = async (id: string) => (await vi.waitFor(() => {
    expect(panels).toHaveLength(1)
    return panels[0]
  })).answer(id, '')

  return { permision, modals, notice, panels, press, answerSystem }
}

beforeEach(() => localStorage.clear())

it('explains the camera permission, lets Android ask, and offers the settings after that', async () => {
  const { permision, notice, press, answerSystem } = await startPhone('android')

  const first = permision.isAuthCarmera()
  expect(await press('确定')).toEqual(['确定', '取消'])
  await answerSystem('denied')
  expect(await first).toBe(false)

  const second = permision.isAuthCarmera()
  expect(await press('取消')).toEqual(['去设置', '取消'])
  expect(await second).toBe(false)
  expect(notice.text).toBe('相机权限未开启')

  const third = permision.isAuthCarmera()
  await press('去设置')
  await answerSystem('camera')
  await answerSystem('return')
  expect(await third).toBe(false)
  expect(await permision.isAuthCarmera()).toBe(true)
})

it('explains the microphone permission again if the user cancelled the first time', async () => {
  const { permision, panels, press, answerSystem } = await startPhone('android')
  const first = permision.isAuthAudio()
  await press('取消')
  expect(await first).toEqual({ granted: false, isOperate: false })
  expect(panels).toHaveLength(0)

  const second = permision.isAuthAudio()
  await press('确定')
  await answerSystem('granted')
  expect(await second).toEqual({ granted: true, isOperate: true })
})

it('explains the clipboard permission until the user agrees', async () => {
  const { permision, press } = await startPhone('android')
  const first = permision.isAuthClipboard()
  await press('取消')
  expect(await first).toBe(false)

  const second = permision.isAuthClipboard()
  await press('确定')
  expect(await second).toBe(true)
  expect(await permision.isAuthClipboard()).toBe(true)
})

it('on iOS needs no permission for the clipboard, and offers the settings after a refusal', async () => {
  const { permision, modals, notice, press, answerSystem } = await startPhone('ios')
  expect(await permision.isAuthClipboard()).toBe(true)
  expect(modals).toHaveLength(0)

  const asked = permision.isAuthStore()
  await answerSystem('denied')
  expect(await asked).toBe(false)
  expect(await press('取消')).toEqual(['取消', '去设置'])
  await vi.waitFor(() => expect(notice.text).toBe('存储权限未开启'))
})

const album = {
  android: ['android.permission.READ_MEDIA_IMAGES', 'android.permission.READ_EXTERNAL_STORAGE'],
  ios: 'album',
} as const

it.each([
  ['android', album, 'limited', 'granted'],
  ['android', album, undefined, 'denied'],
  ['ios', album, 'limited', 'limited'],
  ['ios', album, undefined, 'denied'],
  ['ios', { android: ['android.permission.SYSTEM_ALERT_WINDOW'] }, 'granted', 'unknown'],
] as const)('%s reports %o, allowed as "%s", as %s', async (os, descriptor, state, status) => {
  localStorage.setItem('phone_permissions', JSON.stringify({ phone_store: state }))
  const { permision } = await startPhone(os)
  expect(await permision.checkStatus(descriptor)).toBe(status)
})

it.each(['isAuthClipboard', 'isAuthCarmera'] as const)('does not take the back key on the explanation of %s for consent', async (ask) => {
  const { permision, panels, press } = await startPhone('android')
  const { pressBackKey } = await import('@/shell/stack')

  const dismissed = permision[ask]()
  pressBackKey()
  expect(await dismissed).toBe(false)
  expect(panels).toEqual([])

  void permision[ask]()
  expect(await press('取消')).toEqual(['确定', '取消'])
})
