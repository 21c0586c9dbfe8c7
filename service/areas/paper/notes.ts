/*
 * Keeps users' notes on questions and on other things whose types are registered here. A
 * registered type supplies the subject and source stored with a new note, while reading, changing
 * and deleting are limited to the user's own rows.
 */
import { and, desc, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import type { UserNote } from '@/api/attempt'
import { NOTE_LENGTH, QUESTION_NOTE } from '@/api/attempt'
import { questionById } from '../../content/pool'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { MINUTE } from '../../time'
import type { Somebody } from '../account/tables'
import { notes } from './tables'

/** The service's local time without a time zone, for example "2026-05-01T09:03:07". */
export function localTime(moment: number) {
  // The offset is UTC minus local time, so it is -480 minutes at UTC+8. Subtracting it turns
  // 01:03:07 UTC into 09:03:07, and the slice drops the milliseconds and the "Z".
  const offset = new Date(moment).getTimezoneOffset() * MINUTE
  return new Date(moment - offset).toISOString().slice(0, 19)
}

const noteOf = ({ id, content, addTime, dataId, treeTitle }: typeof notes.$inferSelect): UserNote =>
  ({ id, content, createTime: localTime(addTime), dataId, treeTitle: treeTitle ?? undefined })

type Placing = (dataId: number, call: Call) => Pick<typeof notes.$inferInsert, 'tclassId' | 'srcDataId' | 'treeTitle'>

const placings = new Map<string, Placing>()

/**
 * Registers a type of notes. `placeOf` returns the subject and the source of the thing
 * that a note is about, and refuses if there is no such thing.
 */
export const takeNotesOn = (type: string, placeOf: Placing) => placings.set(type, placeOf)

takeNotesOn(QUESTION_NOTE, id => ({ tclassId: questionById(id)?.subjectId ?? refuse('NOT_FOUND', '试题不存在') }))

/**
 * The user id is part of the condition, so somebody else's note behaves like one that does not
 * exist.
 */
const ownNote = (id: number, { uid }: Somebody) => and(eq(notes.id, Number(id)), eq(notes.uid, uid))

// With `srcDataId`, the list covers all notes from that source, and `dataId` is ignored.
answer(Exam.GET_USER_NOTE, ({ dataId, srcDataId, type }, { user, db }) => db.select().from(notes)
  .where(and(eq(notes.uid, user.uid), eq(notes.type, type), srcDataId ? eq(notes.srcDataId, Number(srcDataId)) : eq(notes.dataId, Number(dataId))))
  .orderBy(desc(notes.id))
  .all()
  .map(noteOf))

answer(Exam.ADD_OR_UPDATE_USER_NOTE, ({ id, content, dataId, type, tclassId = 0 }, call) => {
  const { user, db } = call
  if (!content.trim()) refuse('PARAM_ERROR', '请输入笔记内容')
  if (content.length > NOTE_LENGTH) refuse('PARAM_ERROR', `笔记最多${NOTE_LENGTH}字`)
  // Only the text changes; the note keeps its place and time.
  if (id) return db.update(notes).set({ content }).where(ownNote(id, user)).returning().get()?.id ?? refuse('NOT_FOUND', '笔记不存在')

  // For a type that is not registered, the subject comes from the request.
  const place = placings.get(type)?.(Number(dataId), call) ?? { tclassId: Number(tclassId) }
  // Only an identical text counts as a repeat. The new row gets a new id, which is the one
  // returned.
  const same = and(eq(notes.uid, user.uid), eq(notes.type, type), eq(notes.dataId, Number(dataId)), eq(notes.content, content))
  db.delete(notes).where(same).run() // the app sends a note again if the reply was lost
  return db.insert(notes).values({ uid: user.uid, type, dataId: Number(dataId), ...place, content }).returning().get().id
})

// The reply is true even if no note matched, so deleting twice does no harm.
answer(Exam.DELETE_USER_NOTE, ({ id }, { user, db }) => {
  db.delete(notes).where(ownNote(id, user)).run()
  return true
})
