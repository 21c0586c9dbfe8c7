/** Lists of a user's notes on questions and on chapters of books. */
import { and, desc, eq, sql } from 'drizzle-orm'
import { Exam } from '@/api'
import { QUESTION_NOTE } from '@/api/attempt'
import { bareKeyword } from '@/api/findNamed'
import type { NoteSource } from '@/api/kept'
import { CHAPTER_NOTE } from '@/api/material'
import { materialById } from '../../content/materials'
import { questionById } from '../../content/pool'
import { pageFrom } from '../../database/paging'
import { answer } from '../../http/answer'
import { dateTime } from '../../time'
import type { Somebody } from '../account/tables'
import { notes } from '../paper/tables'
import { classesOf } from './keptClasses'

const notesOf = ({ uid }: Somebody, type: string) => and(eq(notes.uid, uid), eq(notes.type, type))

/**
 * Finds what a note was written on. A question that is no longer found still gives its id, with an
 * undefined stem.
 */
function sourceOf({ type, dataId, srcDataId, treeTitle }: typeof notes.$inferSelect): NoteSource {
  if (type === QUESTION_NOTE) return { questionId: dataId, stem: { content: questionById(dataId)?.stem } }

  // For a chapter note, `srcDataId` is the book and `dataId` the chapter. Another type, a missing
  // book id or an unknown book makes this falsy, and the source is then an empty object.
  const book = type === CHAPTER_NOTE && srcDataId && materialById(srcDataId)
  return book ? { materialId: book.id, materialTitle: book.title, id: dataId, treeTitle: treeTitle ?? undefined } : {}
}

answer(Exam.GET_USER_NOTE_TCLASS_TAB, ({ type }, { user, db }) => classesOf(notes, notesOf(user, type), db))

// `instr` compares literally, so `%` and `_` in a keyword are not wildcards as they would be with
// LIKE. Without a keyword, the notes of the class are listed unfiltered, newest first.
answer(Exam.GET_USER_NOTE_LIST, ({ type, tclassId, keyword, page, limit }, { user, db }) => pageFrom(notes, {
  where: and(
    notesOf(user, type),
    eq(notes.tclassId, Number(tclassId)),
    keyword ? sql`instr(lower(${notes.content}), lower(${bareKeyword(keyword)}))` : undefined,
  ),
  orderBy: desc(notes.id),
  page,
  size: limit,
  show: note => ({ id: note.id, content: note.content, createTime: dateTime(note.addTime), sourceData: JSON.stringify(sourceOf(note)) }),
}, db))
