import { User } from '@/api'
import { fromBase64 } from '@/api/cipher'
import { saveToAlbum } from '@/shell/files'
import { back } from '@/shell/stack'
import { layer } from './layer'
import { $req } from './request'
import { route } from './route'

/** A request from a web page inside the app. It comes from outside, so any field may be missing or wrong. */
export interface WebPageMessage {
  method?: string
  param?: { base64?: unknown }
}

const PNG_SIGNATURE = '\x89PNG\r\n\x1a\n'

/** Returns the picture, or null if the text is not a PNG in Base64. */
export function readPng(base64: unknown): Blob | null {
  try {
    const bytes = fromBase64(String(base64).replace(/^data:image\/png;base64,/, ''))
    const isPng = String.fromCharCode(...bytes.subarray(0, PNG_SIGNATURE.length)) === PNG_SIGNATURE
    return isPng ? new Blob([bytes], { type: 'image/png' }) : null
  } catch {
    return null
  }
}

/** Saves the picture with the account's details in the album, then leaves the page. */
export async function savaAcountImg({ param }: WebPageMessage) {
  const picture = readPng(param?.base64)
  if (!picture) return layer.info('保存失败，请重试')
  if (!await saveToAlbum(picture, `${Date.now()}.png`)) return

  await layer.showModal({ title: '提示', content: '账号密码已保存到您的相册', showCancel: false })
  back()
}

/** Like `savaAcountImg`, but does nothing if the user is not logged in. */
export async function savaUserBack(message: WebPageMessage) {
  const { loginHelper } = await import('@/utils/bus/comm/loginHelper')
  if (await loginHelper.checkLogin()) await savaAcountImg(message)
}

/** Opens the page of customer service whose address the service returns. */
export async function contactCustomer() {
  const { resultCode, resultMsg } = await $req.post(User.GET_H5_URL, { param: { urlType: 1 }, isErrorAlert: true })
  if (resultCode === 'SUCCESS') route.toUrl(resultMsg) // after a failure, `resultMsg` is the reason
}

/** Handles a request from a web page inside the app. Unknown methods are ignored. */
export async function handleWebMsg(message: WebPageMessage) {
  switch (message.method) {
    case 'savaUserBack': return savaUserBack(message)
    case 'contactCustomer':
    case 'toWenTiPage': return contactCustomer()
    case 'navigateBack':
    case 'toBack':
    case 'toSuccess': return back()
    case 'toLogin': return route.toUrl(route.getLoginPage())
  }
}
