import { Exam } from '@/api'
import type { PlayAuth } from '@/api/video'
import { PlaySource } from '@/api/video'
import { useBusy } from '@/composables/useBusy'
import { bus } from '@/shell/bus'
import { onHide, usePage, useSubWindow } from '@/shell/page'
import type { VideoOptions } from '@/shell/videoPlayer'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

const videoOptionsOf = ({ playSrc, url, vid, ts, token }: PlayAuth) => ({
  isPolyvVideo: playSrc === PlaySource.cloud,
  videoTitle: '讲解视频',
  isShowFull: false,
  ...playSrc === PlaySource.cloud ? { vid, timestamp: ts, sign: token } : { playSrc: url },
})

interface Options {
  /** Called for a video with a plain address, which then does not play in the video window. */
  playByAddress?: (options: VideoOptions) => unknown
  /** Shown if there is no video and the service gives no reason. */
  noVideo?: string
}

/** Plays the video that explains a question, in the page's video window. */
export function useExplanationVideo(windowId: string, { playByAddress, noVideo = '获取视频失败，请重试！' }: Options = {}) {
  const videoWindow = useSubWindow(windowId)
  const { isTop } = usePage()
  onHide(() => videoWindow.visible = false)

  return useBusy(async (videoId: number) => {
    const { model, resultMsg } = await $req.post(Exam.QUESTION_VIDEO_INFO, { videoId })
    if (!model?.videoInfo) return layer.info(resultMsg || noVideo)
    if (!isTop()) return

    const options = videoOptionsOf(model.videoInfo)
    if (playByAddress && !options.isPolyvVideo) return void playByAddress(options)

    Object.assign(videoWindow, { visible: true, full: true })
    bus.emit('loadVideo', options)
  }).run
}
