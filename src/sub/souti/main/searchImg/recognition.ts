import { Ask } from '@/api'
import type { RecognisedQuestion } from '@/api/ask'
import type { Box } from '@/components/cropper/geometry'
import type { Cutout, Photo } from '@/shell/photo'
import { uniCropping } from '@/shell/photo'
import { $req } from '@/utils/comm/core/request'

/** A question on a photographed page. The lengths in `box` are shares of the photo's width and height. */
export interface PageQuestion {
  title: string
  box: Box
}

interface Failure {
  kind: 'failed'
  message: string
}

type Refusal = { kind: 'noSearchesLeft' } | Failure

export type CropReading = { kind: 'read', keyword: string, imageUrl: string } | Refusal
export type PageReading = { kind: 'read', questions: PageQuestion[] } | Refusal

const failed = (message: string): Failure => ({ kind: 'failed', message })

/** Reading a photo costs searches, so it does not begin if the user has left the photo during the upload. */
export async function readCrop({ base64 }: Cutout, hasLeft: () => boolean): Promise<CropReading> {
  const imageUrl = await $req.uploadBase64(base64)
  if (!imageUrl || hasLeft()) return failed('图片上传失败，请重试')

  const { resultCode, model } = await $req.post(Ask.GENERALOCR, { imageUrl })
  if (String(resultCode) === '401') return { kind: 'noSearchesLeft' }
  if (resultCode !== 'SUCCESS') return failed('图片未识别')
  return model?.keyword ? { kind: 'read', keyword: model.keyword, imageUrl } : failed('未识别到文字')
}

function placed({ text, content_list_info: [first] }: RecognisedQuestion, sent: Cutout): PageQuestion {
  const [topLeft, topRight, bottom] = first.pos
  return {
    title: text,
    box: {
      left: topLeft.x / sent.width,
      top: topLeft.y / sent.height,
      width: (topRight.x - topLeft.x) / sent.width,
      height: (bottom.y - topLeft.y) / sent.height,
    },
  }
}

export async function readPage(photo: Photo, hasLeft: () => boolean): Promise<PageReading> {
  const sent = uniCropping(photo)
  const imageUrl = sent && await $req.uploadBase64(sent.base64)
  if (!imageUrl || hasLeft()) return failed('识别失败')

  const { resultCode, model } = await $req.post(Ask.REC_PAGER, { imageUrl })
  if (String(resultCode) === '401') return { kind: 'noSearchesLeft' }
  if (resultCode !== 'SUCCESS') return failed('识别失败')
  return { kind: 'read', questions: (model?.[0]?.subject_list ?? []).map(question => placed(question, sent)) }
}
