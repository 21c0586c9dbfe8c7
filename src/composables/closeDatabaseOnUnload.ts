import { onUnload } from '@/shell/page'
import { sqliteHelper } from '@/utils/bus/comm/sqliteHelper'
import { globalData } from '@/utils/comm/core/globalData'

/** A running synchronisation closes it itself; whoever needs it later opens it again. */
export const closeDatabaseOnUnload = () => onUnload(() => globalData.isRefreshQuest || sqliteHelper.closeComDB())
