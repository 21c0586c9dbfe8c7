import { Course, Exam } from '@/api'
import type { CatalogueNode, ExamHit } from '@/api/bank'
import { bankBrand } from '@/config/bankBrand'
import type { HistoryKind } from '@/features/search/searchHistory'
import type { PageLife } from '@/shell/page'
import { setClassByPath } from '@/utils/bus/comm/examClass'
import { findProvince } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

export type Category = Pick<CatalogueNode, 'id' | 'name'>

/** The texts and data of a catalogue. There is one source each for banks, courses and schools. */
export interface CatalogueSource {
  words: { title: string, placeholder: string, notFound: string }
  adCode?: string
  history: HistoryKind
  /** The nodes below each category, and below `TOP`, that have been loaded since the app started. */
  known: Map<number, CatalogueNode[]>
  fetchBelow: (id: number) => Promise<CatalogueNode[] | null>
  suggest?: (keyword: string) => Promise<ExamHit[] | null>
  search: (keyword: string) => Promise<CatalogueNode[] | null>
  /** Makes the exam and its region the current ones. Keeps the old ones and returns false if a reply is missing or the user has left `page`. */
  choose: (exam: CatalogueNode, page: PageLife, category: Category) => Promise<boolean>
}

export const TOP = 0

const EXAM_WORDS = { title: '选择考试', placeholder: '请输入考试名称', notFound: '未搜索到相关考试' }

const pathOf = async ({ id, thirdId, classPath }: CatalogueNode) =>
  classPath || (await $req.getData(Exam.GET_TCLASS_BY_ID, { tclassId: thirdId || id }))?.tclassPath

async function chooseExam(exam: CatalogueNode, page: PageLife) {
  const [found, path] = await Promise.all([findProvince(exam.id), pathOf(exam)])
  if (!found || !path || await setClassByPath(path, { region: found.province.code, page }) === 'failed') return false

  $cache.setProvince(found.province)
  return true
}

export const bankCatalogue: CatalogueSource = {
  words: EXAM_WORDS,
  adCode: bankBrand.catalogueAd,
  history: 'exam',
  known: new Map(),
  // requests replace the id 0 by the current subject, and -1 by 0
  fetchBelow: id => $req.getData(Exam.GET_TCLASS_TREE_NEW, { tclassId: id === TOP ? -1 : id, lv: 1 }),
  suggest: keyword => $req.getData(Exam.SEARCH_EXAM, { keyword, isTag: 0 }),
  search: keyword => $req.getData(Exam.SEARCH_TREE_DATAS_NEW, { keyword, logkeyword: keyword }),
  choose: chooseExam,
}

export const courseCatalogue: CatalogueSource = {
  words: EXAM_WORDS,
  history: 'course',
  known: new Map(),
  fetchBelow: pid => $req.getData(Course.GET_TIKU_CLASS_BY_PID, { pid }),
  suggest: keyword => $req.getData(Course.SEARCH_TIKU_EXAM, { keyword, isTag: 0 }),
  search: keyword => $req.getData(Course.SEARCH_TIKU_CLASS, { keyword }),
  choose: chooseExam,
}

export const isRealNode = ({ id }: CatalogueNode) => id > 0

/** Loads the nodes below a category only once while the app runs. An empty list is loaded again. */
export async function nodesBelow({ known, fetchBelow }: CatalogueSource, id: number): Promise<CatalogueNode[] | null> {
  const nodes = known.get(id) ?? (await fetchBelow(id))?.filter(isRealNode)
  if (nodes?.length) known.set(id, nodes)
  return nodes ?? null
}
