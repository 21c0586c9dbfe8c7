import type { DownloadListEntry } from '@/shell/videoDownloads'
import type { DownVideo } from '@/utils/bus/comm/sqlite/downloadRecords'
import { downHelper } from '@/utils/bus/course/downHelper'

export interface DownloadRow extends DownVideo {
  /** The phone's downloads know the video; a browser that was short of room may have cleared them. */
  isExist: boolean
  /** Bytes in the last second. */
  speed?: number
}

export const isFinished = ({ downStatus }: DownVideo) => downStatus === 'finished'

/** A stored row, with what has become of its download since. */
export function withEntry(row: DownVideo, entry?: DownloadListEntry): DownloadRow {
  if (!entry) return { ...row, isExist: false }

  const { duration, fileSize, progress, status: downStatus, finishDate } = entry
  const title = row.title || entry.title
  return { ...row, isExist: true, title, duration, fileSize, progress, downStatus, finishDate: row.finishDate || finishDate || '' }
}

/** Brings rows up to date, and stores those whose state has changed. */
export async function upToDate(rows: DownVideo[]): Promise<DownloadRow[]> {
  const { downloadList } = await downHelper.getDownList()
  const entries = new Map(downloadList.map(entry => [entry.vid, entry]))
  return rows.map((stored) => {
    const row = withEntry(stored, entries.get(stored.vid))
    if (row.downStatus !== stored.downStatus) void downHelper.saveDownVideo(row)
    return row
  })
}

/** Between two reports, which come a second apart. The first report of a download has nothing to go by. */
export const speedOf = ({ fileSize, progress: before }: DownVideo, percent = 0) =>
  before > 0 && percent > before && percent < 100 ? fileSize * (percent - before) / 100 : 0
