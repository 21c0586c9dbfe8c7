/** Gives access to videos. This area does not check users: other areas call it only for users who may watch the video. */
import type { PlayAuth } from '@/api/video'
import { SUB_ACCOUNT } from '@/api/course'
import { PlaySource } from '@/api/video'
import { addresses } from '../../addresses'
import type { Film } from '../../content/films'
import { HEIGHTS } from '../../content/films'
import type { Call } from '../../http/answer'
import { ticketFor } from './tickets'

export interface Video {
  /** The id of the lesson or the question. Several can show the same film, but each is downloaded and continued separately. */
  id: number | string
  film: Film
  /** Where the video is stored; without it, in the video cloud. */
  source?: 'BLW' | 'DKY' | 'MP4'
  platId?: number
}

/** Our name at the second vendor. */
export const VENDOR_SITE = 'examapp'

/** The end of the cloud's id for a video that is stored under the second account. */
const SECOND_ACCOUNT = '-b'

export const accountOf = (vid: string) => vid.endsWith(SECOND_ACCOUNT) ? 1 : 0

export const vidOf = ({ id, film, platId }: Video) => `${film.name}-${id}${platId === SUB_ACCOUNT ? SECOND_ACCOUNT : ''}`

export const handoutOf = (vid: string) => `handout of ${vid}`

export const fileAddress = (vid: string, file: string, { ts, sign }: { ts: number | string, sign: string }, { origin }: Call) =>
  `${addresses(origin).videos}/${vid}/${file}?ts=${ts}&sign=${sign}`

export function playInfo(video: Video, call: Call): PlayAuth {
  const { source: playSrc = PlaySource.cloud, platId } = video
  const vid = vidOf(video)
  const ticket = ticketFor(vid)
  switch (playSrc) {
    case PlaySource.cloud:
      return { playSrc, vid, ts: ticket.ts, token: ticket.sign, otherData: { platId } }
    case PlaySource.vendor:
      return { playSrc, vid, otherData: { siteid: VENDOR_SITE, vc: ticket.sign, sdksid: String(ticket.ts), platId } }
    default:
      return { playSrc, url: fileAddress(vid, `${HEIGHTS.length}.mp4`, ticket, call) }
  }
}

/** The address of the film's slides as a PDF. Its ticket does not open the video. */
export const handoutAddress = (video: Video, call: Call) =>
  fileAddress(vidOf(video), 'handout.pdf', ticketFor(handoutOf(vidOf(video))), call)
