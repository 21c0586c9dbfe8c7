/*
 * Loads a group order and derives from its status whether the progress page or the result page may
 * show it. `load` is returned for the page to call; on opening, this code only fetches the
 * discount, or goes to the bank home if the address has no order number.
 */
import { computed, ref } from 'vue'
import { Exam } from '@/api'
import { useRecord } from '@/composables/useRecord'
import { Pages } from '@/config/pages'
import { fetchConfig } from '@/features/purchase/configs'
import { readGroupTerms } from '@/features/purchase/pricing'
import { onLoad, usePage } from '@/shell/page'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

const PAGES = { progress: Pages.GROUP_PROGRESS, result: Pages.GROUP_RESULT }

/** Loads the group order in the page's address. If the group's state belongs on the other page in `PAGES`, that page opens instead. */
export function useGroupOrder(shows: keyof typeof PAGES) {
  const page = usePage()
  const { orderNo = '' } = page.query
  const groupDiscount = ref(1)

  const { model, status, refusal, load: getGroupDetail } = useRecord(() => $req.post(Exam.GET_ORDER_GROUP_DETAIL, { orderNo }))

  // A status other than `NORMAL`, even a missing one, counts as a result.
  const belongsOn = computed(() => model.value?.orderData?.groupStatus === 'NORMAL' ? 'progress' : 'result')
  // Stays undefined if the order belongs on the other page, so this page doesn't show it before
  // the redirect.
  const order = computed(() => model.value?.orderData && belongsOn.value === shows ? { ...model.value, orderData: model.value.orderData } : undefined)

  async function load() {
    if (!orderNo || !await getGroupDetail() || !model.value?.orderData) return

    // Another page may have been opened on top during the request; then no redirect happens.
    if (belongsOn.value !== shows && page.isTop()) route.replacePage(PAGES[belongsOn.value], { orderNo })
  }

  onLoad(async () => {
    if (!orderNo) return route.replacePage(Pages.BANK_HOME)

    groupDiscount.value = readGroupTerms(await fetchConfig('jfc_group_config')).discount
  })

  return { orderNo, order, status, refusal, groupDiscount, load }
}
