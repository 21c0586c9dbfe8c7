import { isWebAddress } from '@/shell/address'
import type { PendingText } from '@/shell/clipboard'
import { readClipboard, writeClipboard } from '@/shell/clipboard'
import { openDocument } from '@/shell/files'
import { httpDownload } from '@/shell/http'
import { networkType } from '@/shell/network'
import { hideLoading, showLoading, showModal, showToast } from '@/shell/notice'
import { isGranted, openPermissionSettings, requestPermission } from '@/shell/permissions'
import { permision } from '@/utils/bus/comm/permision'
import { $cache } from '@/utils/cache/userCache'
import { route } from './route'

/** Copies `txt` and shows whether that worked. If a `PendingText` brings no text, its caller has already told the user why. */
export async function setClipboard({ txt, msg }: { txt: string | PendingText, msg?: string }): Promise<boolean> {
  const isCopied = await writeClipboard(txt)
  if (await txt !== undefined) showToast(isCopied ? { title: msg || '复制成功', icon: 'success' } : { title: '复制失败', icon: 'none' })
  return isCopied
}

/** The text that the user has copied. Call this during a tap, because some browsers ask the user at each reading. */
export async function pasteClipboard(): Promise<string> {
  if (!await permision.isAuthClipboard()) return ''

  const copied = await readClipboard()
  if (!copied) showToast({ title: '剪贴板中没有可粘贴的文字', icon: 'none' })
  return copied
}

/** A network that does not tell its type counts as Wi-Fi. */
export async function getNetWorkType(): Promise<'wifi' | 'move' | 'none'> {
  const type = await networkType()
  if (type === 'none') return 'none'
  return ['wifi', 'ethernet', 'unknown'].includes(type) ? 'wifi' : 'move'
}

export const isWifi = async () => await getNetWorkType() === 'wifi'

function fileNameOf(address: string) {
  const name = address.split(/[?#]/)[0].split('/').pop()!
  try {
    return decodeURIComponent(name)
  } catch {
    return name
  }
}

/** Downloads a document from the web and opens it. */
export async function downloadFile(address: string) {
  if (!isWebAddress(address)) return

  showLoading({ title: '请稍等', mask: true })
  const { statusCode, file } = await httpDownload(address)
  hideLoading()
  if (statusCode === 200 && file) return void await openDocument(file, fileNameOf(address))

  const reason = statusCode === 0 ? '网络连接失败，请检查网络后重试' : '文件不存在，或链接已失效'
  await showModal({ title: `下载文件失败,错误信息：${reason}`, showCancel: false })
}

/** Outside iOS, another app shows the document, so the user is asked first. */
export async function previewFile(pending: string | PendingText) {
  const address = await pending
  if (!address) return

  const isAgreed = $cache.getSystemInfo().isIos || await route.thirdJumpTip('即将打开第三方应用预览文件，是否同意？')
  if (isAgreed) await downloadFile(address)
}

/** Whether recording can start. If it was not allowed before this touch, asks for the permission and returns false. */
export async function touchdown(): Promise<boolean> {
  if (isGranted('record')) return true

  const { granted } = await requestPermission('record')
  const wantsSettings = !granted
    && await showModal({ title: '提示', content: '未授权则无法使用语音搜题', confirmText: '继续授权' })
  if (wantsSettings) await openPermissionSettings('record')
  return false
}
