import { computed, ref, watch } from 'vue'
import { Ask, Course, Exam } from '@/api'
import type { PageQuery, PageResult } from '@/api/endpoint'
import { usePagedList } from '@/composables/usePagedList'
import type { OrderTab } from '@/config/mineBrand'
import { mineBrand } from '@/config/mineBrand'
import type { OrderView } from '@/features/mine/orderViews'
import { bankOrder, cardOrder, courseOrder, examOrder, mergeOrders } from '@/features/mine/orderViews'
import { onLoad, onReachBottom, onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const NAMES: Record<OrderTab, string> = { tk: '题库', ask: '找答案', zl: '资料', kc: '课程', yxb: '学习包' }
const ALL = { payStatus: 'all' } as const

const useList = <Row>(fetchPage: (page: PageQuery) => Promise<PageResult<Row> | null>, view: (row: Row) => OrderView) =>
  usePagedList(async page => (await fetchPage(page))?.datas.map(row => view(row)) ?? null)

/** A list for each kind of order. The list `all` has no tab, and the service sends it in one piece. */
export function useOrders(tabType = '') {
  const lists = {
    tk: useList(page => $req.getData(Exam.ORDER_LIST, { ...page, ...ALL }), bankOrder),
    ask: useList(page => $req.getData(Ask.LIST, page), cardOrder),
    zl: useList(page => $req.getData(Exam.BUSINESS_ORDER_LIST, { ...page, businessType: 9, ...ALL }), examOrder),
    kc: useList(page => $req.getData(Course.ORDER_LIST, { ...page, statusType: 1 }), courseOrder),
    yxb: useList(page => $req.getData(Exam.AREA_GROUP_ORDER_LIST, { ...page, ...ALL }), examOrder),
    all: usePagedList(async (page) => {
      const all = await $req.getData(Exam.ALL_ORDER_LIST, { ...page, ...ALL })
      return all === null ? null : mergeOrders(all)
    }, { hasMore: () => false, showsEndAbove: 0 }),
  }

  const { tabs, isFixed } = mineBrand.orderTabs
  const current = ref(!isFixed && Object.hasOwn(lists, tabType) ? tabType as keyof typeof lists : tabs[0])
  const list = computed(() => lists[current.value])

  const loadMore = () => list.value.loadMore()
  const reload = () => list.value.restart({ keepRows: true })

  onLoad(loadMore)
  onReachBottom(loadMore)
  watch(current, loadMore)
  onShow(() => $cache.getPageData('Comm.MY_ORDER', true) && reload()) // the user has chosen an address for an order

  return {
    tabs: tabs.map(tab => ({ text: NAMES[tab] })),
    tabIndex: computed({ get: () => tabs.findIndex(tab => tab === current.value), set: index => current.value = tabs[index] }),
    orders: computed(() => list.value.rows.value),
    status: computed(() => list.value.status.value),
    loadMore,
    reload,
  }
}
