import { Exam } from '@/api'
import { answer } from '../answer'
import type { Person, State } from '../state'
import { DAY } from '../time'

const PAGE = 20

const questionsOf = ({ uid }: Person, { ownQuestions }: State) =>
  ownQuestions.filter(({ userId }) => userId === uid).sort((one, other) => one.id - other.id)

answer(Exam.LIST_QUESTIONS, ({ startId }, { user, state }) =>
  questionsOf(user, state).filter(({ id }) => id > startId).slice(0, PAGE))

/**
 * The time is the phone's own, wherever it is: a day more than asked for covers every time zone,
 * and a question that comes again does no harm.
 */
answer(Exam.REFRESH_QUESTIONS, ({ endId, refreshTime }, { user, state }) => {
  const since = refreshTime ? Date.parse(refreshTime) - DAY : 0
  return questionsOf(user, state).filter(({ id, changeTime }) => id <= endId && changeTime > since)
})
