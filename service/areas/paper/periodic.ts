/** The daily and weekly papers. They are made from subject and date, so everybody gets the same paper, and nothing is stored. */
import { createHash } from 'node:crypto'
import { TestType } from '@/api/attempt'
import { isWritten } from '@/api/question'
import { questionsOf } from '../../content/pool'
import type { Question } from '../../content/types'

const KINDS = {
  [TestType.daily]: { name: '每日一练', questionCount: 5, minutes: 10 },
  [TestType.weekly]: { name: '每周一测', questionCount: 20, minutes: 30 },
}

type Period = keyof typeof KINDS

/** The number of days for which a daily or weekly paper can be taken by everybody. */
export const DAYS_ON_OFFER = 7

export interface PeriodicPaper {
  /** The id of the subject, followed by one digit for the kind and eight digits for the day. */
  id: number
  subjectId: number
  testType: Period
  name: string
  minutes: number
  /** The beginning of the day of the paper. For a weekly paper, this is the Monday. */
  day: Date
  questions: Question[]
}

/** The paper of the day or week that includes this moment. Undefined for a day in the future, or for a subject without questions. */
export function periodicPaper(subjectId: number, testType: Period, moment = new Date()): PeriodicPaper | undefined {
  const sinceMonday = testType === TestType.weekly ? (moment.getDay() + 6) % 7 : 0
  const day = new Date(moment.getFullYear(), moment.getMonth(), moment.getDate() - sinceMonday)
  const [year, month, date] = [day.getFullYear(), day.getMonth() + 1, day.getDate()]
  const id = (subjectId * 10 + testType) * 1e8 + year * 1e4 + month * 100 + date

  const { name, questionCount, minutes } = KINDS[testType]
  const questions = questionsOf(subjectId)
    .filter(({ type, material }) => !isWritten(type) && !material)
    .map(question => ({ question, lot: createHash('sha1').update(`${id}/${question.id}`).digest().readUInt32BE() }))
    .sort((one, other) => one.lot - other.lot)
    .slice(0, questionCount)
    .map(({ question }) => question)
  if (!questions.length || day.getTime() > Date.now()) return undefined

  return { id, subjectId, testType, name: `${name}（${year}年${month}月${date}日）`, minutes, day, questions }
}

export function periodicPaperById(id: number): PeriodicPaper | undefined {
  const [, subjectId, kind, year, month, date] = (/^(\d+)(\d)(\d{4})(\d\d)(\d\d)$/.exec(String(id)) ?? []).map(Number)
  const paper = kind in KINDS ? periodicPaper(subjectId, kind as Period, new Date(year, month - 1, date)) : undefined
  return paper?.id === id ? paper : undefined
}
