import { $cache } from '@/utils/cache/userCache'
import type { MenuEntry } from '@/utils/comm/core/globalData'
import { route } from '@/utils/comm/core/route'

/** Types in capitals, such as "KEFU" and "USER", are codes of pages. Other types only tell what kind of entry it is. */
const isProtocol = (type = '') => /^[A-Z]/.test(type)

/**
 * Opens a menu entry, after a login if the entry needs one. `cases` holds the actions of the page itself, by the entry's
 * icon or type.
 */
export async function openLink(entry: MenuEntry, cases: Record<string, (entry: MenuEntry) => void> = {}) {
  if (Number(entry.isLogin) === 1 && !await $cache.isLogin(true)) return

  const { url, type = '', icon = '' } = entry
  const open = cases[icon] ?? cases[type]
  if (open) open(entry)
  else route.toUrl(isProtocol(type) ? type : url)
}
