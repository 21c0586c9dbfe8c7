/** Who plays a video: the video cloud, or the second vendor. With any other source the video is given by its address. */
export const PlaySource = { cloud: 'BLW', vendor: 'DKY' } as const

/** The leave to watch one video. */
export interface PlayAuth {
  playSrc: string
  vid?: string
  /** The video cloud: until when `token` holds, in milliseconds. */
  ts?: number
  token?: string
  url?: string
  /** What the second vendor asks for, and the platform of the lesson's course. */
  otherData?: { siteid?: string, vc?: string, sdksid?: string, platId?: number }
}

/** The lessons of a course that can be downloaded, by their ids. */
export type DownloadAuths = Record<number, { vid: string, videoTitle: string }>

/** What the video cloud holds under an id. */
export interface CloudVideo {
  title: string
  /** In seconds. */
  duration: number
  /** From the lowest quality, level 1, upwards; sizes in bytes. */
  levels: { url: string, fileSize: number }[]
}
