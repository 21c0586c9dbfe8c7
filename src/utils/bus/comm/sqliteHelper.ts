import { Exam } from '@/api'
import type { PageQuery } from '@/api/endpoint'
import type { UserQuestion } from '@/api/exam'
import type { Statement } from '@/shell/database'
import { database } from '@/shell/database'
import { log } from '@/shell/log'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import { time } from '@/utils/comm/core/time'

type Value = string | number | null | undefined
type Columns = Record<string, Value>

/** A question of a personal bank as it was mirrored at `updateTime`. */
export type QuestRow = UserQuestion & { updateTime: string }

/** Dates are milliseconds since 1970, read back as digits. */
type Millis = string | number

export interface DownCourse {
  courseId: number
  /** 0: nobody was logged in. */
  userId: number
  name: string
  imgUrl: string
  videoNum: number
  lecturerNames: string
  /** Until when the user may watch the course. */
  expireDate: Millis
  /** The course's chapters and lessons. */
  chapterJson: string
}

interface VideoKey {
  /** The video cloud's id. */
  vid: string
  userId: number
  /** The lesson. */
  chapterId: number
}

export interface DownVideo extends VideoKey {
  title: string
  courseId: number
  duration: number
  /** In bytes. */
  fileSize: number
  /** In percent. */
  progress: number
  downStatus: string
  addDate: Millis
  finishDate: Millis
}

/** What a video must have to be stored. */
export type SavedVideo = VideoKey & Pick<DownVideo, 'courseId' | 'title'> & Partial<DownVideo>

interface QuestQueries {
  list: PageQuery & { userUploadId?: number, keyword: string }
  info: { id: number }
  photo: PageQuery & { ids: number[] }
}

/** The service lists new questions in pages of this many. */
const FULL_PAGE = 20

database.define([
  `CREATE TABLE IF NOT EXISTS user_question (
    id INT(11) NOT NULL PRIMARY KEY, title varchar(2000), content TEXT, questionType int(11), status varchar(10),
    isAnswer int(11), answerContent TEXT, answerAnalysis TEXT, gxQuestionId int(11), gxSort int(11), gxContent TEXT,
    userId int(11), userUploadId int(11), updateTime datetime
  )`,
  `CREATE TABLE IF NOT EXISTS t_down_course (
    courseId INT(11) NOT NULL, userId INT(11), name varchar(200), imgUrl varchar(500), videoNum INT(11),
    lecturerNames varchar(200), expireDate varchar(20), chapterJson TEXT
  )`,
  `CREATE TABLE IF NOT EXISTS t_down_video (
    vid varchar(100) NOT NULL, userId INT(11), title varchar(200), courseId INT(11), chapterId INT(11),
    duration INT(11), fileSize INT(11), progress INT(11), downStatus varchar(20), addDate varchar(20),
    finishDate varchar(20)
  )`,
])

/** Texts are kept with "？" for "?", and looked for so. A list fills as many places as it has elements. */
function buildSql(template: string, values: (Value | Value[])[] = []): Statement {
  let at = 0
  const sql = template.replaceAll('?', () => {
    const value = values[at++]
    return Array.isArray(value) ? value.map(() => '?').join() : '?'
  })
  const bind = values.flat().map(value => typeof value === 'string' ? value.replaceAll('?', '？') : value ?? null)
  return { sql, bind }
}

const select = <Row>(template: string, values: (Value | Value[])[]) => database.select<Row>(buildSql(template, values))

const equal = (columns: Columns, glue: string) => Object.keys(columns).map(name => `${name} = ?`).join(glue)

const updateRow = (table: string, key: Columns, columns: Columns) => buildSql(
  `UPDATE ${table} SET ${equal(columns, ', ')} WHERE ${equal(key, ' AND ')}`,
  [...Object.values(columns), ...Object.values(key)],
)

/** Updates the row of this key, or adds it, then with its `first` columns too. */
function saveRow(table: string, key: Columns, columns: Columns, first: Columns = {}): Statement[] {
  const row = { ...key, ...first, ...columns }
  const insert = buildSql(
    `INSERT INTO ${table} (${Object.keys(row)}) SELECT ? WHERE NOT EXISTS (SELECT 1 FROM ${table} WHERE ${equal(key, ' AND ')})`,
    [Object.values(row), ...Object.values(key)],
  )
  return [updateRow(table, key, columns), insert]
}

/** Writes records, each with its statements. One that lacks a required value is left out; false when none is written. */
async function write(records: Statement[][]): Promise<boolean> {
  const complete = records.filter(statements => statements.every(({ bind }) => !bind.includes(null)))
  if (complete.length < records.length) log.error('a record without its required values was not stored')
  return complete.length > 0 && database.execute(complete.flat())
}

const questionRow = (question: UserQuestion) => ({
  title: question.title || '',
  content: question.content || '',
  questionType: question.questionType || 0,
  status: question.status || '',
  isAnswer: question.isAnswer || 0,
  answerContent: question.answerContent || '',
  answerAnalysis: question.answerAnalysis || '',
  gxQuestionId: question.gxQuestionId || 0,
  gxSort: question.gxSort || 0,
  gxContent: question.gxContent || '',
  userId: question.userId,
  userUploadId: question.userUploadId,
  updateTime: time.getCurrentTime('Y-M-D h:m:s'),
})

const currentUserId = () => $cache.getUserInfo()?.userId || 0

