import { indexedStores } from './indexedStore'

const inStore = indexedStores('videos', ['pieces'])

const piecesOf = (vid: string) => IDBKeyRange.bound([vid, 0], [vid, Infinity])

/** Downloaded videos. Each is stored in the pieces in which it arrived, so that an interrupted download loses none of them. */
export const videoFiles = {
  /** Returns the part of the video that has been downloaded so far. */
  async read(vid: string): Promise<Blob> {
    const pieces = await inStore<Blob[]>('pieces', 'readonly', store => store.getAll(piecesOf(vid)))
    return new Blob(pieces, { type: 'video/mp4' })
  },

  /** Throws a "QuotaExceededError" when the phone is full. */
  async write(vid: string, offset: number, piece: Blob) {
    await inStore('pieces', 'readwrite', store => store.put(piece, [vid, offset]))
  },

  remove: (vid: string) => inStore('pieces', 'readwrite', store => store.delete(piecesOf(vid))),
}
