/** Lists the papers of a subject, and gives the details of one paper. */
import { Exam } from '@/api'
import { Collected } from '@/api/attempt'
import type { PaperRecord } from '@/api/paper'
import type { PaperItem } from '@/api/practice'
import { toYuan } from '@/api/prices'
import { classById, classesIn } from '../../content/catalogue'
import { pointsOf, sectionsOf } from '../../content/paperSections'
import type { Paper } from '../../content/papers'
import { paperById, papersOf, PaperType } from '../../content/papers'
import { pageOf } from '../../database/paging'
import { answer, refuse } from '../../http/answer'
import { sumOf } from '../../numbers'
import { collectIdsOf } from './collections'
import { roomFactsOf } from './examRoom'
import { periodicPaperById } from './periodic'

/** The `paperType` of daily and weekly papers, whose questions are drawn at random. */
const DRAWN = 4

/**
 * A paper without a year gets 0, the same value by which the list of past papers groups it.
 */
const itemOf = ({ id, name, questionCount, priceType, price, year = 0 }: Paper): PaperItem =>
  ({ id, paperName: name, paperYear: year, itemCount: questionCount, priceType, price: toYuan(price) })

answer(Exam.GET_TPAPER_PAGE_BY_ID, ({ tclassId, paperType, provinceCode, isRenji, pageNum, size }, call) => {
  // The requested class stays in the list itself, so papers filed directly under it are found as
  // well as those of the classes in it.
  const subjectIds = [tclassId, ...classesIn(tclassId).map(({ id }) => id)] // an exam has the papers of its subjects
  const listed = subjectIds.flatMap(id => papersOf(id, { region: provinceCode, type: Number(paperType) as PaperType }))
  if (!isRenji) return pageOf(listed.map(itemOf), pageNum, size)

  const inRoom = listed.filter(({ isComputerExam }) => isComputerExam)
  // The facts are spread last, so they win over a field of the same name from itemOf. They are
  // gathered for the whole filtered list, before paging cuts it.
  return pageOf(inRoom.map(paper => ({ ...itemOf(paper), ...roomFactsOf(paper, call) })), pageNum, size)
})

answer(Exam.GET_REAL_PAPER_LIST, ({ tclassId, provinceCode }) => {
  const past = papersOf(tclassId, { region: provinceCode, type: PaperType.past })
  // A Set keeps the order of first appearance, so papers of 2023, 2022 and 2023 give two groups,
  // 2023 before 2022. The year doubles as the id of its group.
  return [...new Set(past.map(({ year = 0 }) => year))]
    .map(paperYear => ({ id: paperYear, paperYear, realList: past.filter(({ year = 0 }) => year === paperYear).map(itemOf) }))
})

type Described = Pick<Paper, 'id' | 'subjectId' | 'name' | 'description' | 'sections' | 'minutes' | 'price' | 'stars'> & { type: number }

/**
 * Count and total points are summed from the sections, so stored and drawn papers get them the
 * same way: sections of 3 and 2 questions give an itemCount of 5. The subject must be in the
 * catalogue, or reading its classPath throws.
 */
function recordOf({ id, subjectId, name, description, sections, minutes, price, stars, type }: Described): PaperRecord {
  const questions = sections.flatMap(section => section.questions)
  return {
    id,
    paperName: name,
    classid: subjectId,
    classPath: classById(subjectId)!.classPath,
    paperType: type,
    price: toYuan(price),
    pLevel: stars,
    totalPoint: sumOf(questions, pointsOf),
    testTime: minutes,
    itemCount: questions.length,
    paperDes: description,
    bigItemTitle: sections.map(({ title }) => title),
  }
}

/**
 * Drawn papers have no description, price or stars, so neutral values fill the record. An unknown
 * id stays undefined, which lets the caller refuse it.
 */
function describedPeriodic(id: number): Described | undefined {
  const paper = periodicPaperById(id)
  return paper && { ...paper, type: DRAWN, description: '', sections: sectionsOf(paper.questions), price: 0, stars: 0 }
}

answer(Exam.GET_PAPER_DETAILS, ({ paperId }, { visitor, db }) => {
  // Stored papers take precedence over drawn ones. An id such as "abc" becomes NaN, which doesn't
  // fit the digit pattern of periodic ids, and so ends in the refusal.
  const paper = paperById(paperId) ?? describedPeriodic(Number(paperId)) ?? refuse('NOT_FOUND', '试卷不存在或已下架')
  return { ...recordOf(paper), collectId: visitor && collectIdsOf(Collected.paper, [paper.id], visitor, db).get(paper.id) }
})
