/** The texts of the materials, as HTML: the editors' notes on each knowledge point, and examples from the exam. */
import { pointTree, questionsOf } from '../pool'
import { printedAnswer, printedOptions } from '../printed'
import type { KnowledgePoint, Question } from '../types'
import { table } from '../types'
import { heading, hint, list, p, studyNotes } from './studyNotes'

/** The knowledge points of the lowest level under a point. */
export const pointsUnder = (point: KnowledgePoint): KnowledgePoint[] => point.children.length ? point.children.flatMap(pointsUnder) : [point]

const questionsOn = ({ subjectId, id }: KnowledgePoint) => questionsOf(subjectId, { pointId: id })

/** A question as an example. The text of a case is shown only before the first of its questions. */
function example(question: Question, at: number, all: Question[]) {
  const { material, stem, analysis } = question
  const options = printedOptions(question).filter(([, text]) => text)
  return [
    material && material !== all[at - 1]?.material ? `<div>${material}</div>` : '',
    p(`<b>例${at + 1}</b>&nbsp;${stem}`),
    options.length ? p(options.map(option => option.join('. ')).join('<br>')) : '',
    `<blockquote><b>答案：${printedAnswer(question)}</b><br>${analysis}</blockquote>`,
  ].join('')
}

const examplesOn = (point: KnowledgePoint, most?: number) => questionsOn(point).slice(0, most).map(example).join('')

const notesOn = ({ name }: KnowledgePoint) => studyNotes[name]?.join('') ?? ''

function titled(title: string, text: string) {
  return text && heading(title) + text
}

export const lesson = (point: KnowledgePoint) =>
  titled('考点精讲', notesOn(point)) + titled('典型例题', examplesOn(point, 4))

/** The notes on each knowledge point, with this number of examples for each. */
export const digest = (above: KnowledgePoint, examples: number) =>
  pointsUnder(above).map(point => titled(point.name, notesOn(point) + examplesOn(point, examples))).join('')

export const workbook = (subjectId: number) =>
  pointTree(subjectId).flatMap(pointsUnder).map(point => titled(point.name, examplesOn(point))).join('')

export const checklist = (chapters: KnowledgePoint[]) => [
  p('合上书，能把一个考点讲给别人听，就在它前面打勾。'),
  ...chapters.flatMap(({ children }) => children).map(({ name, children }) =>
    heading(name) + children.map(point => p(`□ ${point.name}（题库中有${questionsOn(point).length}题）`)).join('')),
].join('')

export function preface(subjectId: number, name: string) {
  const all = questionsOf(subjectId).length
  const share = (chapter: KnowledgePoint) => `${Math.round(100 * questionsOn(chapter).length / all)}%`
  return [
    p(`本书按《${name}》的章节编排，每个考点一篇。一篇几分钟就能读完，适合在通勤和午休时读。`),
    heading('各章的分量'),
    table(['章', '考点', '题量占比'], ...pointTree(subjectId).map(chapter => [chapter.name, `${pointsUnder(chapter).length}个`, share(chapter)])),
    heading('怎样读这本书'),
    list('第一遍顺着读，先不看答案，自己把例题做一遍。', '没有把握的考点加上书签，容易记混的地方写成笔记。', '考前一周只读书签和笔记，再做一遍“精选例题”。'),
    hint('左右滑动可以翻到相邻的考点，字号和背景在右上角调整。'),
  ].join('')
}

export const studyPlan = (subjectId: number) => [
  heading('第一轮：打基础'),
  ...pointTree(subjectId).map(({ name, children }, at) => p(`第${at + 1}周　${name}：${children.map(section => section.name).join('、')}`)),
  heading('第二轮：做真题'),
  p('每两天做一套历年真题，按考试时间计时。做错的题当天弄懂，隔三天再做一遍。'),
  heading('第三轮：查漏补缺'),
  p('考前一周不再学新内容，只看错题和笔记，并按考试的时间调整作息。'),
].join('')
