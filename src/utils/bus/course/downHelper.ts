import { Course } from '@/api'
import { SUB_ACCOUNT } from '@/api/course'
import { log } from '@/shell/log'
import type { DownloadItem, DownloadProgress } from '@/shell/videoDownloads'
import { videoDownloads } from '@/shell/videoDownloads'
import type { DownCourse, SavedVideo } from '@/utils/bus/comm/sqlite/downloadRecords'
import { sqliteHelper } from '@/utils/bus/comm/sqliteHelper'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { findCloudVideo } from './videoCloud'

/** A course without a date counts as expired. */
const isValid = ({ expireDate }: Partial<DownCourse>) => Number(expireDate) >= Date.now()

/** Only logs the answer, because no caller waits for it. */
const logAnswer = (call: string, answer: Promise<unknown>) =>
  void answer.then(answer => log.debug(`downloadModule.${call}`, answer))

/** A download needs the same permission as watching the lesson, so it is refused when the user's right has expired. */
videoDownloads.locateBy(async ({ vid, level }) => {
  const row = (await sqliteHelper.getDownVideos($cache.getUserId())).find(row => row.vid === vid)
  const auth = row && await $req.getData(Course.PLAY_AUTH, { chapterId: row.chapterId, youke: 'N' })
  if (!auth) return null

  const video = await findCloudVideo({ vid, ts: auth.ts, sign: auth.token, isSecondAccount: auth.otherData?.platId === SUB_ACCOUNT })
  if (typeof video === 'string') return null

  const { title, duration, levels } = video
  return { title, duration, ...levels[level - 1] ?? levels[0] }
})

/** The current user's downloads: the records of courses and videos, and the module that stores the files. */
export const downHelper = {
  saveDownCourse: (course: Omit<DownCourse, 'userId'>) =>
    sqliteHelper.saveDownCourse(Object.assign(course, { userId: $cache.getUserId() })),

  /** Returns an empty record if there is no such course, or if the user may no longer watch it. */
  async getDownCourse(courseId: number | string): Promise<Partial<DownCourse>> {
    const course = await sqliteHelper.getDownCourse(courseId, $cache.getUserId())
    return isValid(course) ? course : {}
  },

  getDownCourses: async () => (await sqliteHelper.getDownCourses($cache.getUserId())).filter(isValid),

  saveDownVideo: (video: Omit<SavedVideo, 'userId'>) =>
    sqliteHelper.saveDownVideo(Object.assign(video, { userId: $cache.getUserId() })),

  deleteDownVideo: (video: { vid: string, chapterId: number }) =>
    sqliteHelper.deleteDownVideo(Object.assign(video, { userId: $cache.getUserId() })),

  getDownVideosByCourseId: (courseId: number | string) => sqliteHelper.getDownVideosByCourseId(courseId, $cache.getUserId()),
  getDownVideos: () => sqliteHelper.getDownVideos($cache.getUserId()),

  /** Adds the videos that are not in the download list yet. */
  addDown(items: DownloadItem[]) {
    const downloadArr = items.filter(item => !videoDownloads.isVideoExist(item).exist)
    if (downloadArr.length) logAnswer('addDownloader', videoDownloads.addDownloader({ downloadArr }))
  },

  startDown: (vid: string) => logAnswer('startDownloader', videoDownloads.startDownloader({ vid })),
  stopDown: (vid: string) => logAnswer('stopDownloader', videoDownloads.stopDownloader({ vid })),
  deleteVideo: (vid: string) => logAnswer('deleteVideo', videoDownloads.deleteVideo({ vid })),
  getDownList: () => videoDownloads.getDownloadList(),
  startAllDown: () => videoDownloads.startAllDownloader(),
  stopAllDown: () => videoDownloads.stopAllDownloader(),
  deleteAll: () => videoDownloads.deleteAllVideo(),

  /** Reports the progress of all downloads each second. The whole app has only one listener. */
  setListen(listener: (progress: DownloadProgress) => void) {
    videoDownloads.setDownloadCallbackInterval({ seconds: 1 })
    videoDownloads.setListenDownloadStatus(listener)
  },
  clearListen: () => videoDownloads.setListenDownloadStatus(null),
}
