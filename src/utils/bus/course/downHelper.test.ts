/*
 * Checks that only valid courses are shown, that records belong to one user, and that a video is
 * queued once. Every test starts logged out, so rows are saved for user 0 until a login changes
 * the id. The clock stands still, so the expiry limit can be tested to the millisecond.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { videoDownloads } from '@/shell/videoDownloads'
import { sqliteHelper } from '@/utils/bus/comm/sqliteHelper'
import { $cache } from '@/utils/cache/userCache'
import { downHelper } from './downHelper'

// uses the real engine without its worker; the database file is in memory here
vi.mock('@/shell/database', async () => ({ database: (await import('@/shell/database.worker')).engine }))

const NOW = 1714525387000
const course = { courseId: 5, name: '护理学', imgUrl: '', videoNum: 12, lecturerNames: '', chapterJson: '[]' }

beforeEach(async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  vi.useFakeTimers({ toFake: ['Date'], now: NOW })
  $cache.loginOut()
  await sqliteHelper.initDB()
  return () => vi.useRealTimers()
})

// A course is still valid at the very millisecond of its expiry date. An empty date becomes 0 as a
// number, so it counts as expired.
it.each([
  [NOW, true],
  [NOW - 1, false],
  ['', false],
])('shows a course with the expiry date %j: %s', async (expireDate, isShown) => {
  await downHelper.saveDownCourse({ ...course, expireDate })
  expect(await downHelper.getDownCourses()).toHaveLength(isShown ? 1 : 0)
  expect(await downHelper.getDownCourse('5')).toEqual(isShown ? expect.objectContaining(course) : {})
})

it('keeps the videos of each user apart, also of users without a login', async () => {
  const video = { vid: 'v1', courseId: 5, chapterId: 50, title: '第一讲' }
  await downHelper.saveDownVideo(video)
  $cache.setUserInfo({ userId: 7, token: 't' })
  expect(await downHelper.getDownVideos()).toEqual([])

  // Saving writes the current user's id into the object passed in, so the 0 from the first save
  // becomes 7 here.
  await downHelper.saveDownVideo(video)
  await downHelper.deleteDownVideo(video)
  $cache.loginOut()
  expect(await downHelper.getDownVideosByCourseId(5)).toMatchObject([{ vid: 'v1', userId: 0 }])
})

// The third call finds both videos in the list and the fourth is empty, so only two of the four
// reach addDownloader.
it('adds only videos that are not in the download list', async () => {
  const add = vi.spyOn(videoDownloads, 'addDownloader')
  const item = (vid: string) => ({ vid, level: 1 })
  downHelper.addDown([item('a')])
  downHelper.addDown([item('a'), item('b')])
  downHelper.addDown([item('a'), item('b')])
  downHelper.addDown([])
  expect(add.mock.calls.map(([{ downloadArr }]) => downloadArr)).toEqual([[item('a')], [item('b')]])
})