/** What the phone has of the user's questions; null when this is no longer the user who would ask for more. */
async function readLatest(userId: number) {
  const [latest] = await select<{ id: number | null, updateTime: string | null }>(
    'SELECT MAX(id) AS id, MAX(updateTime) AS updateTime FROM user_question WHERE userId = ?',
    [userId],
  )
  return userId === currentUserId() ? { id: latest?.id ?? 0, updateTime: latest?.updateTime ?? undefined } : null
}

async function syncChangedQuestions(userId: number) {
  const latest = await readLatest(userId)
  if (!latest?.id) return

  const { model } = await $req.post(Exam.REFRESH_QUESTIONS, { endId: latest.id, refreshTime: latest.updateTime })
  if (model) await write(model.map(question => [updateRow('user_question', { id: question.id }, questionRow(question))]))
}

async function syncNewQuestions(userId: number, previousId = -1): Promise<void> {
  const latest = await readLatest(userId)
  if (!latest || latest.id <= previousId) return // the service lists the same questions over and over

  const { model } = await $req.post(Exam.LIST_QUESTIONS, { startId: latest.id })
  if (!model) return

  // a question may be there already, also as another user's from before two accounts became one
  const isStored = await write(model.map(question => saveRow('user_question', { id: question.id }, questionRow(question))))
  if (isStored && model.length >= FULL_PAGE) await syncNewQuestions(userId, latest.id)
}

const keyOf = ({ vid, userId, chapterId }: VideoKey) => ({ vid, userId, chapterId })

const pageOf = ({ pageNum, pageSize }: PageQuery) => [pageSize, (pageNum - 1) * pageSize]

/** Each letter stands for itself, also those that have a meaning in a pattern. */
const escapeLikeKeyword = (keyword: string) => keyword.replace(/[/%_]/g, '/$&')

const questQueries: { [Kind in keyof QuestQueries]: (params: QuestQueries[Kind]) => Promise<QuestRow[]> } = {
  list: ({ userUploadId = 0, keyword, ...page }) => select(
    `SELECT * FROM user_question WHERE userUploadId = ? AND title LIKE ? ESCAPE '/' AND userId = ?
      ORDER BY id DESC LIMIT ? OFFSET ?`,
    [userUploadId, `%${escapeLikeKeyword(keyword)}%`, currentUserId(), ...pageOf(page)],
  ),
  info: ({ id }) => select('SELECT * FROM user_question WHERE id = ?', [id]),
  photo: ({ ids, ...page }) => select(
    'SELECT * FROM user_question WHERE id IN (?) AND userId = ? ORDER BY id DESC LIMIT ? OFFSET ?',
    [ids, currentUserId(), ...pageOf(page)],
  ),
}

/** The phone's own copy of the user's uploaded questions, and the records of downloaded courses and videos. */
export const sqliteHelper = {
  /** Brings the copy of the questions up to date; a second call during a run does nothing. */
  async initDB() {
    if (globalData.isRefreshQuest) return

    globalData.isRefreshQuest = true
    try {
      const userId = currentUserId()
      if (await database.open() && userId > 0) {
        await syncChangedQuestions(userId)
        await syncNewQuestions(userId)
      }
    } catch (error) {
      log.error('the questions could not be brought up to date', error)
    } finally {
      await database.close()
      globalData.isRefreshQuest = false
    }
  },

  /** "list" looks for a keyword in the titles of one bank; the newest question comes first. */
  queryQuest: <Kind extends keyof QuestQueries>(kind: Kind, params: QuestQueries[Kind]) => questQueries[kind](params),

  /** For questions, or whole banks, that the service has deleted. */
  deleteQuests: (column: 'id' | 'userUploadId', ids: number[]) =>
    write([[buildSql(`DELETE FROM user_question WHERE ${column} IN (?)`, [ids])]]),

  /** The database opens again by itself with the next call. */
  closeComDB: () => database.close(),

  /** An empty record when there is none. */
  async getDownCourse(courseId: number | string, userId: number): Promise<Partial<DownCourse>> {
    const [course] = await select<DownCourse>(
      'SELECT * FROM t_down_course WHERE courseId = ? AND userId = ?',
      [courseId, userId],
    )
    return course ?? {}
  },

  getDownCourses: (userId: number) => select<DownCourse>('SELECT * FROM t_down_course WHERE userId = ?', [userId]),

  saveDownCourse(course: DownCourse) {
    const { courseId, userId } = course
    return write([saveRow('t_down_course', { courseId, userId }, {
      name: course.name || '',
      imgUrl: course.imgUrl || '',
      videoNum: course.videoNum,
      lecturerNames: course.lecturerNames || '',
      expireDate: course.expireDate || '',
      chapterJson: course.chapterJson || '',
    })])
  },

  getDownVideosByCourseId: (courseId: number | string, userId: number) =>
    select<DownVideo>('SELECT * FROM t_down_video WHERE courseId = ? AND userId = ?', [courseId, userId]),

  getDownVideos: (userId: number) => select<DownVideo>('SELECT * FROM t_down_video WHERE userId = ?', [userId]),

  /** A stored video keeps its first `courseId` and `addDate`. */
  saveDownVideo(video: SavedVideo) {
    const columns = {
      title: video.title || '',
      duration: video.duration || 0,
      fileSize: video.fileSize || 0,
      progress: video.progress || 0,
      downStatus: video.downStatus || '',
      finishDate: video.finishDate || '',
    }
    const first = { courseId: video.courseId, addDate: video.addDate || '' }
    return write([saveRow('t_down_video', keyOf(video), columns, first)])
  },

  deleteDownVideo: (video: VideoKey) => write([[
    buildSql(`DELETE FROM t_down_video WHERE ${equal(keyOf(video), ' AND ')}`, Object.values(keyOf(video))),
  ]]),
}
