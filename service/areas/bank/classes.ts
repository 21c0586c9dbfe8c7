/** The tree of categories, exams and subjects. */
import { Common, Course, Exam } from '@/api'
import type { CatalogueNode } from '@/api/bank'
import type { SubjectRow } from '@/api/common'
import type { ExamClass } from '../../content/catalogue'
import { classByCode, classById, classes, classesIn, classesOnPath, examOf } from '../../content/catalogue'
import { papersOf, PaperType } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import { provinces } from '../../content/regions'
import { answer, refuse } from '../../http/answer'
import { isOnSale, subjectsOnSale, termsOfSale } from './product'

const [EXAM_LEVEL, SUBJECT_LEVEL] = [2, 3]

/** Exams with questions are marked as hot. They are also listed in a category of their own, before all others. */
const isHot = ({ id, level }: ExamClass) => level === EXAM_LEVEL && subjectsOnSale(id).length > 0
/**
 * The tree endpoint compares with this id before it looks in the catalogue, so no real class may
 * have the id 1.
 */
const HOT: CatalogueNode = { id: 1, name: '热门考试' }

/** Provinces without subjects. Only some brands request the subjects of a province. */
const WITHOUT_SUBJECTS = ['xizang']

export function nodeOf(node: ExamClass): CatalogueNode {
  const { id, name, shortName, initial, isCollege, classPath } = node
  return { id, name, shortName, remark: initial, isCollege: Number(isCollege), classPath, isHot: isHot(node) }
}

/**
 * The counts per region always have the key `quanguo`. Provinces are added only if the exam is
 * divided by region; otherwise that key stands alone. Mock papers are counted without a region.
 */
function subjectRow({ id, code, name, shortName, classPath, isCollege, historyName }: ExamClass): SubjectRow {
  const countIn = (region?: string) => questionsOf(id, { region }).length
  const regions = examOf(id)?.byRegion ? provinces.map(({ areaCode }) => areaCode) : []
  const jsonProvinceXcounts = Object.fromEntries(['quanguo', ...regions].map(region => [region, countIn(region)]))
  const counts = { xcounts: countIn(), lcounts: countIn(), mcounts: papersOf(id, { type: PaperType.mock }).length, jsonProvinceXcounts }
  return { id, code, name, shortName, classPath, isCollege: Number(isCollege), historyName, ...counts }
}

/**
 * Categories and exams stay plain nodes. A subject also gets its counts per region, here as JSON
 * text, whereas `GET_CLASS` sends them as an object. `sort` is the index that `map` passes, so it
 * starts at 0 and follows the catalogue's order.
 */
function treeNode(node: ExamClass, sort: number): CatalogueNode {
  if (node.level !== SUBJECT_LEVEL) return nodeOf(node)

  const jsonProvinceXcounts = JSON.stringify(subjectRow(node).jsonProvinceXcounts)
  return { ...nodeOf(node), sort, tclassCode: node.code, tclassPath: node.classPath, jsonProvinceXcounts }
}

// The id is turned into a number before each comparison, so it may also arrive as text. The
// category of hot exams is put in front only at the root, 0.
answer(Exam.GET_TCLASS_TREE_NEW, ({ tclassId }) => {
  // `isHot: false` comes after the spread and so replaces the mark that `nodeOf` has set on these
  // exams.
  if (Number(tclassId) === HOT.id) return classes.filter(isHot).map(exam => ({ ...nodeOf(exam), isHot: false }))

  const nodes = classesIn(tclassId).map(treeNode)
  return Number(tclassId) === 0 ? [HOT, ...nodes] : nodes
})

answer(Course.GET_TIKU_CLASS_BY_PID, ({ pid }) => classesIn(pid).map(nodeOf))
// Unknown ids are dropped without an error, and the nodes keep the order of the ids asked for.
answer(Exam.GET_CLASS_BY_IDS, ({ ids }) => ids.flatMap(id => classById(id) ?? []).map(nodeOf))
answer(Exam.DOC_TAGS, ({ paths }) => classesOnPath(paths).map(nodeOf))

// The terms of sale lie beside `data`, not in it, and are added only on request. A province
// without subjects still gets them.
answer(Common.GET_CLASS, ({ tclassId, areaCode, needTikuAreaPrice }) => ({
  data: WITHOUT_SUBJECTS.includes(String(areaCode)) ? [] : classesIn(tclassId).map(subjectRow),
  ...needTikuAreaPrice ? termsOfSale(tclassId) : {},
}))

answer(Exam.GET_TCLASS_BY_ID, ({ tclassId }) => {
  const found = classById(tclassId)
  // An unknown id is answered with null, whereas the next endpoint refuses an unknown code.
  if (!found) return null

  const { id, parentId, level, code, classPath } = found
  return { id, parentId, tclassLv: level, tclassCode: code, tclassPath: classPath }
})

answer(Common.GET_TCLASS_BY_CODE, ({ code }) => {
  // An empty code goes straight to the refusal without a lookup.
  const { id, name, level, classPath } = (code && classByCode(code)) || refuse('NOT_FOUND', '该科目不存在')
  return { id, name, classPath, examName: level === SUBJECT_LEVEL ? examOf(id)!.name : '' }
})

/** A class and its bank for 365 days have the same id. */
answer(Exam.GET_AREA_BY_TCLASS_CODE, ({ classCode }) => {
  const id = classByCode(classCode)?.id
  // It is not enough that the class exists: its bank must also be on sale.
  return id && isOnSale(id) ? { id } : refuse('NO_BANK', '该科目暂无题库')
})

/** Returns the categories of exams, which this endpoint calls tags. */
answer(Exam.GET_CLASS_TAG_BY_CLASS_ID, () => classesIn(0).map(({ id, name }) => ({ id, tname: name })))
