/** Answers for the page that opens a promotion link. */
import { Exam, User } from '@/api'
import { classesIn, examOf } from '../../content/catalogue'
import { questionsOf } from '../../content/pool'
import { promotionChannels } from '../../content/promotions'
import { answer } from '../../http/answer'
import { personOf } from '../account/names'

// If no channel or person is found, that field is undefined. A `mcUid` such as "abc" becomes 0, so
// the lookup never gets NaN.
answer(User.GET_MC_USER_CHANNEL, ({ channelId, mcUid }, { db }) =>
  ({ channelCode: promotionChannels.get(Number(channelId)), uid: personOf({ uid: Number(mcUid) || 0 }, db)?.uid }))

answer(Exam.GET_EXAM_TAG_SUBJECTS, ({ tclassId }) => {
  const exam = examOf(tclassId)
  // A class without an exam gives an empty object, not an error, so both `exam` and `subjects` can
  // be absent from the reply.
  if (!exam) return {}

  const subjects = classesIn(exam.id).map(({ id, code, name, shortName, classPath }) =>
    ({ id, tclassCode: code, className: name, shortName, tclassPath: classPath, xcounts: questionsOf(id).length }))
  return { exam: { id: exam.id, className: exam.shortName }, subjects }
})
