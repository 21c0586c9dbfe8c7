import { Ask } from '@/api/ask'
import { hideLoading, showLoading } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** What the camera hands over, each picture as Base64 text. */
export interface CapturedPhoto {
  /** The questions cut out of the photo. */
  data: string[]
  /** The whole photo. */
  originalImg?: string
}

export interface PhotoTexts {
  txts: string[]
  /** Of the whole photo; empty when it was not stored. */
  imageUrl: string
}

const AT_MOST = 100_000

let latestRun = 0

async function readCrop(base64Code: string): Promise<string> {
  const found = await $req.getData(Ask.GENERALOCR, { base64Code })
  return found?.keyword ?? ''
}

/** The texts in the order of the crops, without those that nobody could read. */
async function imgsToText(crops: string[]): Promise<string[]> {
  const texts = await Promise.all(crops.map(readCrop))
  return texts.filter(Boolean)
}

async function readPhoto({ data, originalImg }: CapturedPhoto): Promise<PhotoTexts> {
  const upload = originalImg ? $req.uploadBase64(originalImg) : null
  const [txts, imageUrl] = await Promise.all([imgsToText(data), upload])
  return { txts, imageUrl: imageUrl ?? '' }
}

/** Null when nothing was recognised, which the user is told, or when a newer photo has taken over. */
async function photoToTexts(photo: CapturedPhoto): Promise<PhotoTexts | null> {
  const run = ++latestRun
  showLoading({ title: '请稍等', mask: true })
  let timer = 0
  const timeout = new Promise<null>(resolve => timer = window.setTimeout(resolve, AT_MOST, null))
  const found = photo.data.length ? await Promise.race([readPhoto(photo), timeout]) : null
  clearTimeout(timer)
  if (run !== latestRun) return null

  hideLoading()
  if (found?.txts.length) return found

  layer.info('抱歉，未识别到内容')
  return null
}

/** Searches what a photo shows; `kind` says how `goSearch` reaches the search page. */
export async function toSearch(photo: CapturedPhoto, kind: number | string) {
  const found = await photoToTexts(photo)
  if (!found) return

  $cache.setPageData('Ask.SEARCH_WORDS', { type: 1, ...found })
  route.goSearch(kind, found.txts.join(''))
}
