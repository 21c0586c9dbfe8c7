import { Exam } from '@/api'
import { hideLoading, showLoading } from '@/shell/notice'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

interface Download {
  loading: string
  /** For a refusal that gives no reason. */
  failure: string
  /** The account has to be unlocked first. */
  onLocked: () => void
}

/** The `type` under which a download is unlocked. */
export const DOWNLOAD_LOCK = '3'

/** Asks for leave to take a material away as a file; null once the user has been told why not. */
export async function askToDownload(materialId: number, { loading, failure, onLocked }: Download) {
  showLoading({ title: loading, mask: true })
  const { resultCode, resultMsg, model } = await $req.post(Exam.DOWNLOAD_MATERIAL, { materialId })
  hideLoading()
  if (resultCode === 'SUCCESS') return model ?? {}

  if (resultCode === 'lock') onLocked()
  else layer.info(resultMsg || failure)
  return null
}
