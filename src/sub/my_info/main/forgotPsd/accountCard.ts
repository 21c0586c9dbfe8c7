import type { AccountLogin } from '@/api/user'
import { siteConfig } from '@/config/siteConfig'
import { saveToAlbum } from '@/shell/files'
import { blankCanvas, fileOf } from '@/shell/photo'

const CARD = { width: 300, height: 150 }
/** The saved picture is larger than `CARD` by this factor, to look sharp in the album. */
const SHARPNESS = 3

/** Saves a picture with the account and its password in the album. Returns whether that worked. */
export async function saveAccountCard({ username, password }: AccountLogin): Promise<boolean> {
  const pen = blankCanvas({ width: CARD.width * SHARPNESS, height: CARD.height * SHARPNESS })
  pen.scale(SHARPNESS, SHARPNESS)
  pen.fillStyle = '#F5F5F5'
  pen.fillRect(0, 0, CARD.width, CARD.height)

  pen.fillStyle = 'red'
  pen.font = `15px ${getComputedStyle(document.body).fontFamily}`
  pen.textAlign = 'center'
  const lines = [[30, `您的${siteConfig.appName}账号密码如下:`], [75, `账号:${username}`], [125, `密码:${password}`]] as const
  for (const [baseline, text] of lines) pen.fillText(text, CARD.width / 2, baseline, CARD.width)

  const picture = await fileOf(pen.canvas)
  return !!picture && saveToAlbum(picture, `${siteConfig.appName}账号.jpg`)
}
