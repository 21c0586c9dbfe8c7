/*
 * Runs `sqliteHelper` against a real database engine, while `$req.post` is replaced by a small
 * service that answers from `uploaded` and `changed`. A test fills these arrays, logs a user in,
 * calls `initDB` to copy the questions to the phone, and then reads the copy through the queries.
 * `asked` records the requests, so that the tests can check where each page starts and when the
 * copying ends. The records of downloads need no service and are written and read directly.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { Exam } from '@/api'
import type { UserQuestion } from '@/api/ownBank'
import { engine } from '@/shell/database.worker'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { sqliteHelper } from './sqliteHelper'

// uses the real engine without its worker; the database file is in memory here
vi.mock('@/shell/database', async () => ({ database: (await import('@/shell/database.worker')).engine }))

const LIN = 7
const CHEN = 8
const BANK = 31

const question = (id: number, fields: Partial<UserQuestion> = {}) =>
  ({ id, title: `第${id}题`, content: '{}', userId: LIN, userUploadId: BANK, ...fields }) as UserQuestion
const questions = (count: number, fields?: Partial<UserQuestion>) =>
  Array.from({ length: count }, (_, at) => question(at + 1, fields))

/** The data of the service: the questions of all users, and the questions that have changed since the phone's last request. */
let uploaded: UserQuestion[]
let changed: UserQuestion[]
const asked = vi.fn()

const logIn = (userId: number) => $cache.setUserInfo({ userId, token: 't' })
const all = { keyword: '', userUploadId: BANK, pageNum: 1, pageSize: 100 }
const mirroredIds = async () => (await sqliteHelper.queryQuest('list', all)).map(({ id }) => id)

/**
 * Gives the same reply to every request, whatever its start id. `meanwhile` runs before the reply
 * arrives, as if something happened during the request.
 */
function answerAlways(model: unknown, meanwhile = () => {}) {
  vi.spyOn($req, 'post').mockImplementation(async (path) => {
    asked(path)
    meanwhile()
    return { resultCode: 'SUCCESS', resultMsg: '', model } as never
  })
}

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  uploaded = []
  changed = []
  vi.spyOn($req, 'post').mockImplementation(async (path, ask) => {
    asked(path, ask)
    const user = $cache.getUserInfo()?.userId
    const { startId } = ask as { startId: number }
    // A page has at most 20 questions, the same number as `FULL_PAGE`; with a smaller page here
    // the copying would end after the first request.
    const news = uploaded.filter(({ id, userId }) => userId === user && id > startId).slice(0, 20)
    return { resultCode: 'SUCCESS', resultMsg: '', model: path === Exam.LIST_QUESTIONS ? news : changed } as never
  })

  $cache.loginOut()
  await sqliteHelper.initDB()
  // The database outlives a single test. Rows that stayed would raise the highest stored id, and
  // so the start id of the next test's first request.
  await engine.execute(['user_question', 't_down_course', 't_down_video'].map(table => ({ sql: `DELETE FROM ${table}`, bind: [] })))
  logIn(LIN)
  asked.mockClear()
})

