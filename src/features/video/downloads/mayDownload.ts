import type { Dialog } from '@/utils/comm/core/dialog'
import { isWifi } from '@/utils/comm/core/phoneTasks'

/** Without Wi-Fi, asks the user first. */
export const mayDownload = async (dialog: Dialog) =>
  await isWifi() || await dialog.ask({ content: '你正在使用移动数据网络，确定要下载吗？' }) === 'confirm'
