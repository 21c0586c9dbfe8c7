/** What other areas hand to somebody whose right they have checked: nothing here asks who that is. */
import type { PlayAuth } from '@/api/video'
import { SUB_ACCOUNT } from '@/api/course'
import { PlaySource } from '@/api/video'
import { addresses } from '../../addresses'
import type { Film } from '../../content/films'
import { HEIGHTS } from '../../content/films'
import type { Call } from '../../http/answer'
import { ticketFor } from './tickets'

export interface Video {
  /** Of the lesson or the question: videos that show the same film are still downloaded and resumed apart. */
  id: number | string
  film: Film
  /** The video cloud, unless another is named. */
  source?: 'BLW' | 'DKY' | 'MP4'
  platId?: number
}

/** Who we are to the second vendor. */
export const VENDOR_SITE = 'examapp'

/** The cloud tells by its end under which account a video lies. */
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

/** The slides of the film as a PDF. Its ticket does not open the video. */
export const handoutAddress = (video: Video, call: Call) =>
  fileAddress(vidOf(video), 'handout.pdf', ticketFor(handoutOf(vidOf(video))), call)