describe('the copy of the uploaded questions', () => {
  // A full page leads to another request that starts at the highest stored id. With 20 questions
  // the second reply is therefore empty, while 19 or the last one of 41 make a short page, which
  // ends the copying.
  it.each([
    [19, [0]],
    [20, [0, 20]],
    [41, [0, 20, 40]],
  ])('loads %i questions with the start ids %j', async (count, startIds) => {
    uploaded = questions(count)
    await sqliteHelper.initDB()
    expect(asked.mock.calls).toEqual(startIds.map(startId => [Exam.LIST_QUESTIONS, { startId }]))
    expect(await mirroredIds()).toHaveLength(count)
  })

  it('updates changed questions, but adds none that were not stored', async () => {
    // Only `Date` is faked, because `updateTime` is read from it; real timers keep running for the
    // code that awaits them.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-05-01T09:03:07') })
    uploaded = [question(1), question(2)]
    await sqliteHelper.initDB()
    asked.mockClear()

    vi.setSystemTime(new Date('2024-05-02T10:00:00'))
    // Question 99 is not in the copy. Changed questions are only written with an UPDATE, which
    // finds no row for it.
    changed = [question(1, { title: '改过的题', gxQuestionId: 5, userUploadId: 32 }), question(99)]
    await sqliteHelper.initDB()
    vi.useRealTimers()

    expect(asked).toHaveBeenCalledWith(Exam.REFRESH_QUESTIONS, { endId: 2, refreshTime: '2024-05-01 09:03:07' })
    expect(await sqliteHelper.queryQuest('info', { id: 1 })).toMatchObject([
      { title: '改过的题', gxQuestionId: 5, userUploadId: 32, updateTime: '2024-05-02 10:00:00' },
    ])
    expect(await sqliteHelper.queryQuest('info', { id: 99 })).toEqual([])
  })

  // The start id is the highest id among the user's own rows. The second user has none and starts
  // at 0, so question 3 is found although 50 is already stored.
  it('loads the questions of a second user, also those with lower ids', async () => {
    uploaded = [question(50), question(3, { userId: CHEN })]
    await sqliteHelper.initDB()
    logIn(CHEN)
    await sqliteHelper.initDB()
    expect(await mirroredIds()).toEqual([3])
  })

  it('loads all questions, also if one is already stored for another user', async () => {
    uploaded = [question(1)]
    await sqliteHelper.initDB()
    logIn(CHEN)
    // The id is the primary key of the table, so question 1 cannot get a second row. `saveRow`
    // updates the existing row, which then belongs to the second user, and its INSERT adds
    // nothing.
    uploaded = [question(1, { userId: CHEN }), question(2, { userId: CHEN })]
    await sqliteHelper.initDB()
    expect(await mirroredIds()).toEqual([2, 1])
  })

  it('leaves out a broken record, but stores the others in the same reply', async () => {
    // The missing bank is bound as null, and `write` leaves out a record with a null while it
    // stores the rest.
    uploaded = [question(1), question(2, { userUploadId: undefined }), question(3)]
    await sqliteHelper.initDB()
    expect(await mirroredIds()).toEqual([3, 1])
  })

  it('stops when the service always sends the same page', async () => {
    // The first reply raises the highest id from 0 to 20. The second raises it no further, so
    // there is no third request.
    answerAlways(questions(20))
    await sqliteHelper.initDB()
    expect(asked).toHaveBeenCalledTimes(2)
  })

  it('stops when another user has logged in meanwhile', async () => {
    // The page that was under way is still stored, but `readLatest` then sees a different user and
    // returns null, which ends the copying.
    answerAlways(questions(20), () => logIn(CHEN))
    await sqliteHelper.initDB()
    expect(asked).toHaveBeenCalledTimes(1)
  })

  it('runs only once at a time, and runs again after a failure', async () => {
    const close = vi.spyOn(engine, 'close')
    // A text has no `map`, so the copying throws. The second call has already returned at
    // `isRefreshQuest`, hence the single `close`; the flag is reset in `finally`, which lets the
    // later call run.
    answerAlways('no list')
    await Promise.all([sqliteHelper.initDB(), sqliteHelper.initDB()])
    expect(asked).toHaveBeenCalledTimes(1)
    expect(close).toHaveBeenCalledTimes(1)

    answerAlways([question(1)])
    await sqliteHelper.initDB()
    expect(await mirroredIds()).toEqual([1])
  })
})

