import { log } from './log'
import { onNetworkChange } from './network'
import { showToast } from './notice'
import { storage } from './storage'
import { videoFiles } from './videoFiles'
import { transfer } from './videoTransfer'

export interface DownloadItem {
  /** The video cloud's id. */
  vid: string
  level: number
}

interface VideoFacts {
  title: string
  /** In seconds. */
  duration: number
  /** In bytes. */
  fileSize: number
}

/** "ready" has never been started. "waiting" has been started, but other downloads come first. */
type DownloadStatus = 'ready' | 'waiting' | 'downloading' | 'stopped' | 'failed' | 'finished'

export interface DownloadListEntry extends DownloadItem, VideoFacts {
  /** In percent. */
  progress: number
  status: DownloadStatus
  /** Timestamp of the end of the download. */
  finishDate?: number
}

/** The state of each download, by video id. */
export type DownloadProgress = Record<string, { downloadStatus: DownloadStatus, downloadPercentage: number }>

/** Finds the current address of a video. Addresses expire, so each start asks again. Returns null if the video is not available. */
export type Locate = (item: DownloadItem) => Promise<VideoFacts & { url: string } | null>

const STORED = 'phone_video_tasks'
const AT_ONCE = 2

let tasks = storage.get<DownloadListEntry[]>(STORED, Array.isArray) ?? []
const withId = (vid: string) => tasks.filter(task => task.vid === vid)
const inStatus = (...wanted: DownloadStatus[]) => tasks.filter(({ status }) => wanted.includes(status))
const isHeld = (vid: string) => withId(vid).length > 0

/** The running downloads, by video id. A stopped one stays here until its last write has ended, so that two never write the same file. */
const runs = new Map<string, { stop: AbortController, end: Promise<void> }>()

let locate: Locate = async () => null
let reportTimer: number | undefined
let reportSeconds = 1

const keep = () => storage.set(STORED, tasks)

function setStatus(status: DownloadStatus, meant: DownloadListEntry[]) {
  for (const task of meant.filter(({ status }) => status !== 'finished')) {
    task.status = status
    if (status === 'stopped') runs.get(task.vid)?.stop.abort()
  }
  takeTurns()
}

const start = (meant: DownloadListEntry[]) => setStatus('waiting', meant.filter(({ status }) => status !== 'downloading'))

function takeTurns() {
  const next = inStatus('waiting').filter(({ vid }) => !runs.has(vid)).slice(0, AT_ONCE - runs.size)
  for (const task of next) {
    const stop = new AbortController()
    task.status = 'downloading'
    const end = download(task, stop.signal).catch(error => giveUp(task, error, stop.signal)).then(() => {
      runs.delete(task.vid)
      takeTurns()
    })
    runs.set(task.vid, { stop, end })
  }
  keep()
}

async function download(task: DownloadListEntry, signal: AbortSignal) {
  const source = await locate(task)
  signal.throwIfAborted()
  if (!source) throw new Error('the video is not to be had')

  const { url, ...facts } = source
  if (facts.fileSize !== task.fileSize) await videoFiles.remove(task.vid) // the stored bytes belong to another file
  Object.assign(task, facts)

  function onProgress(bytes: number) {
    const progress = Math.floor(100 * bytes / task.fileSize)
    if (progress === task.progress) return

    task.progress = progress
    keep()
  }
  await transfer({ vid: task.vid, url, fileSize: task.fileSize, signal, onProgress })
  Object.assign(task, { status: 'finished', finishDate: Date.now() })
}

function giveUp(task: DownloadListEntry, error: Error, signal: AbortSignal) {
  if (signal.aborted) return

  log.debug('a download broke off', error.message)
  task.status = 'failed'
  if (error.name !== 'QuotaExceededError') return

  setStatus('stopped', inStatus('waiting', 'downloading'))
  showToast({ title: '存储空间不足，请清理后再下载', icon: 'none', duration: 3000 })
}

async function remove(meant: DownloadListEntry[]) {
  tasks = tasks.filter(task => !meant.includes(task))
  keep()
  await Promise.all(meant.map(async ({ vid }) => {
    runs.get(vid)?.stop.abort()
    await runs.get(vid)?.end
    await videoFiles.remove(vid).catch(error => log.error('a video could not be deleted', error))
  }))
}

// downloads that were cut off when the app ended wait until the user starts them
setStatus('stopped', inStatus('waiting', 'downloading'))

// failed downloads start again by themselves, but never with mobile data
onNetworkChange(({ networkType }) => ['wifi', 'ethernet', 'unknown'].includes(networkType) && start(inStatus('failed')))

/** The phone's downloads of videos, which survive the end of the app. `isSuccess` is false for videos that are not in the list. */
export const videoDownloads = {
  locateBy(way: Locate) {
    locate = way
  },

  isVideoExist: ({ vid }: { vid: string }) => ({ exist: isHeld(vid) }),

  async addDownloader({ downloadArr }: { downloadArr: DownloadItem[] }) {
    const unknown = { title: '', duration: 0, fileSize: 0, progress: 0, status: 'ready' } as const
    tasks.push(...downloadArr.map(item => ({ ...unknown, ...item })))
    void navigator.storage?.persist() // otherwise the browser may delete the files when it needs space
    return { isSuccess: keep() }
  },

  async startDownloader({ vid }: { vid: string }) {
    start(withId(vid))
    return { isSuccess: isHeld(vid) }
  },

  async stopDownloader({ vid }: { vid: string }) {
    setStatus('stopped', withId(vid))
    return { isSuccess: isHeld(vid) }
  },

  async deleteVideo({ vid }: { vid: string }) {
    const isSuccess = isHeld(vid)
    await remove(withId(vid))
    return { isSuccess }
  },

  getDownloadList: async () => ({ downloadList: tasks.map(task => ({ ...task })) }),

  startAllDownloader: () => start(tasks),
  stopAllDownloader: () => setStatus('stopped', tasks),
  deleteAllVideo: () => remove(tasks),

  /** Returns the video if it is complete on the phone. */
  async fileOf(vid: string): Promise<Blob | null> {
    const task = inStatus('finished').find(task => task.vid === vid)
    const file = task && await videoFiles.read(vid).catch(() => null)
    return file && file.size === task.fileSize ? file : null
  },

  /** Sets the interval for the next listener. */
  setDownloadCallbackInterval({ seconds }: { seconds: number }) {
    reportSeconds = seconds
  },

  /** Sets the app's only listener, in place of an earlier one. At each interval, it gets the progress of all downloads. */
  setListenDownloadStatus(listener: ((progress: DownloadProgress) => void) | null) {
    const report = () => listener?.(Object.fromEntries(tasks.map(({ vid, status, progress }) =>
      [vid, { downloadStatus: status, downloadPercentage: progress }])))
    clearInterval(reportTimer)
    if (listener) reportTimer = window.setInterval(report, reportSeconds * 1000)
  },
}
