/** The platforms that play videos. With any other `playSrc`, the video is a file at `url`. */
export const PlaySource = { cloud: 'BLW', vendor: 'DKY' } as const

/** The permission to play one video. */
export interface PlayAuth {
  playSrc: string
  vid?: string
  /** Only for the video cloud: the time until which `token` is valid, in ms since 1970. */
  ts?: number
  token?: string
  url?: string
  /** The parameters of the second vendor, and the `platId` of the lesson's course. */
  otherData?: { siteid?: string, vc?: string, sdksid?: string, platId?: number }
}

/** The lessons of a course that can be downloaded, by their ids. */
export type DownloadAuths = Record<number, { vid: string, videoTitle: string }>

/** A video, as the video cloud describes it. */
export interface CloudVideo {
  title: string
  /** In seconds. */
  duration: number
  /** One file for each quality, the lowest first. Sizes are in bytes. */
  levels: { url: string, fileSize: number }[]
}
