/** Functions for opening, leaving and deleting banks of the user's own. */
import { Exam } from '@/api'
import type { PersonBank } from '@/api/ownBank'
import { useLeaveLater } from '@/composables/useLeaveLater'
import { Pages } from '@/config/pages'
import { returnTo } from '@/features/bank/leaveChooser'
import { usePage } from '@/shell/page'
import { setPersonClass } from '@/utils/bus/comm/examClass'
import { sqliteHelper } from '@/utils/bus/comm/sqliteHelper'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { throttle } from '@/utils/comm/core/throttle'

const TAP_WINDOW = 1000

export function isCurrentBank(id: number): boolean {
  const examClass = $cache.getExamClass()
  return examClass?.tikuType === 'person' && Number(examClass.sid) === id
}

/** Makes the bank the user's current one, and opens its home page. */
export function openOwnBank(...choice: Parameters<typeof setPersonClass>) {
  throttle(() => {
    setPersonClass(...choice)
    returnTo(Pages.BANK_HOME)
  }, TAP_WINDOW, openOwnBank)
}

/** Called after questions were saved: opens the home page of the bank if it is the current one, or else the page `otherwise`. */
export const leaveBank = (id: number, otherwise = Pages.MY_BANKS) => returnTo(isCurrentBank(id) ? Pages.BANK_HOME : otherwise)

/** Returns the bank id in the page's address. Without an id, replaces the page by the one for creating a bank. */
export function useBankId(): number {
  const id = Number(usePage().query.perId) || 0
  const leaveLater = useLeaveLater()
  if (!id) leaveLater(300, () => route.toRoute(Pages.NEW_BANK, 1))
  return id
}

/** Deletes banks from the service, and then their questions from the phone. */
export async function deleteBanks(ids: number[]) {
  const reply = await $req.post(Exam.USER_UPLOAD_DELETE, { pks: ids })
  if (reply.resultCode === 'SUCCESS') {
    if (ids.some(isCurrentBank)) $cache.leavePersonClass()
    void sqliteHelper.deleteQuests('userUploadId', ids)
  }
  return reply
}

export const inviteText = (appName: string, { tikuName }: PersonBank) => `我在${appName}APP上传个人题库：【${tikuName}】，赶快来刷题吧！`
