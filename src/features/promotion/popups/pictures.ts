import { Common } from '@/api'
import type { Envelope } from '@/api/endpoint'
import type { PageLife } from '@/shell/page'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

const READING_TIME = 1500

/** Returns the pictures that the service has for a code, or an empty list if the request has failed. */
export async function fetchPictures<Picture>(code?: string): Promise<Picture[]> {
  const listed = code && await $req.getData(Common.GET_BY_CODE, code)
  return Array.isArray(listed) ? listed : []
}

/** Tells the user the result of claiming coupons. If all claims have succeeded, returns true and opens `url` a moment later. */
export function tellOfClaims(replies: Envelope[], url: string | undefined, page: PageLife): boolean {
  const refusal = replies.find(({ resultCode }) => resultCode !== 'SUCCESS')
  if (refusal) {
    layer.info(refusal.resultMsg || '领取失败，请重试')
    return false
  }
  layer.info('领取成功')
  page.after(READING_TIME, () => page.isTop() && route.toUrl(url))
  return true
}
