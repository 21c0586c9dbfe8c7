/** Lists of the questions, papers and materials that a user has collected. */
import { and, desc, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import type { BankKind } from '@/api/attempt'
import { Collected } from '@/api/attempt'
import type { CollectItem } from '@/api/kept'
import { materialById } from '../../content/materials'
import { pageFrom } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { dateTime } from '../../time'
import type { Somebody } from '../account/tables'
import { itemOf } from '../material/lists'
import { findQuestions } from '../paper/questions'
import { ownClass, subjectClass } from '../paper/records'
import { collections } from '../paper/tables'
import { stemOf } from '../question/forms'
import { classesOf, classIdsOf } from './keptClasses'

type Collection = typeof collections.$inferSelect

/**
 * All three requests below share this condition, so the list and its tabs select from the same
 * rows. Anything but 'person' as tikuType means the common question bank, not the user's own.
 */
const collectedBy = ({ uid }: Somebody, { type, tikuType }: BankKind & { type: number }) =>
  and(eq(collections.uid, uid), eq(collections.type, Number(type)), eq(collections.isOwn, tikuType === 'person'))

/** Details of a collected question or material. If it does not exist any more, the list shows only its stored title. */
function detailsOf({ type, dataId, uid, isOwn }: Collection, call: Call): Partial<CollectItem> {
  // For another type this is false, so the search is skipped. The uid and isOwn of the row go
  // along because the id alone does not tell whether an own question is meant.
  const question = type === Collected.question && findQuestions([dataId], { uid, isOwn }, call.db).get(dataId)
  if (question) return { stem: stemOf(question) }

  const material = type === Collected.material && materialById(dataId)
  if (!material) return {}

  const { materialTitle, materialAttr, priceType, price } = itemOf(material, call)
  // The current title is returned as collectTitle, so that it replaces the stored one when the
  // list spreads these details.
  return { collectTitle: materialTitle, materialAttr, priceType, price }
}

answer(Exam.COLLECT_LIST, (ask, call) => pageFrom(collections, {
  where: and(collectedBy(call.user, ask), eq(collections.tclassId, Number(ask.tclassId))),
  orderBy: desc(collections.id),
  page: ask.pageNum,
  size: ask.pageSize,
  show(collection) {
    const { id, dataId, title, tclassId, addTime } = collection
    // The details come last on purpose, as they may override collectTitle. For a vanished item
    // they are empty and the stored title stays. Here id is that of the collection row, while
    // collectId is that of the collected thing.
    return { id, collectId: dataId, collectTitle: title, tclassId, addTime: dateTime(addTime), ...detailsOf(collection, call) }
  },
}, call.db))

// Own classes are looked up for the user, subjects by their id alone. flatMap keeps the order of
// classIdsOf, newest collection first.
answer(Exam.COLLECT_CLASS_LIST, (ask, { user, db }) =>
  classIdsOf(collections, collectedBy(user, ask), db).flatMap(id => ask.tikuType === 'person' ? ownClass(id, user, db) : subjectClass(id)))

answer(Exam.GET_COLLECT_TCLASS_TAB, (ask, { user, db }) => classesOf(collections, collectedBy(user, ask), db))
