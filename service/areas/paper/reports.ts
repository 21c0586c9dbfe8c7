/** The report of an attempt, calculated from the log of answers. */
import { Exam } from '@/api'
import type { ReportItem, TestReport } from '@/api/paper'
import { ItemState } from '@/api/paper'
import { pointPath } from '../../content/pool'
import { answer } from '../../http/answer'
import { sumOf } from '../../numbers'
import type { TestItem } from './attempts'
import { handedInTestOf, sheetOf } from './attempts'
import { isMarked, isSelfAssessed } from './marking'

/**
 * The state of a question in the report. Users may have written their answer on paper:
 * if they have given themselves points for a question, it counts as answered.
 */
function stateOf({ question, answer, isRight, score }: TestItem) {
  if (!answer.length && !score) return ItemState.open
  if (!isMarked(question)) return ItemState.written
  return isRight ? ItemState.right : ItemState.wrong
}

const countOf = (items: TestItem[], state: number) => items.filter(item => stateOf(item) === state).length

/** The questions by section of the syllabus, in its order. Questions of an own bank have no section. */
function bySyllabus(items: TestItem[]) {
  const sectionOf = ({ question }: TestItem) => pointPath(question.pointId).at(1)
  return [...new Set(items.flatMap(item => sectionOf(item) ?? []))]
    .sort((one, other) => one.id - other.id)
    .map(section => ({ name: section.name, items: items.filter(item => sectionOf(item) === section) }))
}

answer(Exam.TEST_REPORT, ({ testId }, call): TestReport => {
  const test = handedInTestOf(testId, call)
  const sections = sheetOf(test, call.db)
  const all = sections.flatMap(({ items }) => items)
  const objective = all.filter(({ question }) => isMarked(question))
  const cellOf = (item: TestItem): ReportItem => ({ state: stateOf(item), isMark: item.isMark, paperSort: all.indexOf(item) + 1 })
  const score = sumOf(all, item => item.score)

  return {
    paperId: test.paperId,
    paperName: test.name,
    tClassId: test.tclassId,
    testType: test.testType,
    mode: test.mode,
    loreId: test.loreId ?? undefined,
    newProvinceCode: test.provinceCode,
    totalCount: all.length,
    notDoneCount: countOf(all, ItemState.open),
    objective: {
      rightCount: countOf(objective, ItemState.right),
      errorCount: countOf(objective, ItemState.wrong),
      notDoneCount: countOf(all.filter(({ question }) => !isSelfAssessed(question)), ItemState.open),
      totalCount: objective.length,
    },
    myScore: Math.round(score * 100) / 100, // tenths of a point don't add up exactly
    myTestTime: test.seconds,
    typeList: sections.map(({ title, items }) => ({ typeName: title, itemList: items.map(cellOf) })),
    loreList: bySyllabus(all).map(({ name, items }) => ({ name, itemList: items.map(cellOf) })),
  }
})
