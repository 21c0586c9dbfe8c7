import { beforeEach, expect, it, vi } from 'vitest'
import { writeClipboard } from '@/shell/clipboard'
import { openDocument } from '@/shell/files'
import { httpDownload } from '@/shell/http'
import { networkType } from '@/shell/network'
import { modals, notice } from '@/shell/notice'
import { isGranted, openPermissionSettings, requestPermission } from '@/shell/permissions'
import { globalData } from './globalData'
import { downloadFile, getNetWorkType, isWifi, previewFile, setClipboard, touchdown } from './phoneTasks'

vi.mock('@/shell/clipboard')
vi.mock('@/shell/files')
vi.mock('@/shell/http')
vi.mock('@/shell/network')
vi.mock('@/shell/permissions')

const PAPER = 'https://files.example.com/2024/%E8%AF%95%E5%8D%B7.pdf?from=app'
const file = new Blob(['%PDF'], { type: 'application/pdf' })

/** Answers the next modal, and returns it. */
async function answerModal(confirmed: boolean) {
  const modal = await vi.waitUntil(() => modals[0])
  modal.close(confirmed ? 'confirm' : 'cancel')
  return modal
}

beforeEach(() => {
  vi.clearAllMocks()
  globalData.sysInfo = {}
  vi.mocked(httpDownload).mockResolvedValue({ statusCode: 200, file, errMsg: 'download:ok' })
})

it.each([
  [true, undefined, '复制成功'],
  [true, '快递单号复制成功', '快递单号复制成功'],
  [false, '快递单号复制成功', '复制失败'],
])('when copying returns %s with the message %s, shows "%s"', async (isCopied, msg, text) => {
  vi.mocked(writeClipboard).mockResolvedValue(isCopied)
  expect(await setClipboard({ txt: 'SF123', msg })).toBe(isCopied)
  expect(notice).toMatchObject({ text, icon: isCopied ? 'success' : 'none' })
})

it('shows no message if there is no text to copy', async () => {
  vi.mocked(writeClipboard).mockResolvedValue(false)
  notice.text = ''
  await setClipboard({ txt: Promise.resolve(undefined) })
  expect(notice.text).toBe('')
})

it.each([
  ['ethernet', 'wifi', true],
  ['unknown', 'wifi', true],
  ['4g', 'move', false],
  ['none', 'none', false],
] as const)('a network of the type "%s" counts as "%s"', async (type, kind, wifi) => {
  vi.mocked(networkType).mockResolvedValue(type)
  expect(await getNetWorkType()).toBe(kind)
  expect(await isWifi()).toBe(wifi)
})

it('opens a downloaded document under its name', async () => {
  const opened = downloadFile(PAPER)
  expect(notice).toMatchObject({ kind: 'loading', mask: true })
  await opened
  expect(openDocument).toHaveBeenCalledWith(file, '试卷.pdf')
  expect(notice.kind).not.toBe('loading')
})

it.each([
  ['lost', { statusCode: 0, errMsg: 'request:fail -1' }, '网络连接失败'],
  ['refused', { statusCode: 404, file, errMsg: 'download:ok' }, '链接已失效'],
])('shows that a download was %s', async (_, download, words) => {
  vi.mocked(httpDownload).mockResolvedValue(download)
  void downloadFile(PAPER)
  expect((await answerModal(true)).title).toContain(words)
  expect(notice.kind).not.toBe('loading')
  expect(openDocument).not.toHaveBeenCalled()
})

it('downloads only from web addresses', async () => {
  await downloadFile('javascript:alert(1)')
  expect(httpDownload).not.toHaveBeenCalled()
})

it('asks before a document leaves the app, but not on iOS', async () => {
  const refused = previewFile(PAPER)
  expect((await answerModal(false)).content).toBe('即将打开第三方应用预览文件，是否同意？')
  await refused
  expect(openDocument).not.toHaveBeenCalled()

  globalData.sysInfo = { platform: 'ios', isIos: true } as typeof globalData.sysInfo
  await previewFile(PAPER)
  expect(openDocument).toHaveBeenCalledOnce()
})

it('starts to record only if that was allowed before the touch, and offers the settings after a refusal', async () => {
  vi.mocked(isGranted).mockReturnValueOnce(true)
  expect(await touchdown()).toBe(true)

  vi.mocked(requestPermission).mockResolvedValueOnce({ granted: true, isOperate: true })
  expect(await touchdown()).toBe(false)
  expect(openPermissionSettings).not.toHaveBeenCalled()

  vi.mocked(requestPermission).mockResolvedValueOnce({ granted: false, isOperate: true })
  const refused = touchdown()
  await answerModal(true)
  expect(await refused).toBe(false)
  expect(openPermissionSettings).toHaveBeenCalledWith('record')
})
