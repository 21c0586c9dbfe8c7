import { storage } from './storage'

export interface DownloadItem {
  /** The video cloud's id. */
  vid: string
  level: number
}

export interface DownloadListEntry extends DownloadItem {
  title: string
  /** In seconds. */
  duration: number
  /** In bytes. */
  fileSize: number
  /** In percent. */
  progress: number
}

type DownloadStatus = 'ready' | 'downloading' | 'stopped' | 'finished'

/** By video id. */
export type DownloadProgress = Record<string, { downloadStatus: DownloadStatus, downloadPercentage: number }>

interface Task extends DownloadListEntry {
  status: DownloadStatus
  isReported: boolean
}

const STORED = 'phone_video_downloads'

/** No file stands behind a video here: each counts as a lesson of this size, and comes in these steps. */
const LESSON = { title: '', duration: 1800, fileSize: 80 * 1024 * 1024 }
const STEP = { percent: 5, ms: 500 }

let tasks = storage.get<Task[]>(STORED) ?? []
const withId = (vid: string) => tasks.filter(task => task.vid === vid)
const isHeld = (vid: string) => withId(vid).length > 0

let stepTimer: number | undefined
let reportTimer: number | undefined
let reportSeconds = 1

/** Keeps the tasks for the next run, and the steps going while a video is under way. */
function keep() {
  storage.set(STORED, tasks)
  if (tasks.some(({ status }) => status === 'downloading')) {
    stepTimer ??= window.setInterval(step, STEP.ms)
  } else {
    clearInterval(stepTimer)
    stepTimer = undefined
  }
}

function step() {
  for (const task of tasks.filter(({ status }) => status === 'downloading')) {
    task.progress += STEP.percent
    if (task.progress >= 100) task.status = 'finished'
    task.isReported = false
  }
  keep()
}

function setStatus(status: DownloadStatus, meant = tasks) {
  for (const task of meant) {
    if (task.status !== 'finished') Object.assign(task, { status, isReported: false })
  }
  keep()
}

/** A finished video is told once, also to a listener that came later, so that its date of arrival stays. */
function takeNews(): DownloadProgress {
  const news = tasks.filter(({ isReported }) => !isReported)
  for (const task of news) task.isReported = true
  if (news.length) keep()
  return Object.fromEntries(news.map(({ vid, status, progress }) =>
    [vid, { downloadStatus: status, downloadPercentage: progress }]))
}

// what the end of the last run cut off waits for its next start
setStatus('stopped', tasks.filter(({ status }) => status === 'downloading'))

/** The video cloud's download module, played. Its calls answer whether it knew the video. */
export const videoDownloads = {
  isVideoExist: ({ vid }: DownloadItem) => ({ exist: isHeld(vid) }),

  async addDownloader({ downloadArr }: { downloadArr: DownloadItem[] }) {
    tasks.push(...downloadArr.map(item => ({ ...LESSON, ...item, progress: 0, status: 'ready' as const, isReported: false })))
    keep()
    return { isSuccess: true }
  },

  async startDownloader({ vid }: { vid: string }) {
    setStatus('downloading', withId(vid))
    return { isSuccess: isHeld(vid) }
  },

  async stopDownloader({ vid }: { vid: string }) {
    setStatus('stopped', withId(vid))
    return { isSuccess: isHeld(vid) }
  },

  async deleteVideo({ vid }: { vid: string }) {
    const isSuccess = isHeld(vid)
    tasks = tasks.filter(task => task.vid !== vid)
    keep()
    return { isSuccess }
  },

  getDownloadList: async (): Promise<{ downloadList: DownloadListEntry[] }> => ({
    downloadList: tasks.map(({ vid, level, title, duration, fileSize, progress }) =>
      ({ vid, level, title, duration, fileSize, progress })),
  }),

  startAllDownloader: () => setStatus('downloading'),
  stopAllDownloader: () => setStatus('stopped'),

  deleteAllVideo() {
    tasks = []
    keep()
  },

  /** For the next listener. */
  setDownloadCallbackInterval({ seconds }: { seconds: number }) {
    reportSeconds = seconds
  },

  /** The one listener of the app takes the place of the one before; it hears of all news at the interval. */
  setListenDownloadStatus(listener: ((progress: DownloadProgress) => void) | null) {
    clearInterval(reportTimer)
    if (listener) reportTimer = window.setInterval(() => listener(takeNews()), reportSeconds * 1000)
  },
}
