import { shallowRef } from 'vue'
import { Exam } from '@/api'
import type { UserAddress } from '@/api/address'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { currentBuyerId } from './purchase'

/** Where printed matter is sent: to the address that the buyer has picked from their list, until then to their default one. */
export function useDelivery() {
  const address = shallowRef<UserAddress>()
  let pickedBy: number | undefined

  onShow(async () => {
    const buyerId = currentBuyerId()
    const picked = $cache.getPageData<UserAddress>('Comm.PAY_ADDRESS', true)
    if (!$cache.isLoginSync()) return void (address.value = pickedBy = undefined)

    if (picked?.id) {
      address.value = picked
      pickedBy = buyerId
    }
    if (pickedBy === buyerId) return

    address.value = undefined
    const usual = await $req.getData(Exam.GET_DEFAULT_ADDR)
    if (usual?.id && currentBuyerId() === buyerId && pickedBy !== buyerId) address.value = usual
  })

  return address
}
