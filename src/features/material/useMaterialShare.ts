import type { Ref } from 'vue'
import { computed, ref } from 'vue'
import { Exam } from '@/api'
import type { MaterialRecord } from '@/api/material'
import { FREE } from '@/api/material'
import { shareCard } from '@/composables/shareCard'
import { useDialog } from '@/composables/useDialog'
import { materialBrand } from '@/config/materialBrand'
import { siteConfig } from '@/config/siteConfig'
import { addQuery } from '@/shell/address'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const readShared = () => $cache.getStorageSync<number[]>('User.DOC_SHARE', { isUser: true }) || []

/** Shares a link to a material. On some brands, users have to share a free material before they can read it. */
export function useMaterialShare(material: Ref<MaterialRecord | undefined>, addressOf: () => string) {
  const dialog = useDialog()
  const shared = ref<number[]>([])
  onShow(() => shared.value = readShared())

  const isNeedShare = computed(() =>
    materialBrand.sharesToUnlock && material.value?.priceType === FREE && !shared.value.includes(material.value.id))

  async function share() {
    if (!material.value) return

    const { id, materialTitle: title } = material.value
    const address = isNeedShare.value ? addQuery(addressOf(), { ofcuid: siteConfig.docShareChannel }) : addressOf()
    if (!await shareCard('chat', { title, path: address.slice(1) })) return

    void $req.getData(Exam.ADD_SHARE_RECORD, { materialId: id })
    $cache.setStorageSync('User.DOC_SHARE', [...new Set([...readShared(), id])], { isUser: true })
  }

  async function askToShare() {
    if (await dialog.ask({ content: '分享给好友，即可免费查看该资料', confirmText: '去分享', payTipType: 'share' }) === 'confirm') await share()
  }

  /** If the user has to share the material first, asks the user to do so and returns true. */
  function checkShare() {
    if (isNeedShare.value) void askToShare()
    return isNeedShare.value
  }

  return { isNeedShare, share, checkShare }
}
