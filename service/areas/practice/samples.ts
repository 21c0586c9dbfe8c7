/*
 * Gives Han a study plan and some answers in point practice, for one subject. The plan takes its
 * date from nextExamDate, so it is still ahead whenever the samples are created.
 */
import { TestType } from '@/api/attempt'
import { examOf } from '../../content/catalogue'
import { questionsOf } from '../../content/pool'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN } from '../account/samples'
import { logAnswer } from '../paper/log'
import { readAnswer } from '../paper/marking'
import { sampleEntry } from '../paper/samples'
import { nextExamDate } from './plan'
import { examPlans } from './tables'

const SUBJECT = 1011

samples('study plan', (db) => {
  db.insert(examPlans).values({ uid: HAN.uid, subjectId: SUBJECT, examDate: nextExamDate(examOf(SUBJECT)!), qcount: 20, qrate: 70 }).run()
})

/** Han began with the first knowledge points two days ago. */
samples('point practice', db => questionsOf(SUBJECT).slice(0, 8).forEach((question, at) => {
  // Every fourth entry is made wrong: of the indexes 0 to 7 these are 3 and 7.
  const answer = readAnswer(question, sampleEntry(question, at % 4 !== 3).groupList)
  logAnswer({ question, answer, testType: TestType.point, addTime: daysAgo(2) }, HAN, db)
}))
