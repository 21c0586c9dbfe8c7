import { User } from '@/api'
import type { OwnedBank } from '@/api/user'
import type { ExamClass } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { time } from '@/utils/comm/core/time'

export interface Membership {
  isMember: boolean
  /** Such as "2027-06-01"; empty if no end is known. */
  endDate: string
}

const dateOf = ({ endTime }: OwnedBank) => time.mergeTime(endTime).slice(0, 10)

/** Users buy the bank of a subject or of its whole exam. Of several purchases, the one that lasts longest counts. */
export function membershipOf(banks: OwnedBank[], { sid, tid }: Pick<ExamClass, 'sid' | 'tid'>): Membership {
  const dates = banks
    .filter(({ tclassId, tclassPath }) => tclassId === tid || (tclassId === sid && tclassPath.split('-').length === 4))
    .map(dateOf)
  return { isMember: dates.length > 0, endDate: dates.includes('') ? '' : dates.toSorted().at(-1) ?? '' }
}

/** Certified students are members for all college exams, without a purchase. Returns null if the request has failed. */
export async function fetchMembership(examClass: Pick<ExamClass, 'sid' | 'tid'> & Partial<Pick<ExamClass, 'isCollege'>>): Promise<Membership | null> {
  const isLogin = $cache.isLoginSync()
  const banks = isLogin ? await $req.getData(User.AREA_LIST) : []
  if (!banks) return null

  const bought = membershipOf(banks, examClass)
  if (bought.isMember || !isLogin || Number(examClass.isCollege) !== 1) return bought

  return { isMember: await $req.getData(User.USER_IS_STUDENT) === 'Y', endDate: '' }
}
