/*
 * Runs the update box against a faked download host and a faked answer about the newest version.
 * Signatures are real: files are signed with a fresh key, whose public half is put into the
 * configuration. A test sets the answer, serves files, opens the box, and then looks at its
 * dialog, the notice, the panels or the storage. These are shared by the whole app, so the setup
 * before each test resets most of them.
 */
import { Blob } from 'node:buffer'
import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesToHex } from '@noble/curves/utils.js'
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { PatchInfo, VersionInfo } from '@/api/appConfig'
import { siteConfig } from '@/config/siteConfig'
import { bus } from '@/shell/bus'
import type { Manifest } from '@/shell/manifest'
import { panels } from '@/shell/handOver'
import { notice } from '@/shell/notice'
import { PAGE } from '@/shell/page'
import { restartApp } from '@/shell/runtime'
import { relaunch, setManifest, switchTab, tabBar, topPage } from '@/shell/stack'
import { storage } from '@/shell/storage'
import type { NewestVersion } from '@/utils/bus/comm/appConfigHelper'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import { $cache } from '@/utils/cache/userCache'
import uniUpdata from './uniUpdata.vue'

// Only the restart is replaced; the rest of the module stays real. Vitest lifts this call above
// the imports, so the `restartApp` imported here is the mock.
vi.mock('@/shell/runtime', async original => ({ ...await original<object>(), restartApp: vi.fn() }))

const SEARCH_TAB = '/pages/search'
const BANK_TAB = '/pages/bank'
const pages = [SEARCH_TAB, BANK_TAB].map(path => ({ path, title: path }))

const { secretKey, publicKey } = ed25519.keygen()
const bytes = (text: string) => new TextEncoder().encode(text)
const PATCH = '{"version":"5.6.6"}'

/** The contents of the files on the download host, by address. */
let files: Record<string, string>

/**
 * The signature lies next to the file, as hex text under `.sig`. Giving another text as `signed`
 * makes a signature that is valid, but for different content.
 */
const serve = (url: string, text: string, signed = text) => {
  files[url] = text
  files[`${url}.sig`] = bytesToHex(ed25519.sign(bytes(signed), secretKey))
}

/**
 * A `null` for the version stays `null`; otherwise the address `/app` is filled in, where the
 * tests put the package.
 */
const known = (versionInfo: Partial<VersionInfo> | null, patchInfo: PatchInfo | null = null): NewestVersion =>
  ({ kind: 'known', versionInfo: versionInfo && { url: '/app', ...versionInfo }, patchInfo })

const getNewestVersion = (reply: NewestVersion) => vi.spyOn(appConfigHelper, 'getNewestVersion').mockResolvedValue(reply)

/**
 * The real system info is read while the spy still passes calls through, before the fixed value
 * takes over.
 */
const useIos = () => vi.spyOn($cache, 'getSystemInfo').mockReturnValue({ ...$cache.getSystemInfo(), isIos: true })

/**
 * With `isLoad` the box looks for updates by itself; without it, only when `checkUpdata` is
 * called. It gets the life of the top page, so a page must have been opened before.
 */
async function open(isLoad = true) {
  const box = mount(uniUpdata, { props: { isLoad }, global: { provide: { [PAGE as symbol]: topPage.value!.life } } })
  await flushPromises()
  const buttons = () => box.findAll('footer button').map(button => button.text())
  const tap = (text: string) => box.findAll('button').find(button => button.text() === text)!.trigger('click')
  return { box, buttons, tap }
}

enableAutoUnmount(afterEach)

beforeEach(() => {
  localStorage.clear()
  files = {}
  vi.mocked(restartApp).mockClear()
  vi.stubGlobal('Blob', Blob)
  // An address that was not served answers 404, so a download fails unless a test provides the
  // file.
  vi.stubGlobal('fetch', async (url: string) => new Response(files[url], { status: url in files ? 200 : 404 }))
  vi.spyOn(siteConfig, 'updateKey', 'get').mockReturnValue(bytesToHex(publicKey))
  Object.assign(notice, { kind: 'none', text: '' })
  setManifest({ pages, tabBar: { items: pages.map(({ path }) => ({ page: path })) } } as Manifest)
  relaunch(SEARCH_TAB)
})

// The installed version is 5.6.5. Compared as text, 5.6.10 would be the older one, so the parts
// must be compared as numbers. The notes break at each spelling of the break tag and at line ends.
it('offers a newer version until the user puts it off', async () => {
  getNewestVersion(known({ versionNum: '5.6.10', descripe: '错题导出</BR>夜间模式<br/>修复闪退\r\n其他' }))
  const { box, buttons, tap } = await open()
  expect(box.get('[role=dialog]').attributes('aria-label')).toBe('发现新版本V5.6.10')
  expect(box.findAll('.notes p').map(line => line.text())).toEqual(['错题导出', '夜间模式', '修复闪退', '其他'])
  expect(buttons()).toEqual(['下次再说', '立即升级'])
  expect(tabBar.hidden).toBe(true)

  await tap('下次再说')
  expect(box.find('[role=dialog]').exists()).toBe(false)
  expect(box.emitted('initComplete')).toHaveLength(1)
  expect(tabBar.hidden).toBe(false)
})

