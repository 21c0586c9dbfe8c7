/*
 * Reads and stores the rule by which questions leave a user's wrong-question book; there is one
 * row per user, so a new choice overwrites the old one.
 */
import { Exam } from '@/api'
import { REMOVAL_RULES } from '@/api/practice'
import { answer, refuseShape } from '../../http/answer'
import { wrongRules } from '../paper/tables'
import { removalRuleOf } from '../paper/wrongBook'

answer(Exam.ERROR_CONFIG, (_, { user, db }) => removalRuleOf(user, db))

answer(Exam.UPDATGE_ERROR_CONFIG, ({ rule }, { user, db }) => {
  if (!REMOVAL_RULES.includes(rule)) refuseShape()

  db.insert(wrongRules).values({ uid: user.uid, rule }).onConflictDoUpdate({ target: wrongRules.uid, set: { rule } }).run()
  return true
})
