import { shallowRef } from 'vue'
import { Exam } from '@/api'
import type { UserAddress } from '@/api/address'
import { latestOnly } from '@/composables/latestOnly'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { currentBuyerId } from './purchase'

/** The chosen address is loaded again, because the user may have changed it. Without one, or if it was deleted, returns the default. */
async function fetchAddress(pickedId?: number) {
  const picked = pickedId ? await $req.post(Exam.GET_ADDR, { id: pickedId }) : undefined
  return picked?.model || picked?.resultCode === 'fails' ? picked : $req.post(Exam.GET_DEFAULT_ADDR, {})
}

/** The address for printed materials: the one that the user has chosen in their list, otherwise their default address. */
export function useDelivery() {
  const address = shallowRef<UserAddress>()
  let ownerId = currentBuyerId()
  let pickedId: number | undefined
  const asking = latestOnly()

  onShow(async () => {
    const isOvertaken = asking.begin()
    const picked = $cache.getPageData<UserAddress>('Comm.PAY_ADDRESS', true)
    if (!$cache.isLoginSync()) return void (address.value = undefined)

    if (ownerId !== currentBuyerId()) address.value = pickedId = undefined
    ownerId = currentBuyerId()
    if (picked?.id) {
      address.value = picked
      pickedId = picked.id
      return
    }

    const { resultCode, model } = await fetchAddress(pickedId)
    if (!isOvertaken() && resultCode === 'SUCCESS') address.value = model?.id ? model : undefined
  })

  return address
}
