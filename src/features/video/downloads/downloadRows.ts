import type { DownloadListEntry } from '@/shell/videoDownloads'
import type { DownVideo } from '@/utils/bus/comm/sqlite/downloadRecords'
import { downHelper } from '@/utils/bus/course/downHelper'

export interface DownloadRow extends DownVideo {
  /** Whether the phone still has the download. A browser may delete downloads when it runs out of space. */
  isExist: boolean
  /** In bytes per second. */
  speed?: number
}

export const isFinished = ({ downStatus }: DownVideo) => downStatus === 'finished'

/** A stored row, with the present state of its download. */
export function withEntry(row: DownVideo, entry?: DownloadListEntry): DownloadRow {
  if (!entry) return { ...row, isExist: false }

  const { duration, fileSize, progress, status: downStatus, finishDate } = entry
  const title = row.title || entry.title
  return { ...row, isExist: true, title, duration, fileSize, progress, downStatus, finishDate: row.finishDate || finishDate || '' }
}

/** Adds the present state of the downloads to the rows, and stores rows whose state has changed. */
export async function upToDate(rows: DownVideo[]): Promise<DownloadRow[]> {
  const { downloadList } = await downHelper.getDownList()
  const entries = new Map(downloadList.map(entry => [entry.vid, entry]))
  return rows.map((stored) => {
    const row = withEntry(stored, entries.get(stored.vid))
    if (row.downStatus !== stored.downStatus) void downHelper.saveDownVideo(row)
    return row
  })
}

/** Bytes per second, from two reports that arrive a second apart. 0 at the first report, which has nothing to compare with. */
export const speedOf = ({ fileSize, progress: before }: DownVideo, percent = 0) =>
  before > 0 && percent > before && percent < 100 ? fileSize * (percent - before) / 100 : 0
