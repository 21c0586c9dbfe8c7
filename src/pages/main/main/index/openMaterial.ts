import type { MaterialItem } from '@/api/material'
import { route } from '@/utils/comm/core/route'

/** Rich text and files have a page each. */
export function openMaterial({ id, materialAttr }: MaterialItem) {
  const page = materialAttr === 'txt' ? '/sub/doc/mochu_yw/detail/detail' : '/sub/doc/main/handout/handout'
  route.toUrl(page, { isLogin: 1, param: { id } })
}
