import { reactive, watch } from 'vue'
import { Exam } from '@/api'
import type { MaterialRecord } from '@/api/material'
import { useFetched } from '@/composables/useFetched'
import { useLeaveLater } from '@/composables/useLeaveLater'
import { isUnanswered } from '@/composables/useRecord'
import { Pages } from '@/config/pages'
import { useBuying } from '@/features/purchase/useBuying'
import { addQuery } from '@/shell/address'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** The chapter that the user has read last, by the id of the book. The page that shows a chapter updates this map. */
export const lastChapters = reactive(new Map<number, number>())

/** Loads the material of a page, and loads it again after a visit to a purchase page, a login or a logout. */
export function useMaterial(id: number, onLoaded: (material: MaterialRecord) => void) {
  const leaveLater = useLeaveLater()
  let isStale = true
  let wasLoggedIn = false

  const { model: material, status, load, bringUpToDate, clear } = useFetched(async () => {
    const reply = await $req.post(Exam.GET_MATERIAL_BY_ID, { materialId: id })
    if (reply.resultCode === 'SUCCESS' && reply.model?.id) return reply.model
    if (!isUnanswered(reply)) giveUp()
    return null
  })

  function giveUp() {
    clear()
    layer.info('资料不存在')
    leaveLater(1500)
  }

  watch(material, (loaded) => {
    if (!loaded) return

    lastChapters.set(id, loaded.lastChapter ?? 0)
    onLoaded(loaded)
  })

  onShow(() => {
    const isLoggedIn = $cache.isLoginSync()
    if (isStale || status.value === 'fail' || isLoggedIn !== wasLoggedIn) void load()
    isStale = false
    wasLoggedIn = isLoggedIn
  })

  /** Opens a page where the user may buy the material, which is therefore loaded again afterwards. */
  function goUrl(address: string, { isLogin = true } = {}) {
    isStale = true
    route.toUrl(address, { isLogin })
  }

  const buy = useBuying({ hasBuy: () => !!material.value?.hasBuy, bringUpToDate }, () =>
    goUrl(addQuery(Pages.PRODUCT, { mainId: id, orderType: 'Ebook' })))

  return { material, status, reload: load, goUrl, buy }
}
