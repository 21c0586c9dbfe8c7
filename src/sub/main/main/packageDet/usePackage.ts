import { computed, reactive, ref } from 'vue'
import { Exam } from '@/api'
import { SUB_ACCOUNT } from '@/api/course'
import { useFetched } from '@/composables/useFetched'
import { useLeaveLater } from '@/composables/useLeaveLater'
import { isUnanswered } from '@/composables/useRecord'
import { isRegionFirst } from '@/config/brand'
import { packageBrand } from '@/config/packageBrand'
import { onLoad, onShow, usePage } from '@/shell/page'
import { back } from '@/shell/stack'
import { followLink } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** Packages with this tag are sold by subject. */
export const CHAIN_TAG = '考链学习包'

/** Codes that tell customer service why the user has contacted it. */
export const Scene = { advice: 1, lowerPrice: 4, trial: 7 } as const

/** The study package of the page, and whether the user owns it. */
export function usePackage() {
  const id = Number(usePage().query.id) || 0
  const leaveLater = useLeaveLater()

  function leaveMissing() {
    layer.info('学习包不存在或已下架')
    leaveLater(0, () => back() || route.toUrl(packageBrand.home, { isPreRep: false }))
  }

  const { model: detail, status, load, bringUpToDate } = useFetched(async () => {
    const reply = await $req.post(Exam.AREA_GROUP_DETAIL, { tclassId: 0, id })
    if (reply.model?.area) return reply.model

    if (!detail.value && !isUnanswered(reply)) leaveMissing()
    return null
  })

  const area = computed(() => detail.value?.area)
  /** Coached courses cannot be bought alone, so the page of their package shows them without a price. */
  const items = computed(() => (area.value?.details ?? []).map(item => item.platId === SUB_ACCOUNT ? { ...item, price: undefined } : item))
  const courses = computed(() => items.value.filter(({ type }) => type === 'course'))
  const hasTag = (tag: string) => !!area.value?.tags?.includes(tag)

  /** The data about the package that customer service gets. */
  const enquiry = computed(() => {
    const [, examId] = (area.value?.tclassPaths ?? '').split('-').filter(Boolean).map(Number)
    return { productId: id, examId, tclassId: area.value?.tclassId }
  })

  const isLoggedIn = ref($cache.isLoginSync())

  onLoad(async (query) => {
    await followLink(query, isRegionFirst() && !query.sid)
    await load()
  })

  /** The user may have logged in or bought the package while another page was open, so it is loaded again. */
  async function noteLogin() {
    const wasLoggedIn = isLoggedIn.value
    isLoggedIn.value = $cache.isLoginSync()
    if (status.value !== 'load' && (isLoggedIn.value || wasLoggedIn)) await load()
  }
  onShow(noteLogin)

  return reactive({
    detail,
    area,
    status,
    load,
    bringUpToDate,
    items,
    courses,
    hasTag,
    enquiry,
    isLoggedIn,
    noteLogin,
    hasBuy: computed(() => !!detail.value?.permission),
    isKL: computed(() => hasTag(CHAIN_TAG)),
    hasYkCourse: computed(() => courses.value.some(({ platId }) => platId === SUB_ACCOUNT)),
    wxContact: (stype: number) => route.wxContact({ ...enquiry.value, stype, area: $cache.getProvince().code || 'quanguo' }),
  })
}

export type PackageState = ReturnType<typeof usePackage>
