/*
 * Adds and cancels a user's collection records, and looks up which of a set of things a person has
 * collected. Adding goes through the same lookup first and inserts a record only if none is found.
 */
import { and, eq, inArray } from 'drizzle-orm'
import { Exam } from '@/api'
import { Collected } from '@/api/attempt'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { findQuestions } from './questions'
import { collections } from './tables'

/** The ids of a person's collection records, by the id of the collected thing. */
export function collectIdsOf(type: number, dataIds: number[], { uid, isOwn = false }: Somebody & { isOwn?: boolean }, db: Db) {
  // `type` and `isOwn` are part of the match, so equal ids of different kinds, or of own and other
  // questions, do not mix. Things not collected are absent from the map.
  const rows = db.select({ id: collections.id, dataId: collections.dataId }).from(collections)
    .where(and(eq(collections.uid, uid), eq(collections.type, type), eq(collections.isOwn, isOwn), inArray(collections.dataId, dataIds)))
    .all()
  return new Map(rows.map(({ id, dataId }) => [dataId, id]))
}

/** Collects a thing, and returns the id of its record. Collecting it again returns the same record. */
answer(Exam.ADD_COLLECT, (ask, { user, db }) => {
  const [type, dataId] = [Number(ask.type), Number(ask.collectId)]
  const owner = { uid: user.uid, isOwn: ask.tikuType === 'person' }
  const question = type === Collected.question
    ? findQuestions([dataId], owner, db).get(dataId) ?? refuse('NOT_FOUND', '试题不存在')
    : undefined

  // For a question, subject and title come from the question itself; the values in the request
  // serve only other types.
  const record = { ...owner, type, dataId, tclassId: question?.subjectId ?? Number(ask.tclassId), title: question?.stem ?? ask.title }
  return collectIdsOf(type, [dataId], owner, db).get(dataId) ?? db.insert(collections).values(record).returning().get().id
})

answer(Exam.CANCEL_COLLECT, ({ id }, { user, db }) => {
  // With the id of another user's record nothing is deleted, and the reply is still true.
  db.delete(collections).where(and(eq(collections.id, Number(id)), eq(collections.uid, user.uid))).run()
  return true
})