// A forced version has no button to put it off, and empty notes get a standard line. The first
// download fails because `/app` is not served yet.
it('keeps the dialog of a forced version open, also when its first download fails', async () => {
  getNewestVersion(known({ versionNum: '6.0.0', forcedUpdate: 'Y' }))
  const { box, buttons, tap } = await open()
  expect(box.get('.notes').text()).toBe('修复了若干BUG')
  expect(buttons()).toEqual(['立即升级'])

  await tap('立即升级')
  await vi.waitFor(() => expect(box.get('[role=status]').text()).toBe('下载失败，请检查网络后重试'))
  serve('/app', 'the new app')
  await tap('重新下载')
  await vi.waitFor(() => expect(panels).toHaveLength(1))
  // Cancelling the installation keeps the package: the button now says 安装 and opens the panel
  // again without a download.
  panels[0].answer('cancel', '')
  expect(buttons()).toEqual(['安装'])
  await tap('安装')
  expect(panels[0].title).toContain('6.0.0')
  // Closes the panel, because `panels` outlives this test and the next one expects it to be empty.
  panels[0].answer('cancel', '')
})

it('installs no package with a wrong signature', async () => {
  getNewestVersion(known({ versionNum: '6.0.0' }))
  serve('/app', 'a trojan', 'the new app')
  const { box, tap } = await open()
  await tap('立即升级')
  await vi.waitFor(() => expect(box.get('[role=status]').text()).toBe('安装包校验失败，已停止安装'))
  expect(panels).toHaveLength(0)
})

// The check made on opening stays silent; only the one called with `true` reports. In the first
// case a patch is served too, but it is not installed, as the reply also names a version. An empty
// message gets a standard text.
it.each<[string, NewestVersion, string]>([
  ['the installed version', known({ versionNum: '5.6.5' }, { newPatchUrl: '/patch' }), '已是最新版本'],
  ['nothing new', known(null), '已是最新版本'],
  ['a refusal', { kind: 'failed', message: '系统维护中' }, '系统维护中'],
  ['a failure without a message', { kind: 'failed', message: '' }, '检查更新失败，请稍后再试'],
])('shows the result of a check that the user has asked for: %s', async (_, reply, text) => {
  getNewestVersion(reply)
  serve('/patch', PATCH)
  const { box } = await open()
  expect(notice.text).toBe('')

  await box.vm.checkUpdata(true)
  expect(notice.text).toBe(text)
  expect(storage.get('phone_installed')).toBeUndefined()
})

// A patch is stored in either case, and the flag 'Y' adds the restart. In the last case the
// signature belongs to the text with 5.6.7 while 5.6.6 is served, so even a forced patch is
// neither stored nor followed by a restart.
it.each([
  ['a patch for the next start', undefined, PATCH, true, 0],
  ['a forced patch at once', 'Y', PATCH, true, 1],
  ['no patch with a wrong signature', 'Y', '{"version":"5.6.7"}', false, 0],
])('installs %s', async (_, newPatchForcedUpdate, signed, installs, restarts) => {
  getNewestVersion(known(null, { newPatchUrl: '/patch', newPatchForcedUpdate }))
  serve('/patch', PATCH, signed)
  // Opened without its own check, so that a restart can come only from the call below.
  const { box } = await open(false)
  await box.vm.checkUpdata()
  expect(storage.get('phone_installed') !== undefined).toBe(installs)
  expect(restartApp).toHaveBeenCalledTimes(restarts)
  expect(notice.kind).toBe('none')
})

it('looks for no updates on iOS before the user has agreed to the terms', async () => {
  useIos()
  const check = getNewestVersion(known({ versionNum: '6.0.0' }))
  const { box } = await open()
  expect(check).not.toHaveBeenCalled()

  // The agreement is stored before the event is sent, in the same order as in `onAgree`.
  $cache.agreePrivacy()
  bus.emit('consentGiven')
  await flushPromises()
  expect(box.emitted('initComplete')).toHaveLength(1)
  expect(check).toHaveBeenCalledOnce()
  expect(box.find('[role=dialog]').exists()).toBe(false) // new versions come from the store
})

// The dialog stays mounted throughout, so the tab bar has to follow the page's life and not the
// dialog's: it returns on the other tab and is hidden again on the way back.
it('hides the tab bar only while the page with the dialog is on top', async () => {
  getNewestVersion(known({ versionNum: '6.0.0' }))
  await open()
  relaunch(BANK_TAB)
  expect(tabBar.hidden).toBe(false)
  switchTab(SEARCH_TAB)
  expect(tabBar.hidden).toBe(true)
})
