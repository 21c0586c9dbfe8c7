import type { Ref } from 'vue'
import { watch } from 'vue'
import { GAME } from '@/api'
import type { BankVisit } from '@/features/bank/useBankVisit'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** Tells the service which user shared the link. If this fails, it is tried again after the next login. */
export function useReferral(visit: Ref<BankVisit | undefined>) {
  const { query } = usePage()
  let parentId = Number(query.fxUserId) || 0

  watch(visit, async (now, before) => {
    if (!parentId || !now?.news.has('login')) return

    const isLoggedIn = $cache.isLoginSync(!before && !!query.sid)
    if (!isLoggedIn) return

    const { resultCode } = await $req.post(GAME.TAKE_FEN_XIAO, { operateType: 'fenxiao', sourceTclassId: now.examClass.tid, parentId })
    if (resultCode === 'SUCCESS') parentId = 0
  })
}
