import { Exam } from '@/api'
import { hideLoading, showLoading } from '@/shell/notice'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

interface Download {
  loading: string
  /** The message if the service gives no reason for a refusal. */
  failure: string
  /** Called if the user has to unlock downloads first. */
  onLocked: () => void
}

/** The `type` of `unlockLimit` that unlocks downloads. */
export const DOWNLOAD_LOCK = '3'

/** Asks the service whether the user may download a material. After a refusal, tells the user the reason and returns null. */
export async function askToDownload(materialId: number, { loading, failure, onLocked }: Download) {
  showLoading({ title: loading, mask: true })
  const { resultCode, resultMsg, model } = await $req.post(Exam.DOWNLOAD_MATERIAL, { materialId })
  hideLoading()
  if (resultCode === 'SUCCESS') return model ?? {}

  if (resultCode === 'lock') onLocked()
  else layer.info(resultMsg || failure)
  return null
}
