import type { ShallowRef } from 'vue'
import { computed, ref, shallowRef, watch } from 'vue'
import { onePerPage } from '@/composables/onePerPage'
import { useFetched } from '@/composables/useFetched'
import { frameOut } from '@/shell/frame'
import { onNetworkChange } from '@/shell/network'
import { onShow, onUnload, usePage } from '@/shell/page'
import { findProvince, loadPageSubject } from '@/utils/bus/comm/examSubject'
import type { ExamClass, Province } from '@/utils/cache/records'
import { WHOLE_COUNTRY } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'

/** What has happened since the visit before. The first visit has all of it. */
export type News = 'show' | 'refresh' | 'subject' | 'region' | 'login'

/** For whom, in which subject and in which region a page stands at one of its shows. */
export interface BankVisit {
  examClass: ExamClass
  province: Partial<Province>
  provinceCode: string
  /** Missing for who is logged out. */
  userId?: number
  news: ReadonlySet<News>
}

interface VisitOptions {
  /** The class that the page is for. Without one it sends the user on to choose, and nothing loads. */
  requireClass: () => ExamClass | null
  /** Takes the place of the first visit on a page that a link has opened. */
  afterLink?: () => void
}

const visits = onePerPage<{ visit: ShallowRef<BankVisit | undefined>, retry: () => void }>()

/**
 * For a page that shows the chosen subject: reads subject, region and login at each show, and so drives the page's
 * `useBankSection`s. An address with `sid` chooses its exam first.
 */
export function useBankVisit({ requireClass, afterLink }: VisitOptions) {
  const page = usePage()
  const visit = shallowRef<BankVisit>()
  const { sid } = page.query
  let isFollowingLink = !!sid

  function look(...causes: News[]) {
    const examClass = isFollowingLink ? null : requireClass()
    if (!examClass) return

    const province = $cache.getProvince()
    const provinceCode = province.code ?? WHOLE_COUNTRY.code
    const userId = $cache.isLoginSync() ? $cache.getUserInfo()!.userId : undefined
    const before = visit.value
    const news = new Set(causes)
    if (examClass.tid !== before?.examClass.tid || examClass.tikuType !== before.examClass.tikuType) news.add('subject')
    if (provinceCode !== before?.provinceCode) news.add('region')
    if (!before || userId !== before.userId) news.add('login')
    visit.value = { examClass, province, provinceCode, userId, news }
  }

  /** Without the service's answer the stored class and its region stay. */
  async function followLink(examId: string) {
    const found = await findProvince(examId)
    const stored = $cache.getExamClass()
    if (found) await loadPageSubject(page.query)
    if (found && $cache.getExamClass() !== stored) $cache.setProvince(found.province)

    isFollowingLink = false
    if (page.isTop()) (afterLink ?? look)()
  }

  /** Asks again for every section that has failed. */
  const retry = () => look()

  if (sid) void followLink(sid)
  onShow(() => look('show'))
  onUnload(onNetworkChange(({ isConnected }) => isConnected && page.isTop() && retry()))
  visits.host({ visit, retry })

  return { visit, retry, refresh: () => look('refresh') }
}

/**
 * One record of a page with `useBankVisit`, for the page or any piece on it. It is asked for with each new subject, each
 * refresh, after a failure, and with the news that `again` names. What was another subject's, or another user's, goes.
 */
export function useBankSection<Model>(fetch: (visit: BankVisit) => Promise<Model | null>, again: News[] = []) {
  const { visit, retry } = visits.find()()!
  const { model, status, load, clear } = useFetched(fetch)
  /** The first answer for this subject is there, or has failed. */
  const isSettled = ref(false)
  /** It has failed with nothing to show, and stays so while it is asked for again. */
  const isLost = computed(() => isSettled.value && model.value === undefined)

  watch(status, now => isSettled.value ||= now !== 'load', { flush: 'sync' })

  watch(visit, async (now, before) => {
    if (!now) return

    const isAnothers = now.news.has('subject') || (now.news.has('login') && again.includes('login'))
    if (isAnothers) {
      clear()
      isSettled.value = false
    }
    const isStale = now.news.has('refresh') || again.some(news => now.news.has(news))
    if (before && !isAnothers && !isStale && status.value !== 'fail') return

    if (!isAnothers && !status.value) await frameOut() // what it has is drawn first
    await load(visit.value!)
    // what it had stays on the screen, so nothing else would tell who has pulled the page down
    if (now.news.has('refresh') && status.value === 'fail') layer.info('刷新失败，请检查网络后重试')
  }, { immediate: true })

  return { model, status, isSettled, isLost, retry, reload: () => load(visit.value!) }
}
