import { beforeEach, expect, it, vi } from 'vitest'
import type { Manifest } from './manifest'

/** Starts the phone with this operating system and one open page. */
async function startPhone(os: 'android' | 'ios') {
  localStorage.setItem('phone_os', JSON.stringify(os))
  vi.resetModules()
  const stack = await import('./stack')
  stack.setManifest({ pages: [{ path: '/search', title: '' }], tabBar: { items: [] as object[] } } as Manifest)
  stack.relaunch('/search')
  const page = stack.topPage.value!.life
  page.load()
  const { panels } = await import('./handOver')
  /** Presses the button with this text. */
  const press = async (text: string) => {
    const { answers, answer } = await vi.waitFor(() => panels[0])
    answer(answers.find(button => button.text === text)!.id, '')
  }
  return { ...await import('./permissions'), panels, page, press }
}

beforeEach(() => localStorage.clear())

it('shows the page again only after the caller has got the answer', async () => {
  const { requestPermission, page, press } = await startPhone('android')
  const told: string[] = []
  page.on('hide', () => void told.push('hide'))
  page.on('show', () => void told.push('show'))

  const asked = requestPermission('record').then(answer => told.push(JSON.stringify(answer)))
  await press('允许')
  await asked
  await vi.waitFor(() => expect(told).toEqual(['hide', '{"granted":true,"isOperate":true}', 'show']))
})

it('does not ask again for a granted permission, also after a restart', async () => {
  const first = await startPhone('android')
  void first.requestPermission('camera')
  await first.press('允许')

  const { requestPermission, isGranted, panels } = await startPhone('android')
  expect(await requestPermission('camera')).toEqual({ granted: true, isOperate: false })
  expect([isGranted('camera'), isGranted('record'), isGranted('clipboard')]).toEqual([true, false, true])
  expect(panels).toHaveLength(0)
})

it('asks only once on iOS; after a refusal, only the settings can grant the permission', async () => {
  const { requestPermission, openPermissionSettings, permissionState, panels, press } = await startPhone('ios')
  const refused = { granted: false, isOperate: false }
  const asked = requestPermission('phone_store')
  await press('拒绝')
  expect(await asked).toEqual(refused)
  expect(await requestPermission('phone_store')).toEqual(refused)
  expect(panels).toHaveLength(0)

  const settings = openPermissionSettings()
  await press('存储：未允许')
  await press('存储：已允许')
  await press('返回应用')
  expect(await settings).toBe(true)
  expect(await permissionState('phone_store')).toBe('limited')
  expect(await requestPermission('phone_store')).toEqual({ granted: true, isOperate: false })
})
