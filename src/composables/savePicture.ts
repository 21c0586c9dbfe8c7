import { saveToAlbum } from '@/shell/files'
import { httpDownload } from '@/shell/http'
import { hideLoading, showLoading } from '@/shell/notice'
import { permision } from '@/utils/bus/comm/permision'
import { layer } from '@/utils/comm/core/layer'

interface Failures {
  notFetched: string
  notSaved: string
}

/** Saves a picture from the web in the album, if the user allows it, and shows whether that worked. */
export async function savePicture(address: string, name: string, { notFetched, notSaved }: Failures) {
  if (!await permision.isAuthStore()) return

  showLoading({ title: '请稍等', mask: true })
  const { statusCode, file } = await httpDownload(address)
  const picture = statusCode === 200 ? file : undefined
  const isSaved = !!picture && await saveToAlbum(picture, name)
  hideLoading()
  if (isSaved) layer.info('保存成功')
  else layer.info(picture ? notSaved : notFetched)
}
