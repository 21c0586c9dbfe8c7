import type { DownloadRow } from '@/features/video/downloads/downloadRows'
import { isFinished } from '@/features/video/downloads/downloadRows'

const UNITS: [letter: string, bytes: number][] = [['G', 1024 ** 3], ['M', 1024 ** 2], ['K', 1024]]

/** Writes a number of bytes as a text such as "1.50K" or "100.0M". */
export function formatSize(size: number) {
  const [letter, bytes] = UNITS.find(([, bytes]) => size > bytes) ?? ['B', 1]
  const exact = (size / bytes).toFixed(2)
  return (exact.length > 5 ? (size / bytes).toFixed(1) : exact) + letter
}

export const isPlayable = (row: DownloadRow) => row.isExist && isFinished(row)

/** Whether a download is under way or waits for its turn. */
export const isRunning = ({ isExist, downStatus }: DownloadRow) => isExist && ['downloading', 'waiting'].includes(downStatus)

export function stateText({ isExist, downStatus, fileSize }: DownloadRow) {
  if (!isExist) return '未开始'

  switch (downStatus) {
    case 'downloading': return fileSize ? formatSize(fileSize) : '正在下载'
    case 'stopped': return '暂停下载'
    case 'failed': return '下载失败'
    default: return '等待下载'
  }
}

/** The videos of the two tabs: those still to download, the latest first, and those downloaded, the earliest first. */
export const inTabs = (rows: DownloadRow[]) => [
  rows.filter(row => !isPlayable(row)).sort((one, other) => Number(other.addDate) - Number(one.addDate)),
  rows.filter(isPlayable).sort((one, other) => Number(one.finishDate) - Number(other.finishDate)),
]
