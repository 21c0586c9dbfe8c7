/** Finds questions and knowledge points. Ids may be numbers or texts. */
import { knowledgePoints, questions } from './questions'
import type { KnowledgePoint, Question, QuestionType } from './types'

const withAllBelow = (point: KnowledgePoint): KnowledgePoint[] => [point, ...point.children.flatMap(withAllBelow)]

const pointsById = new Map([...knowledgePoints.values()].flat().flatMap(withAllBelow).map(point => [point.id, point]))
const questionsById = new Map(questions.map(question => [question.id, question]))

/** The questions of each subject. Questions without an answer cannot be marked, so they are left out. */
const banks = new Map([...knowledgePoints.keys()].map(id =>
  [id, questions.filter(({ subjectId, answers }) => subjectId === id && answers.length > 0)]))

export const questionById = (id: number | string) => questionsById.get(Number(id))
export const pointById = (id: number | string) => pointsById.get(Number(id))

/** The chapters of a subject. Empty if it has no questions. */
export const pointTree = (subjectId: number | string) => knowledgePoints.get(Number(subjectId)) ?? []

/** The knowledge points from the chapter down to the point itself. */
export function pointPath(id: number | string): KnowledgePoint[] {
  const point = pointById(id)
  return point ? [...pointPath(Math.floor(point.id / 10)), point] : []
}

/** Whether a question belongs to a knowledge point or to one below it. */
export const isUnder = ({ pointId }: Question, id: number | string) => String(pointId).startsWith(String(id))

/** Whether something is for this region. Everything without a region is for all provinces. */
export const isForRegion = ({ region }: { region?: string }, regionCode?: string) => !region || region === regionCode

export interface QuestionFilter {
  region?: string
  /** A knowledge point of any level. */
  pointId?: number | string
  type?: QuestionType
  onlyPremium?: boolean
}

/** The bank of a subject, ordered by id. All counts of questions are the length of such a list. */
export const questionsOf = (subjectId: number | string, { region, pointId, type, onlyPremium }: QuestionFilter = {}): Question[] =>
  (banks.get(Number(subjectId)) ?? []).filter(question => isForRegion(question, region)
    && (!pointId || isUnder(question, pointId))
    && (type === undefined || question.type === type)
    && (!onlyPremium || question.isPremium))
