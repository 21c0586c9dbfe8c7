import { Course, Exam } from '@/api'
import type { CatalogueNode, ExamHit } from '@/api/bank'
import type { HistoryKind } from '@/features/search/searchHistory'
import { $req } from '@/utils/comm/core/request'

/** Where a catalogue comes from: the banks and the courses each have their own. */
export interface CatalogueSource {
  history: HistoryKind
  /** What lies below a category, or below `TOP`, as far as it has come in this run of the app. */
  known: Map<number, CatalogueNode[]>
  fetchBelow: (id: number) => Promise<CatalogueNode[] | null>
  suggest: (keyword: string) => Promise<ExamHit[] | null>
  search: (keyword: string) => Promise<CatalogueNode[] | null>
}

export const TOP = 0

export const bankCatalogue: CatalogueSource = {
  history: 'exam',
  known: new Map(),
  // a 0 would go out as the current subject, -1 goes out as 0
  fetchBelow: id => $req.getData(Exam.GET_TCLASS_TREE_NEW, { tclassId: id === TOP ? -1 : id, lv: 1 }),
  suggest: keyword => $req.getData(Exam.SEARCH_EXAM, { keyword, isTag: 0 }),
  search: keyword => $req.getData(Exam.SEARCH_TREE_DATAS_NEW, { keyword, logkeyword: keyword }),
}

export const courseCatalogue: CatalogueSource = {
  history: 'course',
  known: new Map(),
  fetchBelow: pid => $req.getData(Course.GET_TIKU_CLASS_BY_PID, { pid }),
  suggest: keyword => $req.getData(Course.SEARCH_TIKU_EXAM, { keyword, isTag: 0 }),
  search: keyword => $req.getData(Course.SEARCH_TIKU_CLASS, { keyword }),
}

export const isRealNode = ({ id }: CatalogueNode) => id > 0

/** Asks once in a run; a list that came empty is asked for again. */
export async function nodesBelow({ known, fetchBelow }: CatalogueSource, id: number): Promise<CatalogueNode[] | null> {
  const nodes = known.get(id) ?? (await fetchBelow(id))?.filter(isRealNode)
  if (nodes?.length) known.set(id, nodes)
  return nodes ?? null
}
