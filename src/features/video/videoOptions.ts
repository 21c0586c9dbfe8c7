import type { PlayAuth } from '@/api/video'
import { PlaySource } from '@/api/video'
import type { VideoOptions } from '@/shell/videoPlayer'

export type { VideoOptions }

/** The options for the video component, taken from the permission to watch a lesson. */
export function lessonOptions({ playSrc, vid, ts, token, url, otherData = {} }: PlayAuth, videoTitle: string): VideoOptions {
  const { siteid = '', vc = '', sdksid = '', platId } = otherData
  switch (playSrc) {
    case PlaySource.cloud:
      return { videoTitle, isPolyvVideo: true, vid, timestamp: ts, sign: token, platId }
    case PlaySource.vendor:
      return { videoTitle, isDkyVideo: true, vid, siteid, vc, sdksid }
    default:
      return { videoTitle, playSrc: url }
  }
}
