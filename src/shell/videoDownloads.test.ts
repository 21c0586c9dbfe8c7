/*
 * Runs the download queue against a fake disk and fake connections, so that a test can stop a
 * video at an exact byte. `startApp` plays a start of the app: it loads the module afresh, while
 * the disk and `localStorage` keep what an earlier start left. A test then feeds bytes with `send`
 * and waits for the list to show the expected states.
 */
import { ReadableStream } from 'node:stream/web'
import type { ReadableStreamDefaultController } from 'node:stream/web'
import { beforeEach, expect, it, vi } from 'vitest'

const FILE = '0123456789'

/** Sizes of the phone's files, which survive a restart, and the largest size that fits on the phone. */
const disk = vi.hoisted(() => ({ files: new Map<string, number>(), room: Infinity }))
const showToast = vi.hoisted(() => vi.fn())

vi.mock('./notice', () => ({ showToast }))
vi.mock('./videoFiles', () => ({
  videoFiles: {
    read: async (vid: string) => ({ size: disk.files.get(vid) ?? 0 }),
    async write(vid: string, offset: number, { size }: Blob) {
      // The queue recognises a full phone by this error name; other errors fail only the one
      // download.
      if (offset + size > disk.room) throw new DOMException('', 'QuotaExceededError')
      disk.files.set(vid, offset + size)
    },
    remove: async (vid: string) => disk.files.delete(vid),
  },
}))

/** The open connections by address. The test decides when bytes arrive and when a connection breaks. */
const lines = new Map<string, { range: string, line: ReadableStreamDefaultController }>()

/**
 * Waits until the bytes are on the fake disk, so the text must fit there. The connection is
 * forgotten before it ends, so that a later wait for this video finds only a new one.
 */
async function send(vid: string, text: string, then?: 'close' | 'error') {
  const { line } = await vi.waitUntil(() => lines.get(vid))
  const before = disk.files.get(vid) ?? 0
  line.enqueue(new TextEncoder().encode(text))
  if (!then) return void await vi.waitUntil(() => disk.files.get(vid) === before + text.length)

  await vi.waitUntil(() => disk.files.get(vid) === before + text.length)
  lines.delete(vid)
  if (then === 'close') line.close()
  else line.error(new TypeError('network error'))
}

async function startApp(...vids: string[]) {
  vi.resetModules()
  lines.clear()
  const { videoDownloads } = await import('./videoDownloads')
  // The id doubles as the address, so `lines` can be searched by video id.
  videoDownloads.locateBy(async ({ vid }) => vid === 'locked' ? null : { url: vid, title: '', duration: 45, fileSize: FILE.length })
  await videoDownloads.addDownloader({ downloadArr: vids.map(vid => ({ vid, level: 1 })) })
  const states = async () => (await videoDownloads.getDownloadList()).downloadList.map(({ status, progress }) => `${status} ${progress}`)
  return { ...videoDownloads, expectStates: (...wanted: string[]) => vi.waitFor(async () => expect(await states()).toEqual(wanted)) }
}

beforeEach(() => {
  localStorage.clear()
  Object.assign(disk, { files: new Map(), room: Infinity })
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  vi.stubGlobal('fetch', async (url: string, { headers, signal }: { headers: { range: string }, signal: AbortSignal }) => ({
    ok: true,
    status: 206,
    body: new ReadableStream({
      start(line) {
        lines.set(url, { range: headers.range, line })
        // Like a real fetch, an abort breaks the open stream; a stopped download would otherwise
        // wait for bytes forever and keep its turn.
        signal.addEventListener('abort', () => line.error(signal.reason))
      },
    }),
  }))
  // Vitest runs the returned function after each test.
  return () => vi.unstubAllGlobals()
})

it('continues from the same byte when it is started again after a restart', async () => {
  let module = await startApp('a')
  module.startAllDownloader()
  await send('a', '0123')
  await module.expectStates('downloading 40')
  expect(await module.fileOf('a')).toBeNull()

  // The task was stored as "downloading" and loads as "stopped". Its stored file size still
  // matches, so the 4 bytes are kept and the next request begins at byte 4.
  module = await startApp()
  await module.expectStates('stopped 40')
  void module.startDownloader({ vid: 'a' })
  expect(await vi.waitUntil(() => lines.get('a')?.range)).toBe('bytes=4-')
  await send('a', '456789', 'close')
  await module.expectStates('finished 100')
  expect(await module.fileOf('a')).toEqual({ size: FILE.length })
})

it('downloads two videos at a time, and starts the next one when a video is paused or deleted', async () => {
  const module = await startApp('a', 'b', 'c', 'd')
  module.startAllDownloader()
  await send('a', '01')
  await send('b', '012')
  await module.expectStates('downloading 20', 'downloading 30', 'waiting 0', 'waiting 0')

  // Each of these frees one of the two turns, which go to "c" and "d". Stopping keeps the 2 bytes
  // of "a"; deleting removes the file of "b".
  void module.stopDownloader({ vid: 'a' })
  await module.deleteVideo({ vid: 'b' })
  await module.expectStates('stopped 20', 'downloading 0', 'downloading 0')
  expect([...disk.files]).toEqual([['a', 2]])
})

it.each(['error', 'close'] as const)('fails when the connection ends early (%s), and keeps the bytes that have arrived', async (end) => {
  const module = await startApp('a', 'locked')
  module.startAllDownloader()
  // 5 of 10 bytes make 50 percent. "locked" has no address, so it fails without opening a
  // connection.
  await send('a', '01234', end)
  await module.expectStates('failed 50', 'failed 0')
})

it('tells the user that the phone is full, and stops the other downloads', async () => {
  disk.room = 4
  const module = await startApp('a', 'b', 'c')
  module.startAllDownloader()
  await send('a', '0123')
  // 4 + 3 bytes exceed the room of 4. `send` is no use here, as it would wait for a write that
  // never succeeds.
  lines.get('a')!.line.enqueue(new Uint8Array(3))
  // "b" was already running and "c" was waiting for a turn; both are stopped, while "a" stays
  // failed.
  await module.expectStates('failed 40', 'stopped 0', 'stopped 0')
  expect(showToast).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ title: expect.stringContaining('存储空间不足') }))
})
