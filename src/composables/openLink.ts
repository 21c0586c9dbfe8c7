import { $cache } from '@/utils/cache/userCache'
import type { MenuEntry } from '@/utils/comm/core/globalData'
import { route } from '@/utils/comm/core/route'

/** "KEFU", "USER" and the like name a page by code; other types only mark what kind of entry it is. */
const isProtocol = (type = '') => /^[A-Z]/.test(type)

/**
 * Opens a menu entry, for those that ask for it only after the login. What a page does itself stands in `cases`,
 * by the entry's icon or type.
 */
export async function openLink(entry: MenuEntry, cases: Record<string, (entry: MenuEntry) => void> = {}) {
  if (Number(entry.isLogin) === 1 && !await $cache.isLogin(true)) return

  const { url, type = '', icon = '' } = entry
  const open = cases[icon] ?? cases[type]
  if (open) open(entry)
  else route.toUrl(isProtocol(type) ? type : url)
}
