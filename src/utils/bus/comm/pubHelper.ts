import { brand } from '@/config/brand'
import { networkType, onNetworkChange } from '@/shell/network'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'

const isUnmetered = (type?: string) => type === 'wifi' || type === 'ethernet'

const loadDatabase = () => import('./sqliteHelper')

let stopWatching = () => {}

/** Stops the downloads when the phone changes from Wi-Fi to mobile data, but not when the connection is lost. */
function watchNetwork() {
  networkType().then(type => globalData.networkType = type)
  stopWatching = onNetworkChange(async ({ isConnected, networkType }) => {
    if (!isConnected) return

    const leavesWifi = isUnmetered(globalData.networkType) && !isUnmetered(networkType)
    globalData.networkType = networkType
    if (leavesWifi) {
      const { downHelper } = await import('@/utils/bus/course/downHelper')
      downHelper.stopAllDown()
    }
  })
}

/** Functions that run when the phone starts, shows or ends the app. */
export const pubHelper = {
  startApp() {
    $cache.initCache()
    $cache.setStorageSync('Comm.Rec_Doc_STATE', '0')
    if (brand.stopsDownloadsOffWifi) watchNetwork()
  },

  /** Opens the local database and updates the copy of the user's own questions. No page waits for this. */
  async fillDatabase() {
    const { sqliteHelper } = await loadDatabase()
    await sqliteHelper.initDB()
  },

  showApp: () => $cache.setHotCache(true),

  async exitApp() {
    stopWatching()
    const { sqliteHelper } = await loadDatabase()
    await sqliteHelper.closeComDB()
  },
}
