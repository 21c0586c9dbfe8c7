import { computed, shallowRef, watch } from 'vue'
import { Course } from '@/api'
import type { CourseDetail } from '@/api/course'
import { SUB_ACCOUNT } from '@/api/course'
import type { DownloadAuths } from '@/api/video'
import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { brand } from '@/config/brand'
import { downHelper } from '@/utils/bus/course/downHelper'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { mayDownload } from './mayDownload'
import type { OfflineChapterNode } from './offlineCourse'
import { expiryOf } from './offlineCourse'
import { useDownloads } from './useDownloads'

/** The quality with the smallest file. */
const LEVEL = 1

/** The lessons of a course that can be downloaded or have been, and functions to download more. */
export function useCourseDownloads(detail: () => CourseDetail, tree: () => OfflineChapterNode[]) {
  const dialog = useDialog()
  const playBLWAuths = shallowRef<DownloadAuths>({})

  const downloads = useDownloads(async () => {
    const { courseId } = await downHelper.getDownCourse(detail().course.id)
    return courseId ? downHelper.getDownVideosByCourseId(courseId) : []
  })

  // after a login or a purchase there is a new `detail`, and the user may download other lessons
  watch(detail, async (current, _, onOvertaken) => {
    const { course } = current
    const wouldLast = expiryOf(current) > Date.now() // a trial lesson would expire at once, so the user could neither play nor delete it
    if (!brand.offersDownloads || course.platId === SUB_ACCOUNT || !wouldLast) return void (playBLWAuths.value = {})

    let isCurrent = true
    onOvertaken(() => isCurrent = false)
    const auths = await $req.getData(Course.PLAY_BLW_AUTHS, { courseId: course.id })
    if (isCurrent && auths) playBLWAuths.value = auths
  }, { immediate: true })

  const rowOf = (lessonId: number) => downloads.rows.find(({ chapterId }) => chapterId === lessonId)

  function saveDownCourse() {
    const { id: courseId, name, imgUrl = '', videoNum = 0, lecturerNames = '' } = detail().course
    const chapterJson = JSON.stringify(tree())
    return downHelper.saveDownCourse({ courseId, name, imgUrl, videoNum, lecturerNames, chapterJson, expireDate: expiryOf(detail()) })
  }

  // after a renewal, the lessons on the phone can be played again
  watch([detail, tree], async () => {
    const { length } = await downHelper.getDownVideosByCourseId(detail().course.id)
    if (length && tree().length && await saveDownCourse()) await downloads.reload()
  }, { immediate: true })

  async function queueLesson(chapterId: number) {
    const { vid, videoTitle: title } = playBLWAuths.value[chapterId]
    const row = { courseId: detail().course.id, chapterId, title, vid, downStatus: 'ready', progress: 0, addDate: Date.now() }
    if (!await downHelper.saveDownVideo(row)) return false

    downHelper.addDown([{ vid, level: LEVEL }])
    downHelper.startDown(vid)
    return true
  }

  const { run: queue } = useBusy(async (lessonIds: number[], doneText?: string) => {
    const missing = lessonIds.filter(id => playBLWAuths.value[id] && !rowOf(id))
    if (missing.length && !await mayDownload(dialog)) return

    const isQueued = await saveDownCourse() && (await Promise.all(missing.map(queueLesson))).every(Boolean)
    await downloads.reload()
    if (!isQueued) layer.info('加入下载任务失败，请重试')
    else if (doneText) layer.info(doneText)
  })

  return {
    playBLWAuths,
    count: computed(() => downloads.rows.length),
    rowOf,
    downVideo: (lessonId: number) => queue([lessonId]),
    downAllVideo: () => queue(Object.keys(playBLWAuths.value).map(Number), '视频已全部加入下载任务'),
  }
}
