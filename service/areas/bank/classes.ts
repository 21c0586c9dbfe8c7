/** The tree of categories, exams and subjects. */
import { Common, Course, Exam } from '@/api'
import type { CatalogueNode } from '@/api/bank'
import type { SubjectRow } from '@/api/common'
import type { ExamClass } from '../../content/catalogue'
import { classByCode, classById, classesIn, classesOnPath, examOf } from '../../content/catalogue'
import { papersOf, PaperType } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import { provinces } from '../../content/regions'
import { answer, refuse } from '../../http/answer'
import { isOnSale, termsOfSale } from './product'

export const nodeOf = ({ id, name, shortName, initial, isCollege, classPath }: ExamClass): CatalogueNode =>
  ({ id, name, shortName, remark: initial, isCollege: Number(isCollege), classPath })

function subjectRow({ id, code, name, shortName, classPath, isCollege, historyName }: ExamClass): SubjectRow {
  const countIn = (region?: string) => questionsOf(id, { region }).length
  const regions = examOf(id)?.byRegion ? provinces.map(({ areaCode }) => areaCode) : []
  const jsonProvinceXcounts = Object.fromEntries(['quanguo', ...regions].map(region => [region, countIn(region)]))
  const counts = { xcounts: countIn(), lcounts: countIn(), mcounts: papersOf(id, { type: PaperType.mock }).length, jsonProvinceXcounts }
  return { id, code, name, shortName, classPath, isCollege: Number(isCollege), historyName, ...counts }
}

const SUBJECT_LEVEL = 3

function treeNode(node: ExamClass, sort: number): CatalogueNode {
  if (node.level !== SUBJECT_LEVEL) return nodeOf(node)

  const jsonProvinceXcounts = JSON.stringify(subjectRow(node).jsonProvinceXcounts)
  return { ...nodeOf(node), sort, tclassCode: node.code, tclassPath: node.classPath, jsonProvinceXcounts }
}

answer(Exam.GET_TCLASS_TREE_NEW, ({ tclassId }) => classesIn(tclassId).map(treeNode))
answer(Course.GET_TIKU_CLASS_BY_PID, ({ pid }) => classesIn(pid).map(nodeOf))
answer(Exam.GET_CLASS_BY_IDS, ({ ids }) => ids.flatMap(id => classById(id) ?? []).map(nodeOf))
answer(Exam.DOC_TAGS, ({ paths }) => classesOnPath(paths).map(nodeOf))

answer(Common.GET_CLASS, ({ tclassId, needTikuAreaPrice }) =>
  ({ data: classesIn(tclassId).map(subjectRow), ...needTikuAreaPrice ? termsOfSale(tclassId) : {} }))

answer(Exam.GET_TCLASS_BY_ID, ({ tclassId }) => {
  const found = classById(tclassId)
  if (!found) return null

  const { id, parentId, level, code, classPath } = found
  return { id, parentId, tclassLv: level, tclassCode: code, tclassPath: classPath }
})

/** The bank package of a class has the id of the class. */
answer(Exam.GET_AREA_BY_TCLASS_CODE, ({ classCode }) => {
  const id = classByCode(classCode)?.id
  return id && isOnSale(id) ? { id } : refuse('NO_BANK', '该科目暂无题库')
})

/** Exams are tagged by their categories. */
answer(Exam.GET_CLASS_TAG_BY_CLASS_ID, () => classesIn(0).map(({ id, name }) => ({ id, tname: name })))
