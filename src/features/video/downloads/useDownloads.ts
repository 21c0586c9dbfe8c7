import { reactive, ref, shallowRef } from 'vue'
import { onHide, onShow, usePage } from '@/shell/page'
import type { DownloadProgress } from '@/shell/videoDownloads'
import type { DownVideo } from '@/utils/bus/comm/sqlite/downloadRecords'
import { downHelper } from '@/utils/bus/course/downHelper'
import type { DownloadRow } from './downloadRows'
import { isFinished, speedOf, upToDate } from './downloadRows'

/** The downloads on a page. They are read each time the page shows, and updated while it is visible and a download is unfinished. */
export function useDownloads(readRows: () => Promise<DownVideo[]>) {
  const { isTop } = usePage()
  const rows = shallowRef<DownloadRow[]>([])
  const isLoad = ref(false)
  let isListen = false

  function listen(wanted: boolean) {
    if (wanted === isListen) return

    isListen = wanted
    if (wanted) downHelper.setListen(refresh)
    else downHelper.clearListen()
  }

  async function show(stored: DownVideo[]) {
    rows.value = await upToDate(stored)
    listen(isTop() && rows.value.some(row => row.isExist && !isFinished(row)))
  }

  /** Called for each report, and at once after a start or a pause. */
  const refresh = (report: DownloadProgress = {}) =>
    show(rows.value.map(row => ({ ...row, speed: speedOf(row, report[row.vid]?.downloadPercentage) })))

  async function reload() {
    await show(await readRows())
    isLoad.value = true
  }

  onShow(reload)
  onHide(() => listen(false))

  return reactive({ rows, isLoad, refresh, reload })
}
