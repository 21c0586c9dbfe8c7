/** The chapters of a book, and the reader's bookmarks and notes on them. */
import { and, desc, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import type { TreeChapter } from '@/api/material'
import { CHAPTER_NOTE } from '@/api/material'
import { hasBlanks } from '@/api/question'
import type { BookNode, Material } from '../../content/materials'
import { bookOf, chapterOf } from '../../content/materials'
import type { Question } from '../../content/types'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { takeNotesOn } from '../paper/notes'
import { solutionOf, taskOf } from '../paper/questions'
import { fileAddress } from './files'
import { findMaterial, noteReading, owns, refuseUnpaid } from './readings'
import { bookmarks } from './tables'

/**
 * Callers use it behind `??` and go on with the found value, so they rely on it not returning.
 */
const refuseMissing = () => refuse('NOT_FOUND', '章节不存在')

/** Returns a chapter if the user may read it. Free chapters need a login too. */
function openChapter(book: Material, chapterId: number, { user, db }: Call) {
  // The id is looked up in this book only. A chapter of another book is therefore missing here,
  // and is refused as NOT_FOUND before any right is checked.
  const chapter = chapterOf(book, chapterId) ?? refuseMissing()
  return chapter.isFree || owns(book, user, db) ? chapter : refuseUnpaid()
}

/**
 * The spread of the solution comes after that of the task, so where both have a field, the
 * solution's value is sent. `analysis` is taken out first because the client expects it under
 * another name.
 */
function questionOf(question: Question): TreeChapter['question'] {
  const { analysis, ...solution } = solutionOf(question)
  const answerOld = hasBlanks(question.type) ? question.answers : undefined
  return { id: question.id, ...taskOf(question), ...solution, answerAnalysis: analysis, answerOld }
}

/**
 * A question wins over a text. Only an undefined text leads to the file, and that is the file of
 * the whole book, not of the chapter.
 */
function contentOf({ text, question }: BookNode, book: Material, call: Call) {
  if (question) return { contentType: 'shiti', question: questionOf(question) }
  return text === undefined ? { contentType: 'file', content: fileAddress(book, call) } : { contentType: 'txt', content: text }
}

/** Sends a chapter, and stores it as the place where the reader goes on next time. */
answer(Exam.GET_MATERIAL_TREE_BY_ID, ({ materialId, chapterId }, call) => {
  const book = findMaterial(materialId)
  const chapter = openChapter(book, chapterId, call)
  // This must come after openChapter. A refused chapter then leaves the stored place as it was.
  noteReading(book, { lastChapter: chapter.id }, call.user, call.db)
  return { id: chapter.id, treeTitle: chapter.title, ...contentOf(chapter, book, call) }
})

// Only the chapter id comes in, so the book is found from it. Opening the chapter applies the same
// right check as reading it does.
takeNotesOn(CHAPTER_NOTE, (chapterId, call) => {
  const book = bookOf(chapterId) ?? refuseMissing()
  return { tclassId: book.subjectId, srcDataId: book.id, treeTitle: openChapter(book, chapterId, call).title }
})

/**
 * Each bookmark query goes through this condition or sets the uid itself, which keeps users'
 * bookmarks apart.
 */
const inBook = (ebookId: number, { user }: Call) => and(eq(bookmarks.uid, user.uid), eq(bookmarks.materialId, Number(ebookId)))

answer(Exam.GET_USER_BOOKMARK, ({ ebookId }, call) => {
  const book = findMaterial(ebookId)
  // The highest bookmark id comes first. A bookmark whose chapter is not in the book's catalogue
  // is dropped instead of failing the list.
  return call.db.select().from(bookmarks).where(inBook(ebookId, call)).orderBy(desc(bookmarks.id)).all().flatMap(({ chapterId }) => {
    const chapter = chapterOf(book, chapterId)
    return chapter ? { chapterId, content: chapter.title } : []
  })
})

answer(Exam.ADD_USER_BOOKMARK, ({ ebookId, chapterId }, call) => {
  const book = findMaterial(ebookId)
  const bookmark = { uid: call.user.uid, materialId: book.id, chapterId: openChapter(book, chapterId, call).id }
  // A bookmark that conflicts with a stored one is skipped, and the answer is still true.
  call.db.insert(bookmarks).values(bookmark).onConflictDoNothing().run()
  return true
})

answer(Exam.DELETE_USER_BOOKMARK, ({ ebookId, chapterId }, call) => {
  // No right is checked here, so a user can remove a bookmark after the right to the book has
  // ended. Removing one that does not exist also answers true.
  call.db.delete(bookmarks).where(and(inBook(ebookId, call), eq(bookmarks.chapterId, Number(chapterId)))).run()
  return true
})
