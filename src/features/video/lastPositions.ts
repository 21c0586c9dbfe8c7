import { storage } from '@/shell/storage'

const STORED = 'phone_video_positions'
const MOST_VIDEOS = 200
/** In seconds. If the user stops so near the end, the video counts as finished. */
const AS_GOOD_AS_OVER = 3

const read = () => storage.get<[vid: string, seconds: number][]>(STORED, Array.isArray) ?? []

/** The positions where the user has stopped videos from the cloud. */
export const lastPositions = {
  of: (vid: string) => new Map(read()).get(vid) ?? 0,

  keep(vid: string, { position, duration }: { position: number, duration: number }) {
    const others = read().filter(([known]) => known !== vid)
    const own = position < duration - AS_GOOD_AS_OVER ? [[vid, Math.floor(position)]] : []
    storage.set(STORED, [...own, ...others].slice(0, MOST_VIDEOS))
  },
}
