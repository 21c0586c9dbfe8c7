import { isGranted, openPermissionSettings } from '@/shell/permissions'
import type { Dialog, DialogAnswer } from '@/utils/comm/core/dialog'

export const mayNotify = () => isGranted('notification')

/** Tells the user that reminders cannot be shown, and opens the phone's settings if the user agrees. */
export async function offerNotifications(dialog: Dialog): Promise<DialogAnswer> {
  const answer = await dialog.ask({ content: '您尚未开启通知服务，无法接收到考试刷题提醒。', confirmText: '去开启' })
  if (answer === 'confirm') void openPermissionSettings()
  return answer
}
