import { openLink } from '@/composables/openLink'
import { launchMiniProgram } from '@/shell/wechat'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import type { MenuEntry } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { route } from '@/utils/comm/core/route'

export type EntryActions = Record<string, (entry: MenuEntry) => void>

const LINKS = ['nomal', 'stmx', 'my_notice', 'kl_xxb']

async function openMiniProgram(id: string, path = '') {
  if (!await route.thirdJumpTip('即将跳转至微信小程序，是否同意？')) return
  if (!await launchMiniProgram({ id, path })) layer.info('跳转微信小程序失败!')
}

/** Opens an entry of the user's menus by its type: one of the page's own `actions`, a link, or else the code of a protocol. */
export function openEntry(entry: MenuEntry, actions: EntryActions = {}) {
  const { url, isLogin, appid } = entry
  if (appid && Number(isLogin) !== 1) return openMiniProgram(appid, url)

  const type = entry.type || 'nomal'
  const open = () => LINKS.includes(type) ? route.toUrl(url) : appConfigHelper.toProtocol(type)
  return openLink({ ...entry, type }, { [type]: open, ...actions })
}
