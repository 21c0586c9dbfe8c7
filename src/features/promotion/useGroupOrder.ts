import { ref } from 'vue'
import { Exam } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { fetchConfig } from '@/features/purchase/configs'
import { readGroupTerms } from '@/features/purchase/pricing'
import { onLoad, usePage } from '@/shell/page'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

export const BANK_HOME = '/pages/main/exam/tkIndex/tkIndex'

const PAGES = { progress: '/sub/main/main/group/group', result: '/sub/main/main/groupDetail/groupDetail' }

/** The group order that the address names. The page for a group in the other state takes this one's place. */
export function useGroupOrder(shows: keyof typeof PAGES) {
  const page = usePage()
  const { orderNo = '' } = page.query
  const groupDiscount = ref(1)
  const isUnknown = ref(false)

  const { model: order, status, load: getGroupDetail } = useFetched(async () => {
    const { resultCode, model } = await $req.post(Exam.GET_ORDER_GROUP_DETAIL, { orderNo })
    isUnknown.value = resultCode === 'ORDER_ERROR'
    if (!model?.orderData) return null

    const belongsOn = model.orderData.groupStatus === 'NORMAL' ? 'progress' : 'result'
    if (belongsOn === shows) return { ...model, orderData: model.orderData }

    if (page.isTop()) route.toUrl(PAGES[belongsOn], { param: { orderNo }, gtype: 1, isPreRep: false })
    return undefined
  })

  onLoad(async () => {
    if (!orderNo) return route.toUrl(BANK_HOME, { gtype: 1, isPreRep: false })

    groupDiscount.value = readGroupTerms(await fetchConfig('jfc_group_config')).discount
  })

  return { orderNo, order, status, isUnknown, groupDiscount, load: () => orderNo && void getGroupDetail() }
}
