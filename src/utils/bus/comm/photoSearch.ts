import { Ask } from '@/api/ask'
import { hideLoading, showLoading } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** The photo from the camera. Each picture is Base64 text. */
export interface CapturedPhoto {
  /** The questions cut out of the photo. */
  data: string[]
  /** The whole photo. */
  originalImg?: string
}

export interface PhotoTexts {
  txts: string[]
  /** Address of the whole photo; empty when the photo was not stored. */
  imageUrl: string
}

const AT_MOST = 100_000

let latestRun = 0

async function readCrop(base64Code: string): Promise<string> {
  const found = await $req.getData(Ask.GENERALOCR, { base64Code })
  return found?.keyword ?? ''
}

/** The texts in the order of the crops, without crops that could not be read. */
async function imgsToText(crops: string[]): Promise<string[]> {
  const texts = await Promise.all(crops.map(readCrop))
  return texts.filter(Boolean)
}

async function readPhoto({ data, originalImg }: CapturedPhoto): Promise<PhotoTexts> {
  const upload = originalImg ? $req.uploadBase64(originalImg) : null
  const [txts, imageUrl] = await Promise.all([imgsToText(data), upload])
  return { txts, imageUrl: imageUrl ?? '' }
}

/** Returns null if nothing was recognised, which the user is told, or if a newer photo is being read. */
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

/** Searches for the questions in a photo. `kind` tells `goSearch` how to open the search page. Nothing in the app calls this function. */
export async function toSearch(photo: CapturedPhoto, kind: number | string) {
  const found = await photoToTexts(photo)
  if (!found) return

  $cache.setPageData('Ask.SEARCH_WORDS', { type: 1, ...found })
  route.goSearch(kind, found.txts.join(''))
}
