import { computed, ref } from 'vue'
import { Ask, Course, Exam } from '@/api'
import type { SearchHit } from '@/api/ask'
import type { PageQuery } from '@/api/endpoint'
import { usePagedList } from '@/composables/usePagedList'
import type { Catalogue } from '@/config/searchBrand'
import { searchBrand } from '@/config/searchBrand'
import { configuredExam } from '@/config/siteConfig'
import { asFound } from '@/features/search/answers'
import type { SearchWords } from '@/features/search/useSearchInput'
import { textOf } from '@/features/search/useSearchInput'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { listedBanks } from './bankHits'

/** The names of the tabs, in their order. */
const NAMES: Record<Catalogue, string> = { questions: '试题', banks: '题库', courses: '课程', materials: '资料' }

const withoutTitle = (hit: SearchHit) => asFound({ ...hit, stem: { ...hit.stem, title: undefined } })

/**
 * Searches several catalogues at once. Each catalogue with hits gets a tab, and the first of these is shown until the user
 * chooses a tab. If there are hits, catalogues whose request has failed get a tab too, where the user can try again.
 */
export function useCatalogues(searched: Catalogue[], tabIndex: number) {
  let words: SearchWords = { type: 0 }
  const keyword = ref('')

  async function getSearch(page: PageQuery) {
    return (await $req.getData(Ask.SEARCH, { ...words, ...page }))?.map(withoutTitle) ?? null
  }

  async function getExamSearch() {
    const hits = await $req.getData(Exam.SEARCH_EXAM, { keyword: keyword.value, isTag: 0 })
    return hits && listedBanks(hits)
  }

  const getCourseSearch = (page: PageQuery) => $req.getData(Course.GET_COURSE_LIST, {
    ...page,
    name: keyword.value,
    ...searchBrand.coursesByExam && { tclassId: configuredExam },
    ...searchBrand.coursesByRegion && { provinceCode: $cache.getProvince().code ?? '' },
  })

  const getMaterialSearch = ({ pageNum: page, pageSize: limit }: PageQuery) =>
    $req.getData(Exam.SEARCH_MATERIALS, { page, limit, keyword: keyword.value })

  const lists = {
    questions: usePagedList(getSearch, { hasMore: ({ datas }) => datas.length > 0 }),
    banks: usePagedList(getExamSearch, { hasMore: () => false, showsEndAbove: Infinity }),
    courses: usePagedList(getCourseSearch),
    materials: usePagedList(getMaterialSearch),
  }

  const chosen = ref<Catalogue>()
  const found = computed(() => searched.filter(name => lists[name].rows.value.length > 0))
  const tabs = computed(() => searched
    .filter(name => found.value.length > 0 && (found.value.includes(name) || lists[name].failed.value || name === chosen.value))
    .map(name => ({ name, text: NAMES[name] })))
  /** The catalogue that is current while nothing has been found. */
  const first = searched.find(name => name === Object.keys(NAMES)[tabIndex]) ?? searched[0]
  const current = computed(() => chosen.value ?? found.value.at(0) ?? first)

  /** Status of the current catalogue. While there are no hits, "nodata" means that all catalogues have replied and found nothing. */
  const status = computed(() => {
    if (tabs.value.length > 0) return lists[current.value].status.value

    const all = searched.map(name => lists[name].status.value)
    return (['load', 'fail', 'nodata'] as const).find(state => all.includes(state)) ?? ''
  })

  function search(asked = words) {
    words = asked
    keyword.value = textOf(asked)
    chosen.value = undefined
    for (const name of searched) void lists[name].restart()
  }

  return { keyword, lists, tabs, chosen, current, status, search, loadMore: () => lists[current.value].loadMore() }
}