describe('queries', () => {
  // The wildcards are escaped: `a_b` is searched as `a/_b` and so does not find `变量axb`. Capitals
  // do not matter to LIKE, which is why it finds `A_b`.
  it.each([
    ['50%', ['涨了50%吗']],
    ['a_b', ['变量A_b']],
    ['1/2', ['[1/2]与(x)']],
    ['[1/2]与(', ['[1/2]与(x)']],
    ['it\'s', ['it\'s “so”']],
    ['对吗?', ['这样对吗？']],
    ['a<b', ['若a＜b']],
    ['吗', ['这样对吗？', '涨了50%吗']],
    ['\' OR 1=1 --', []],
    ['', ['若a＜b', '这样对吗？', 'it\'s “so”', '[1/2]与(x)', '变量axb', '变量A_b', '涨了50%吗']],
  ])('searches literally for all characters of %j', async (keyword, titles) => {
    uploaded = ['涨了50%吗', '变量A_b', '变量axb', '[1/2]与(x)', 'it\'s “so”', '这样对吗?', '若a＜b']
      .map((title, at) => question(at + 1, { title }))
    // Lies in another bank, so it must not appear even when the keyword is empty.
    uploaded.push(question(9, { userUploadId: 32 }))
    await sqliteHelper.initDB()
    const found = await sqliteHelper.queryQuest('list', { ...all, keyword })
    expect(found.map(({ title }) => title)).toEqual(titles)
  })

  it('returns pages with the newest questions first, from a bank or by ids', async () => {
    uploaded = [...questions(15), question(16, { userId: CHEN })]
    await sqliteHelper.initDB()
    const page = { pageNum: 2, pageSize: 10 }
    const idsOf = (rows: UserQuestion[]) => rows.map(({ id }) => id)
    // Page 2 skips the ten newest of the 15 questions, 15 to 6, and returns the remaining five.
    expect(idsOf(await sqliteHelper.queryQuest('list', { ...all, ...page }))).toEqual([5, 4, 3, 2, 1])
    expect(idsOf(await sqliteHelper.queryQuest('photo', { ids: [2, 12, 16], pageNum: 1, pageSize: 10 }))).toEqual([12, 2])
    // An empty list becomes `IN ()`, which SQLite accepts and which matches no row.
    expect(await sqliteHelper.queryQuest('photo', { ids: [], pageNum: 1, pageSize: 10 })).toEqual([])
  })
})

describe('records of downloads', () => {
  const course = { courseId: 5, userId: LIN, name: '护理学', imgUrl: '', videoNum: 12, lecturerNames: '', expireDate: 1714525387000, chapterJson: '[]' }
  const video = { vid: 'v1', userId: LIN, chapterId: 50, courseId: 5, title: '第一讲', addDate: 1714525387000 }

  it('keeps one row for each course and user', async () => {
    // The table has no unique key. One row remains only because each save tries an UPDATE first
    // and inserts only where no row with the key exists.
    await Promise.all([sqliteHelper.saveDownCourse(course), sqliteHelper.saveDownCourse({ ...course, name: '护理学（新）' })])
    await sqliteHelper.saveDownCourse({ ...course, userId: CHEN })
    expect(await sqliteHelper.getDownCourses(LIN)).toEqual([{ ...course, name: '护理学（新）', expireDate: '1714525387000' }])
    expect(await sqliteHelper.getDownCourse('5', CHEN)).toMatchObject({ courseId: 5, name: '护理学' })
    expect(await sqliteHelper.getDownCourse(6, LIN)).toEqual({})
  })

  it('keeps one row for each video, user and lesson, with its first date', async () => {
    await sqliteHelper.saveDownVideo({ ...video, downStatus: 'ready' })
    await sqliteHelper.saveDownVideo({ ...video, chapterId: 51 })
    // The new `addDate` is passed only to the INSERT, which adds nothing here, so the stored date
    // stays.
    await sqliteHelper.saveDownVideo({ ...video, downStatus: 'finished', progress: 100, addDate: 1 })
    expect(await sqliteHelper.getDownVideosByCourseId('5', LIN)).toMatchObject([
      { chapterId: 50, downStatus: 'finished', progress: 100, addDate: '1714525387000' },
      { chapterId: 51, downStatus: '', progress: 0 },
    ])

    expect(await sqliteHelper.deleteDownVideo(video)).toBe(true)
    expect(await sqliteHelper.getDownVideos(LIN)).toMatchObject([{ chapterId: 51 }])
  })

  it('refuses a record without a course, which could not be found again', async () => {
    // The null is bound in the INSERT only, but `write` drops a record with all its statements, so
    // no UPDATE runs either.
    expect(await sqliteHelper.saveDownVideo({ ...video, courseId: undefined! })).toBe(false)
    expect(await sqliteHelper.getDownVideos(LIN)).toEqual([])
  })
})
