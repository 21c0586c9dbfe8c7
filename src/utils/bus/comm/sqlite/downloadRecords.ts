import { buildSql, equal, saveRow, select, write } from './statements'

/** Milliseconds since 1970. The database returns them as text. */
type Millis = string | number

export interface DownCourse {
  courseId: number
  /** 0: the user was not logged in. */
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
  /** Id of the lesson. */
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

/** The fields that a video needs to be stored, and any others. */
export type SavedVideo = VideoKey & Pick<DownVideo, 'courseId' | 'title'> & Partial<DownVideo>

const keyOf = ({ vid, userId, chapterId }: VideoKey) => ({ vid, userId, chapterId })

/** Records of the courses and videos that were downloaded. */
export const downloadRecords = {
  /** Returns an empty record when the course is not stored. */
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

  /** Whether any account on this phone has downloaded the video. */
  hasDownVideo: async (vid: string) => (await select('SELECT vid FROM t_down_video WHERE vid = ?', [vid])).length > 0,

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
