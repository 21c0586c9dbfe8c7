/*
 * Stores, deletes and lists the notes that users write on lessons. Adding a note needs the right
 * to watch the lesson, while reading and deleting go by the uid of the owner. The subject stored
 * with a new note is the one that the paged list filters by and that the tabs are built from.
 */
import { and, desc, eq, inArray } from 'drizzle-orm'
import { Course } from '@/api'
import type { CourseNote } from '@/api/course'
import { findNamed } from '@/api/findNamed'
import { classById } from '../../content/catalogue'
import { courses, lessonById, namesOfCourse } from '../../content/courses'
import { pageFrom } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { dateTime } from '../../time'
import { coverOf } from './covers'
import { findCourse, openLesson } from './rights'
import { subjectToFile } from './rows'
import { courseNotes } from './tables'

const noteOf = ({ id, content, courseId, lessonId, addTime }: typeof courseNotes.$inferSelect, { origin }: Call): CourseNote => ({
  id,
  content,
  chapterName: lessonById(lessonId)?.name ?? '',
  createTime: dateTime(addTime),
  courseId,
  courseName: findCourse(courseId).name,
  imgUrl: coverOf('course', courseId, origin),
})

answer(Course.ADD_NOTE, ({ chapterId, content, tclassId }, call) => {
  const { user: { uid }, db } = call
  // This refuses before anything is stored if the lesson is unknown or may not be watched. The
  // course is taken from the lesson, not from the request.
  const { id: lessonId, courseId } = openLesson(chapterId, call)
  if (!content.trim()) refuse('PARAM_ERROR', '请输入笔记内容')

  const note = { uid, courseId, lessonId, content, tclassId: subjectToFile(findCourse(courseId), tclassId) }
  // A note counts as the same only if user, lesson and exact text agree. The old row is replaced,
  // so the id returned is that of the new row and the note moves to the top of the lists, which
  // sort by id.
  const same = and(eq(courseNotes.uid, uid), eq(courseNotes.lessonId, lessonId), eq(courseNotes.content, content))
  db.delete(courseNotes).where(same).run() // the app sends a note again if the reply was lost
  return db.insert(courseNotes).values(note).returning().get().id
})

answer(Course.DEL_NOTE, ({ noteId }, { user, db }) => {
  // The uid in the condition protects the notes of other users: an id that is foreign or unknown
  // deletes nothing, and the answer is still true.
  db.delete(courseNotes).where(and(eq(courseNotes.id, Number(noteId)), eq(courseNotes.uid, user.uid))).run()
  return true
})

/** The user's notes on a lesson. Free courses can be watched without a login; then there are no notes. */
answer(Course.CHAPTE_RNOTES, ({ chapterId }, call) => {
  if (!call.visitor) return []

  return call.db.select().from(courseNotes)
    .where(and(eq(courseNotes.uid, call.visitor.uid), eq(courseNotes.lessonId, Number(chapterId))))
    .orderBy(desc(courseNotes.id))
    .all()
    .map(note => noteOf(note, call))
})

// Drizzle skips undefined conditions, so a filter that is left out does not narrow the list. The
// table holds no course names, so a name is first turned into the ids of the matching courses.
answer(Course.NOTE_LIST, ({ pageNum, pageSize, tclassId, courseId, courseName }, call) => pageFrom(courseNotes, {
  where: and(
    eq(courseNotes.uid, call.user.uid),
    tclassId ? eq(courseNotes.tclassId, Number(tclassId)) : undefined,
    courseId ? eq(courseNotes.courseId, Number(courseId)) : undefined,
    courseName ? inArray(courseNotes.courseId, findNamed(courses, courseName, namesOfCourse).map(({ id }) => id)) : undefined,
  ),
  orderBy: desc(courseNotes.id),
  page: pageNum,
  size: pageSize,
  show: note => noteOf(note, call),
}, call.db))

// There is one tab for each subject with a note. A subject that the catalogue does not know keeps
// its tab, with an empty name.
answer(Course.NOTE_LIST_TCLASS_TAB, (_, { user, db }) => db.selectDistinct({ id: courseNotes.tclassId }).from(courseNotes)
  .where(eq(courseNotes.uid, user.uid))
  .orderBy(courseNotes.tclassId)
  .all()
  .map(({ id }) => ({ id, className: classById(id)?.shortName ?? '' })))
