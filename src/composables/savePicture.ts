import { saveToAlbum } from '@/shell/files'
import { httpDownload } from '@/shell/http'
import { hideLoading, showLoading } from '@/shell/notice'
import { permision } from '@/utils/bus/comm/permision'
import { layer } from '@/utils/comm/core/layer'

interface Failures {
  notFetched: string
  notSaved: string
}

/** Puts a picture from the web into the album, if the user allows that, and says what became of it. */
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
