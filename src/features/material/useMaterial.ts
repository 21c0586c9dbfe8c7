import { reactive } from 'vue'
import { Exam } from '@/api'
import type { MaterialRecord } from '@/api/material'
import { useFetched } from '@/composables/useFetched'
import { useLeaveLater } from '@/composables/useLeaveLater'
import { isUnanswered } from '@/composables/useRecord'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** By book, the chapter that the user has read last: the reader moves it on while the book's page lies below. */
export const lastChapters = reactive(new Map<number, number>())

/** The material of a page. It is read again after a purchase, and when the user has logged in or out. */
export function useMaterial(id: number, onLoaded: (material: MaterialRecord) => void) {
  const leaveLater = useLeaveLater()
  let isStale = true
  let wasLoggedIn = false

  const { model: material, status, load, clear } = useFetched(async () => {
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

  async function reload() {
    isStale = !await load()
    if (isStale) return

    lastChapters.set(id, material.value!.lastChapter ?? 0)
    onLoaded(material.value!)
  }

  onShow(() => {
    const isLoggedIn = $cache.isLoginSync()
    if (isStale || isLoggedIn !== wasLoggedIn) void reload()
    wasLoggedIn = isLoggedIn
  })

  /** Opens a page after which the user may own more than now. */
  function goUrl(address: string, { isLogin = true } = {}) {
    isStale = true
    route.toUrl(address, { isLogin })
  }

  const buy = () => goUrl(addQuery(Pages.PRODUCT, { mainId: id, orderType: 'Ebook' }))

  return { material, status, reload, goUrl, buy }
}
