import { Exam } from '@/api'
import type { QuestionVideo } from '@/api/attempt'
import { useBusy } from '@/composables/useBusy'
import { bus } from '@/shell/bus'
import { useSubWindow } from '@/shell/page'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

const VIDEO_CLOUD = 'BLW'

const videoOptionsOf = ({ playSrc, url, vid, ts, token }: QuestionVideo) => ({
  isPolyvVideo: playSrc === VIDEO_CLOUD,
  videoTitle: '讲解视频',
  isShowFull: false,
  ...playSrc === VIDEO_CLOUD ? { vid, timestamp: ts, sign: token } : { playSrc: url },
})

/** Plays the video that explains a question in the page's video window. */
export function useExplanationVideo(windowId: string) {
  const videoWindow = useSubWindow(windowId)

  return useBusy(async (videoId: number) => {
    const { model, resultMsg } = await $req.post(Exam.QUESTION_VIDEO_INFO, { videoId })
    if (!model?.videoInfo) return layer.info(resultMsg || '获取视频失败，请重试！')

    Object.assign(videoWindow, { visible: true, full: true })
    bus.emit('loadVideo', videoOptionsOf(model.videoInfo))
  }).run
}
