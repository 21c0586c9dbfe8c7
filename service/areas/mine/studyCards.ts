/** The study cards that a user has collected. They are stored with the other collections, under types of their own. */
import { and, desc, eq } from 'drizzle-orm'
import { ZHIXUE } from '@/api'
import type { CardClass, CollectionQuery } from '@/api/kept'
import { classById, classesOnPath } from '../../content/catalogue'
import type { StudyCard } from '../../content/studyCards'
import { medicineCards, memoryCards } from '../../content/studyCards'
import type { Db } from '../../database/connection'
import { pageFrom } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { dateTime } from '../../time'
import type { Somebody } from '../account/tables'
import { collections } from '../paper/tables'
import { classIdsOf } from './keptClasses'

/**
 * What tells the two sorts of cards apart, so that the functions below can serve both.
 */
interface Deck {
  /**
   * Stored with each collected card and used in every filter here. Changing it would hide the rows
   * already stored.
   */
  type: number
  cards: StudyCard[]
}

export const MEDICINES: Deck = { type: 101, cards: medicineCards }
export const MEMORIES: Deck = { type: 102, cards: memoryCards }

const collectedOf = ({ type }: Deck, { uid }: Somebody) => and(eq(collections.uid, uid), eq(collections.type, type))

/**
 * Lists the subjects in which the user has collected cards of this deck, with the short names on
 * the path to each. The `!` requires that every stored `tclassId` is still in the catalogue.
 */
const subjectsOf = (deck: Deck, { user, db }: Call): CardClass[] => classIdsOf(collections, collectedOf(deck, user), db)
  .map(id => ({ id, pathNameList: classesOnPath(classById(id)!.classPath).map(({ shortName }) => shortName) }))

/**
 * Returns one page of a subject's cards, the last collected first, without the total count.
 */
const rowsOf = (deck: Deck, { tclassId, pageNum, pageSize }: CollectionQuery, { user, db }: Call) => pageFrom(collections, {
  where: and(collectedOf(deck, user), eq(collections.tclassId, Number(tclassId))),
  orderBy: desc(collections.id),
  page: pageNum,
  size: pageSize,
  // The title comes from the stored row, so it stays as it was when the card was collected.
  show: ({ id, dataId, title, addTime }) => ({ id, dataId, title, collectTime: dateTime(addTime) }),
}, db).datas

/**
 * A caller can pass `addTime` to store a collection with another time than now.
 */
export function collectCard({ type }: Deck, { id, subjectId, name }: StudyCard, { uid }: Somebody, db: Db, addTime = Date.now()) {
  // `tclassId` takes the card's subject, by which the lists are filtered. If the row conflicts
  // with a stored one, the old row and its time stay.
  db.insert(collections).values({ uid, type, dataId: id, tclassId: subjectId, title: name, addTime }).onConflictDoNothing().run()
}

function setCollected(deck: Deck, cardId: number, isCollected: boolean, { user, db }: Call) {
  // The search covers this deck alone, so an id that exists only in the other deck is refused.
  // `Number` also accepts an id sent as text.
  const card = deck.cards.find(({ id }) => id === Number(cardId)) ?? refuse('NOT_FOUND', '卡片不存在')
  // Both directions can be repeated: deleting a card that is not collected removes nothing.
  if (isCollected) collectCard(deck, card, user, db)
  else db.delete(collections).where(and(collectedOf(deck, user), eq(collections.dataId, card.id))).run()
}

answer(ZHIXUE.USER_COLLECT_MEDICINE_TCLASS_LIST, (_, call) => subjectsOf(MEDICINES, call))
answer(ZHIXUE.USER_COLLECT_MEMERY_TCLASS_LIST, (_, call) => subjectsOf(MEMORIES, call))

// `id` remains the id of the collection row, while `medicineId` is the card's own id, which
// `DO_COLLECT_MEDICINE` expects.
answer(ZHIXUE.USER_COLLECT_MEDICINE_LIST, (ask, call) =>
  rowsOf(MEDICINES, ask, call).map(({ dataId, title, ...row }) => ({ ...row, medicineId: dataId, medicineName: title })))
answer(ZHIXUE.USER_COLLECT_MEMERY_LIST, (ask, call) =>
  rowsOf(MEMORIES, ask, call).map(({ dataId, title, ...row }) => ({ ...row, memeryId: dataId, memeryName: title })))

answer(ZHIXUE.DO_COLLECT_MEDICINE, ({ medicineId, collect }, call) => setCollected(MEDICINES, medicineId, collect, call))
answer(ZHIXUE.DO_COLLECT_MEMERY, ({ memeryId, collect }, call) => setCollected(MEMORIES, memeryId, collect, call))
