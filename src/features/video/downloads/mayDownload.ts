import { Pages } from '@/config/pages'
import { $cache } from '@/utils/cache/userCache'
import type { Dialog } from '@/utils/comm/core/dialog'
import { isWifi } from '@/utils/comm/core/phoneTasks'
import { route } from '@/utils/comm/core/route'

/** Off Wi-Fi the user is asked first, unless their settings rule it out. */
export async function mayDownload(dialog: Dialog): Promise<boolean> {
  if (await isWifi()) return true
  if (!$cache.getStorageSync('Comm.IS_CLOSE_WIFI_DOWN')) return await dialog.ask({ content: '你正在使用移动数据网络，确定要下载吗？' }) === 'confirm'

  const content = '你已关闭“允许使用移动网络下载”，请连接Wi-Fi后下载，或在设置中开启'
  if (await dialog.ask({ content, confirmText: '去设置' }) === 'confirm') route.toUrl(Pages.SETTINGS)
  return false
}
