import { ref, shallowRef } from 'vue'
import { Common } from '@/api'
import { isRegionFirst } from '@/config/brand'
import { leaveOwnBank } from '@/features/practice/chosenBank'
import { onLoad, usePage } from '@/shell/page'
import { followLink } from '@/utils/bus/comm/examSubject'
import type { Subject } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import type { ListKind } from './kinds'
import { useWebListing } from './useWebListing'

/**
 * The subject whose list the page shows: the subject in the link, or else the chosen subject. If the list is empty, the exam's
 * first subject is shown instead, provided that this subject has a list.
 */
export function useListSubject(kind: ListKind | undefined, title: string) {
  const { query } = usePage()
  const subject = shallowRef<Pick<Subject, 'id' | 'code'> & { name?: string }>()
  /** Name of the chosen subject, if its list is empty and another subject is shown. */
  const emptySubject = ref<string>()
  /** 1: the user has not chosen a subject, and the address names one. */
  const loadType = ref(0)
  const isSettled = ref(false)
  const settleWebListing = useWebListing(title)

  async function checkSubject() {
    const { mid, sid, tids = [], tclassName } = $cache.getExamClass() ?? {}
    const examId = mid || sid
    if (!kind?.isFilled || !examId) return

    const { data: rows = [] } = await $req.getData(Common.GET_CLASS, { tclassId: examId, lv: 1 }) ?? {}
    const filled = rows.filter(kind.isFilled)
    const isFilled = (subject?: { id: number }) => filled.some(({ id }) => id === subject?.id)
    if (isFilled(subject.value) || !isFilled(tids[0])) return

    subject.value = tids[0]
    emptySubject.value = tclassName
  }

  onLoad(async () => {
    await followLink(query, isRegionFirst())
    await settleWebListing()

    const { tids = [], tIndex = 0 } = leaveOwnBank() ?? {}
    subject.value = tids[tIndex]
    if (!subject.value && kind?.showsNamedSubject && query.code) {
      subject.value = { id: Number(query.tclassId) || 0, code: query.code }
      loadType.value = 1
    }
    isSettled.value = true
    await checkSubject()
  })

  return { subject, emptySubject, loadType, isSettled }
}
