/** The pool of all questions. Search, papers, practice, reports and wrong-question books use it. */
import type { Drafts, KnowledgePoint, Outline, Question } from '../types'
import { accounting } from './accounting'
import { buildingPractice } from './buildingPractice'
import { calculus } from './calculus'
import { constructionLaw } from './constructionLaw'
import { constructionManagement } from './constructionManagement'
import { economicLaw } from './economicLaw'
import { educationKnowledge } from './educationKnowledge'
import { electricalSafety } from './electricalSafety'
import { engineeringEconomics } from './engineeringEconomics'
import { nursingBasics } from './nursingBasics'
import { nursingPractice } from './nursingPractice'
import { teacherQualities } from './teacherQualities'
import { teacherRecruitment } from './teacherRecruitment'

const outlines: [subjectId: number, Outline][] = [
  [1011, constructionManagement],
  [1012, constructionLaw],
  [1013, buildingPractice],
  [1021, engineeringEconomics],
  [2011, accounting],
  [2012, economicLaw],
  [3011, nursingBasics],
  [3012, nursingPractice],
  [4011, teacherQualities],
  [4012, educationKnowledge],
  [4101, teacherRecruitment],
  [5011, electricalSafety],
  [6011, calculus],
]

/**
 * Each level adds one digit to the parent's id, so a parent can have nine children at most: a
 * tenth under 6011 would get 60120, outside its parent's range. `pointPath` relies on this when it
 * divides by 10 to climb, as does `isUnder` when it compares prefixes.
 */
const numbered = <Content>(parentId: number, byName: Record<string, Content>) =>
  Object.entries(byName).map(([name, content], index) => ({ id: parentId * 10 + index + 1, name, content }))

const placed = (drafts: Drafts, subjectId: number, sectionId: number, pointId: number): Question[] =>
  Object.entries(drafts).map(([number, draft]) => {
    // Two digits are left for the number, so it must stay below 100 and be unique within the
    // section, not just within the point.
    const id = sectionId * 100 + Number(number)
    // For other difficulties the condition is false, and spreading false adds no field.
    return { id, subjectId, pointId, ...draft, ...draft.difficulty === 3 && { videoId: id } } // difficult questions have a video
  })

function read(subjectId: number, outline: Outline) {
  const pool: Question[] = []
  // For 6011 this is 601111.
  const freeSectionId = subjectId * 100 + 11 // the first section of the first chapter

  const tree = numbered(subjectId, outline).map(({ id, name, content: sections }): KnowledgePoint => {
    const children = numbered(id, sections).map(({ id: sectionId, name, content: points }): KnowledgePoint => {
      const isFree = sectionId === freeSectionId
      const children = numbered(sectionId, points).map(({ id, name, content: drafts }): KnowledgePoint => {
        // The pool fills as a side effect of building the tree, so the tree has to be finished
        // before the pool is used.
        pool.push(...placed(drafts, subjectId, sectionId, id))
        return { id, subjectId, level: 3, name, isFree, children: [] }
      })
      return { id: sectionId, subjectId, level: 2, name, isFree, children }
    })
    // A chapter is free only if all its sections are, so a first chapter with two sections is not
    // free, though its first section is.
    return { id, subjectId, level: 1, name, isFree: children.every(({ isFree }) => isFree), children }
  })
  return { subjectId, tree, pool }
}

const subjects = outlines.map(([subjectId, outline]) => read(subjectId, outline))

/** All questions, ordered by id. They include questions without a known answer, which only the search shows. */
export const questions: Question[] = subjects.flatMap(({ pool }) => pool).sort((one, other) => one.id - other.id)

/** The chapters of every subject that has questions. */
export const knowledgePoints = new Map(subjects.map(({ subjectId, tree }) => [subjectId, tree]))
