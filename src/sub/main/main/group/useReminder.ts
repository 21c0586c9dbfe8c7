import { Exam, User } from '@/api'
import { useBusy } from '@/composables/useBusy'
import { promotionBrand } from '@/config/promotionBrand'
import { submit } from '@/features/account/submit'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** Turns on messages about a group. After it has succeeded, further calls during this visit do nothing. */
export function useReminder(orderNo: string) {
  const miniConfig = { appid: 'app', miniprogramState: 'formal', page: promotionBrand.reminderPage, subscribe: 1 }

  return useBusy(async () => {
    if (!$cache.isLoginSync(true)) return false

    const { model: isOn, resultMsg } = await $req.post(User.USER_OPEN_APP_SEND_MSG)
    if (!isOn && resultMsg) layer.info(resultMsg)
    if (!isOn || !await submit(Exam.UPDATE_ORDER_SUBSCRIBLE, { miniConfig, orderNo }, { loading: '' })) return false

    layer.info('设置成功!')
    return true
  }).run
}
