import { onUnload } from '@/shell/page'
import { sqliteHelper } from '@/utils/bus/comm/sqliteHelper'
import { globalData } from '@/utils/comm/core/globalData'

/** Does nothing while questions are being synchronised, because the synchronisation closes the database when it ends. */
export const closeDatabaseOnUnload = () => onUnload(() => globalData.isRefreshQuest || sqliteHelper.closeComDB())
