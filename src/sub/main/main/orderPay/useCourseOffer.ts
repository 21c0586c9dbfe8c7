import { computed, proxyRefs, shallowRef } from 'vue'
import { Course } from '@/api'
import type { CourseItem } from '@/api/course'
import type { PageQuery } from '@/api/endpoint'
import { useFetched } from '@/composables/useFetched'
import { usePagedList } from '@/composables/usePagedList'
import { shopBrand } from '@/config/shopBrand'
import { configuredExam } from '@/config/siteConfig'
import { courseBasket } from '@/features/purchase/baskets'
import { fetchConfig } from '@/features/purchase/configs'
import { readTiers } from '@/features/purchase/pricing'
import { mainFirst, useSelection } from '@/features/purchase/useSelection'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** Number of courses on the page. The picker has all courses. */
const DRAWN_COURSES = 6
const WORDS = { keepOne: '请至少保留一门课程', chooseOne: '请至少选择一个课程' }

/** The paid courses that can be bought with a course of this class. With `name`, only courses with this name, from all classes. */
function fetchCourses({ pageNum, pageSize }: PageQuery, classCode: string, name?: string) {
  const { addedCourses } = shopBrand
  const { code: region = '' } = $cache.getProvince()
  const examClass = $cache.getStudiedClass()
  const paid = { feeType: 'pay', excludeYk: true, name } as const
  if (addedCourses === 'popular' || addedCourses === 'popularInRegion') {
    const areaCode = addedCourses === 'popularInRegion' ? region : undefined
    return $req.getData(Course.GET_HOT_COURSE_MC, { ...paid, page: pageNum, limit: pageSize, tclassId: examClass?.tid ?? 0, areaCode })
  }
  const scope = {
    class: { classCode: name ? undefined : classCode },
    chosenExam: { tclassId: examClass?.sid },
    configuredExam: { tclassId: configuredExam },
  }[addedCourses]
  return $req.getData(Course.GET_COURSE_LIST, { ...paid, ...scope, pageNum, pageSize, excludeOutPlat: 1, provinceCode: region })
}

async function fetchMain(id: number) {
  const [{ resultCode, model }, tiers] = await Promise.all([$req.post(Course.DETAIL, { id }), fetchConfig('course_discount')])
  if (resultCode === 'fails') return null

  const isOwn = !model?.isOutPlat // a course of another platform is sold alone
  return { course: model?.course, tiers: isOwn ? readTiers(tiers) : [], classCode: isOwn && model?.course?.classifyList?.[1]?.code }
}

/** One course, and the other courses of its class that can be bought with it. */
export function useCourseOffer(courseId: number) {
  const { model: terms, status, load: loadMain } = useFetched(() => fetchMain(courseId))
  const main = computed(() => terms.value?.course)
  const tiers = computed(() => terms.value?.tiers ?? [])

  const name = shallowRef('')
  const list = usePagedList(query => fetchCourses(query, terms.value?.classCode || '', name.value || undefined))
  /** The first page of courses from the class. They stay on the page while the user searches for others. */
  const related = shallowRef<CourseItem[]>([])

  const selection = useSelection<CourseItem>({
    drawn: () => mainFirst<CourseItem>(related.value, main.value).slice(0, DRAWN_COURSES),
    rows: () => name.value ? list.rows.value : mainFirst<CourseItem>(list.rows.value, main.value),
    words: WORDS,
  })

  /** Loads the offer. If it was loaded before, the user's choice stays. */
  async function load() {
    if (!await loadMain() || !terms.value?.classCode) return

    await list.restart({ keepRows: true })
    if (!name.value && !list.failed.value) related.value = list.rows.value
  }

  async function search(text: string) {
    if (text === name.value && !list.failed.value) return

    name.value = text
    await list.restart()
    if (text && list.status.value === 'nodata') layer.info('未搜索到课程')
  }

  const basket = computed(() => courseBasket({
    courses: selection.bought.map(course => ({ classPathIds: main.value?.classPathIds, ...course })),
    sourceClassId: main.value?.classifyList?.at(-1)?.id,
    classPath: main.value?.tclassPaths?.split(',')[0],
    tiers: tiers.value,
  }))

  return proxyRefs({
    status,
    load,
    main,
    tiers,
    selection,
    hasMore: computed(() => mainFirst<CourseItem>(related.value, main.value).length > DRAWN_COURSES),
    lacksRelated: computed(() => list.failed.value && related.value.length === 0),
    listStatus: list.status,
    loadMore: list.loadMore,
    search,
    basket,
  })
}
