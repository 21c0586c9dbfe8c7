/*
 * Gives each check status its label; `Record` makes a missing one a type error.
 */
import { CheckStatus } from '@/api/lunwen'

export const STATUS_NAMES: Record<CheckStatus, string> = {
  [CheckStatus.waiting]: '待检测',
  [CheckStatus.checking]: '检测中',
  [CheckStatus.complete]: '检测完成',
}
