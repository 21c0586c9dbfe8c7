import { computed } from 'vue'
import { User } from '@/api'
import { savingOf } from '@/api/prices'
import { useFetched } from '@/composables/useFetched'
import { brand } from '@/config/brand'
import { Pages } from '@/config/pages'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** The discount that certified students get on a price in fen, for brands with `knowsStudents`. */
export function useStudentSaving(price: () => number) {
  let refusal = ''

  const { model: state, load } = useFetched(async () => {
    const { resultCode, resultMsg, model, extraInfoMap } = await $req.post(User.USER_IS_STUDENT)
    refusal = resultMsg
    return resultCode === 'SUCCESS' ? { isStudent: model === 'Y', share: Number(extraInfoMap?.studentCourseDiscount ?? 1) } : null
  })
  onShow(() => brand.knowsStudents && load())

  async function apply() {
    if (!$cache.isLoginSync(true)) return

    if (!await load()) layer.info(refusal)
    else if (!state.value!.isStudent) route.toUrl(Pages.STUDENT_OFFER)
  }

  return {
    isStudent: computed(() => !!state.value?.isStudent),
    saving: computed(() => savingOf(price(), state.value?.share ?? 1)),
    apply,
  }
}
