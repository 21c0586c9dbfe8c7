/** Sorts questions into the sections of a paper, and says how many points each has. */
import type { Question } from './types'
import { QuestionType } from './types'

export interface PaperSection {
  /** The position in the paper, from 1. */
  id: number
  title: string
  questions: Question[]
}

const CASES = '案例分析题'

/** The sections by type of question, in the order of a paper. */
const KINDS: Record<keyof typeof QuestionType, { title: string, points: number }> = {
  single: { title: '单项选择题', points: 1 },
  multiple: { title: '多项选择题', points: 2 },
  indefinite: { title: '不定项选择题', points: 2 },
  judgement: { title: '判断题', points: 1 },
  fillIn: { title: '填空题', points: 2 },
  shortAnswer: { title: '简答题', points: 5 },
}

const kindsByType = new Map(Object.entries(KINDS).map(([name, kind]) => [QuestionType[name as keyof typeof QuestionType], kind]))

const TITLES = [...Object.values(KINDS).map(({ title }) => title), CASES]

const kindOf = (question: Question) => kindsByType.get(question.type)!

export const pointsOf = (question: Question) => kindOf(question).points

/** A section for each type, and at the end one in which the questions of each case stay together. */
export const sectionsOf = (questions: Question[]): PaperSection[] => TITLES
  .map(title => ({ title, questions: questions.filter(question => (question.material ? CASES : kindOf(question).title) === title) }))
  .filter(section => section.questions.length > 0)
  .map((section, index) => ({ id: index + 1, ...section }))
