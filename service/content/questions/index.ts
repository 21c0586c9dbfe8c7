/** The one pool of questions: search, papers, practice, reports and wrong-question books all draw from it. */
import type { KnowledgePoint, Outline, Question } from '../types'
import { accounting } from './accounting'
import { buildingPractice } from './buildingPractice'
import { constructionLaw } from './constructionLaw'
import { constructionManagement } from './constructionManagement'
import { economicLaw } from './economicLaw'
import { educationKnowledge } from './educationKnowledge'
import { nursingBasics } from './nursingBasics'
import { nursingPractice } from './nursingPractice'
import { teacherQualities } from './teacherQualities'

const outlines: [subjectId: number, Outline][] = [
  [1011, constructionManagement],
  [1012, constructionLaw],
  [1013, buildingPractice],
  [2011, accounting],
  [2012, economicLaw],
  [3011, nursingBasics],
  [3012, nursingPractice],
  [4011, teacherQualities],
  [4012, educationKnowledge],
]

export const questions: Question[] = []

/** Every subject's tree of knowledge points, of two levels. */
export const knowledgePoints = new Map<number, KnowledgePoint[]>()

// An id is the parent's id and the place below it. Saved answers name questions by id, so new ones go to the end of their point.
for (const [subjectId, outline] of outlines) {
  const tree = Object.entries(outline).map(([name, points], index): KnowledgePoint => {
    const id = subjectId * 10 + index + 1
    return { id, name, children: Object.keys(points).map((name, index) => ({ id: id * 10 + index + 1, name, children: [] })) }
  })
  knowledgePoints.set(subjectId, tree)

  for (const { name, children } of tree) {
    for (const point of children) {
      const drafts = outline[name][point.name]
      questions.push(...drafts.map((draft, index) => ({ id: point.id * 100 + index + 1, subjectId, pointId: point.id, ...draft })))
    }
  }
}
