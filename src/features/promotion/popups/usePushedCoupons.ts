import { computed, shallowRef, watch } from 'vue'
import { Exam } from '@/api'
import type { PushedKind } from '@/api/popups'
import { latestOnly } from '@/composables/latestOnly'
import { useBusy } from '@/composables/useBusy'
import type { BankVisit } from '@/features/bank/useBankVisit'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { fetchPictures, tellOfClaims } from './pictures'

/** A coupon that the user can claim, and the kinds of coupons to look for afterwards. */
interface Offer extends PushedKind {
  id: number
  examId: number
  laterKinds: PushedKind[]
}

const flagOf = (examId: number) => ({ suffix: `_${examId}` })
const wasOffered = (examId: number) => $cache.getStorageSync('User.PUSH_COUPON_POP', flagOf(examId)) === 1
const markOffered = (examId: number, isOffered: boolean) => $cache.setStorageSync('User.PUSH_COUPON_POP', Number(isOffered), flagOf(examId))

/** Returns a coupon of the first kind that the service has for the user. A failed request ends the search. */
async function firstOffer(kinds: PushedKind[], examId: number): Promise<Offer | undefined> {
  for (const [at, kind] of kinds.entries()) {
    const held = await $req.getData(Exam.QUERY_INFO_SEND_USERS, { infoType: kind.infoType, tclassId: examId })
    if (!held) break
    if (held.length) return { ...kind, id: held[0].id, examId, laterKinds: kinds.slice(at + 1) }
  }
  return undefined
}

/** Shows the coupons that the service offers the user for the exam, one after another. On each phone, they are shown once for each exam. */
export function usePushedCoupons(visit: () => BankVisit, isCovered: () => boolean) {
  const page = usePage()
  const offer = shallowRef<Offer>()
  const isShown = computed(() => !!offer.value && !isCovered())
  let kinds: PushedKind[] = []
  const asking = latestOnly()

  async function offerNext(search: Promise<Offer | undefined>) {
    const isOvertaken = asking.begin()
    offer.value = undefined
    const found = await search
    if (!isOvertaken()) offer.value = found
  }

  async function searchAll({ examClass, userId }: BankVisit) {
    const examId = Number(examClass.sid)
    if (userId === undefined || $cache.getSystemInfo().isIos || wasOffered(examId)) return undefined

    if (kinds.length === 0) kinds = await fetchPictures('jfc_pushCoupon')
    return firstOffer(kinds, examId)
  }

  watch(visit, (now, before) => {
    const isSameRound = now.examClass.sid === before?.examClass.sid && now.userId === before.userId
    if (!isSameRound || !(offer.value || wasOffered(Number(now.examClass.sid)))) void offerNext(searchAll(now))
  }, { immediate: true })

  watch(isShown, shown => shown && markOffered(offer.value!.examId, true))

  function close() {
    if (offer.value) void offerNext(firstOffer(offer.value.laterKinds, offer.value.examId))
  }

  /** After a failure, the picture stays open. If the user closes it, it is shown again on the next visit. */
  const { run: claim } = useBusy(async () => {
    const claimed = offer.value
    if (!claimed) return

    const reply = await $req.post(Exam.CONFIRM_INFO_SEND_USER, { id: claimed.id, tclassId: claimed.examId })
    if (!tellOfClaims([reply], claimed.url, page)) markOffered(claimed.examId, false)
    else if (offer.value === claimed) close()
  })

  return { offer, isShown, claim, close }
}
