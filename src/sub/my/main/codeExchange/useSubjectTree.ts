import { proxyRefs, ref, shallowReactive, shallowRef } from 'vue'
import { Exam } from '@/api'
import type { CatalogueNode, ExamHit } from '@/api/bank'
import { $req } from '@/utils/comm/core/request'

/** A category, one of its exams, one subject of this exam, and all subjects of the exam. */
export interface SubjectChoice {
  category: CatalogueNode
  exam: CatalogueNode
  subject: CatalogueNode
  subjects: CatalogueNode[]
}

type Level = { status: 'load' | 'fail' } | { status: 'there', nodes: CatalogueNode[] }

const ROOT = -1

const withId = (nodes: CatalogueNode[], wanted?: number) => nodes.find(({ id }) => id === Number(wanted))

const byInitial = (one: CatalogueNode, other: CatalogueNode) => (one.remark ?? '').localeCompare(other.remark ?? '')
const bySort = (one: CatalogueNode, other: CatalogueNode) => (one.sort ?? 0) - (other.sort ?? 0)

/** The tree of categories, exams and subjects, and the chosen subject. Each part of the tree is loaded when the user opens it. */
export function useSubjectTree() {
  const levels = shallowReactive(new Map<number, Level>())
  const requests = new Map<number, Promise<void>>()
  const category = shallowRef<CatalogueNode>()
  const openExams = ref(new Set<number>())
  const choice = shallowRef<SubjectChoice>()

  const statusOf = (id: number) => levels.get(id)?.status

  function childrenOf(id: number) {
    const level = levels.get(id)
    return level?.status === 'there' ? level.nodes : []
  }

  /** Exams are sorted by their initials, subjects by `sort`. Categories keep the order of the service. */
  function inOrder(nodes: CatalogueNode[], parentId: number) {
    if (parentId === ROOT) return nodes
    return nodes.sort(withId(childrenOf(ROOT), parentId) ? byInitial : bySort)
  }

  async function fetchLevel(id: number) {
    levels.set(id, { status: 'load' })
    const nodes = await $req.getData(Exam.GET_TCLASS_TREE_NEW, { tclassId: id, lv: 1 })
    const listed = nodes?.filter(node => node.id > 0)
    levels.set(id, listed ? { status: 'there', nodes: inOrder(listed, id) } : { status: 'fail' })
  }

  /** Loads the children of a node once, and again only after a failure. */
  async function load(id: number) {
    if (!requests.has(id) || statusOf(id) === 'fail') requests.set(id, fetchLevel(id))
    await requests.get(id)
    return childrenOf(id)
  }

  function showCategory(node: CatalogueNode) {
    category.value = node
    openExams.value.clear()
    return load(node.id)
  }

  function toggleExam({ id }: CatalogueNode) {
    if (openExams.value.delete(id)) return

    openExams.value.add(id)
    void load(id)
  }

  /** Returns false if there are no categories. */
  async function open() {
    const [first] = await load(ROOT)
    if (first && !category.value) void showCategory(first)
    return !!first
  }

  function select(exam: CatalogueNode, subject: CatalogueNode) {
    choice.value = { category: category.value!, exam, subject, subjects: childrenOf(exam.id) }
  }

  /** Opens the tree at the subject that a search has found, and chooses this subject. */
  async function reveal({ firstId, secondId, thirdId }: ExamHit): Promise<'chosen' | 'missing' | 'failed'> {
    const stop = (parent: CatalogueNode) => statusOf(parent.id) === 'fail' ? 'failed' : 'missing'
    const first = withId(childrenOf(ROOT), firstId)
    if (!first) return 'missing'

    const exam = withId(await showCategory(first), secondId)
    if (!exam) return stop(first)

    openExams.value.add(exam.id)
    const subject = withId(await load(exam.id), thirdId)
    if (!subject) return stop(exam)

    select(exam, subject)
    return 'chosen'
  }

  return proxyRefs({
    category,
    openExams,
    choice,
    categories: () => childrenOf(ROOT),
    childrenOf,
    statusOf,
    load,
    open,
    showCategory,
    toggleExam,
    select,
    reveal,
  })
}

export type SubjectTree = ReturnType<typeof useSubjectTree>
