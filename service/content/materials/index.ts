/** The study materials of every subject that has questions. Ids may be numbers or texts. */
import type { MaterialKind } from '@/api/material'
import { classById } from '../catalogue'
import { pointTree, questionsOf } from '../pool'
import { knowledgePoints } from '../questions'
import type { KnowledgePoint, Question } from '../types'
import { checklist, digest, lesson, pointsUnder, preface, studyPlan, workbook } from './texts'

export const MaterialType = {
  book: { id: 1, typeName: '知识集锦' },
  cram: { id: 2, typeName: '通关宝典' },
  digest: { id: 3, typeName: '考点速记' },
  download: { id: 4, typeName: '备考文档' },
}

/** A node of a book's catalogue. A node without children has a text or a question; without both, it opens the file of the book. */
export interface BookNode {
  id: number
  title: string
  isFree?: boolean
  children?: BookNode[]
  text?: string
  question?: Question
}

export interface Material {
  id: number
  subjectId: number
  title: string
  kind: MaterialKind
  type: { id: number, typeName: string }
  description: string
  /** In fen. Undefined for free materials. */
  price?: number
  /** The number of days for which buyers can use the material. */
  days?: number
  /** The chapter or section that the material is about. Undefined if the material is about the whole subject. */
  pointId?: number
  /** The text as HTML. The app shows it, and the file of the material contains it. */
  text: string
  catalogue?: BookNode[]
}

const YEAR = 365

/** How much help a question has besides its analysis. */
const helpsOn = ({ commentary, videoId }: Question) => (commentary ? 2 : 0) + (videoId ? 1 : 0)

/**
 * The catalogue of a book. The id of a chapter is the id of the book followed by a
 * number, which comes from its position in the knowledge tree.
 */
function catalogueOf(bookId: number, subjectId: number, name: string): BookNode[] {
  const idOf = (number: number) => bookId * 1000 + number
  const nodeOf = (point: KnowledgePoint, isFree: boolean): BookNode => ({
    id: idOf(Number(String(point.id).slice(String(subjectId).length).padEnd(3, '0'))),
    title: point.name,
    isFree,
    ...point.children.length ? { children: point.children.map(child => nodeOf(child, isFree)) } : { text: lesson(point) },
  })
  const bestLast = questionsOf(subjectId).toSorted((one, other) => helpsOn(one) - helpsOn(other)) // the map keeps the last question of each type
  const oneOfEachType = new Map(bestLast.map(question => [question.material ? 'case' : question.type, question]))
  const examples = [...oneOfEachType.values()].map((question, at) => ({ id: idOf(11 + at), title: `例题${at + 1}`, question }))
  return [
    { id: idOf(1), title: '导读', isFree: true, text: preface(subjectId, name) },
    ...pointTree(subjectId).map((chapter, at) => nodeOf(chapter, at === 0)),
    { id: idOf(10), title: '精选例题', children: examples },
    { id: idOf(2), title: '附录：考点自查表' },
  ]
}

/** The materials of a subject, the most important first. Each id is the id of the subject followed by three digits. */
function materialsFor(subjectId: number): Material[] {
  const { name, shortName } = classById(subjectId)!
  const chapters = pointTree(subjectId)
  const numbered = (number: number) => ({ id: subjectId * 1000 + number, subjectId })
  const book = numbered(1)
  return [
    {
      ...book, kind: 'tree', type: MaterialType.book, title: `《${name}》知识集锦`, price: 2990, days: YEAR,
      description: `按章节梳理${chapters.flatMap(pointsUnder).length}个考点，配有例题和解析。第一章可免费试读。`,
      text: checklist(chapters),
      catalogue: catalogueOf(book.id, subjectId, name),
    },
    {
      ...numbered(2), kind: 'file', type: MaterialType.download, title: `${shortName}例题精解（打印版）`, price: 990, days: YEAR,
      description: '按考点编排的例题，每题附答案和解析。PDF格式，A4纸可直接打印。',
      text: workbook(subjectId),
    },
    {
      ...numbered(3), kind: 'file', type: MaterialType.download, title: `${shortName}三轮复习计划表`,
      description: '从打基础到考前一周，每个阶段学什么、做什么，一页纸讲清楚。',
      text: studyPlan(subjectId),
    },
    ...chapters.map((chapter, at): Material => ({
      ...numbered(101 + at), kind: 'txt', type: MaterialType.cram, title: `通关宝典：${chapter.name}`, price: 1250, days: YEAR,
      description: `${chapter.children.map(section => section.name).join('、')}的全部考点和例题，适合考前集中复习。`,
      pointId: chapter.id,
      text: digest(chapter, 3),
    })),
    ...chapters.flatMap(({ children }) => children).map((section): Material => ({
      ...numbered(200 + section.id % 100), kind: 'txt', type: MaterialType.digest, title: `考点速记：${section.name}`,
      description: `几分钟读完${section.children.map(point => point.name).join('、')}。`,
      pointId: section.id,
      text: digest(section, 1),
    })),
    ...chapters.map((chapter, at): Material => ({
      ...numbered(301 + at), kind: 'file', type: MaterialType.download, title: `考点自查表：${chapter.name}`,
      description: '本章全部考点的清单，复习一个，勾掉一个。',
      pointId: chapter.id,
      text: checklist([chapter]),
    })),
    {
      ...numbered(4), kind: 'paper', type: MaterialType.cram, title: `${shortName}考点口袋书（纸质版）`, price: 3900,
      description: '64开印刷，随身携带。付款后寄出，可在“我的订单”中查看。',
      text: '',
    },
  ]
}

export const materials = [...knowledgePoints.keys()].flatMap(materialsFor)

const byId = new Map(materials.map(material => [material.id, material]))

export const materialById = (id: number | string) => byId.get(Number(id))

/** The materials of a subject, or of all subjects of an exam. */
export function materialsIn(classId: number | string) {
  const step = `-${classId}-`
  return materials.filter(({ subjectId }) => classById(subjectId)!.classPath.includes(step))
}

/** The materials about a knowledge point, about a part of it, or about the section or chapter that contains it. */
export function materialsOn(id: number | string) {
  const asked = String(id)
  return materials.filter(({ pointId }) => pointId && (String(pointId).startsWith(asked) || asked.startsWith(String(pointId))))
}

const leavesOf = (nodes: BookNode[]): BookNode[] => nodes.flatMap(node => node.children ? leavesOf(node.children) : node)

export const chapterOf = ({ catalogue = [] }: Material, id: number | string) => leavesOf(catalogue).find(leaf => leaf.id === Number(id))

export const bookOf = (chapterId: number | string) => materialById(Math.floor(Number(chapterId) / 1000))
