import type { AnswerEntry } from '@/api/attempt'
import { isWritten } from '@/api/question'
import type { Paper } from '../../content/papers'
import { papersOf, PaperType, questionsIn } from '../../content/papers'
import { wholeCountry } from '../../content/regions'
import type { Question } from '../../content/types'
import type { Db } from '../../database/connection'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN } from '../account/samples'
import type { Somebody } from '../account/tables'
import { beginTest, handIn, saveTest, storedPaper } from './attempts'

const SECONDS_A_QUESTION = 50

/** A right or a wrong answer to a question. */
export function sampleEntry({ id, type, optionGroups, answers }: Question, isRight = true): AnswerEntry {
  const other = (options: object, at: number) => [Object.keys(options).find(letter => letter !== answers[at])!]
  const ticks = isRight ? answers.map(letters => [...letters]) : optionGroups.map(other)
  return { btid: 0, stid: id, groupList: isWritten(type) ? [isRight ? answers : ['记不清了']] : ticks }
}

interface Sitting {
  days: number
  /** The number of questions after which the user saved the attempt for later. */
  stopsAt?: number
  /** How often an answer is wrong: with 3, every third one. */
  errsEvery?: number
}

/** Adds an attempt at an exam that a sample person made some days ago. */
export function sampleTest(paper: Paper, { days, stopsAt, errsEvery = 3 }: Sitting, { uid }: Somebody, db: Db) {
  const answerList = questionsIn(paper).slice(0, stopsAt).map((question, at) => sampleEntry(question, (at + 1) % errsEvery !== 0))
  const realTime = answerList.length * SECONDS_A_QUESTION
  const startTime = daysAgo(days)
  const test = beginTest(storedPaper(paper), { uid, mode: 'zt', provinceCode: wholeCountry.areaCode, startTime }, db)
  const end = stopsAt ? saveTest : handIn
  end(test, { answerList, realTime }, db, startTime + realTime * 1000)
}

samples('tests', (db) => {
  const [, second, third] = papersOf(1011, { type: PaperType.mock })
  sampleTest(second, { days: 3 }, HAN, db)
  sampleTest(third, { days: 1, stopsAt: 4 }, HAN, db)
})
