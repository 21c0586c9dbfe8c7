/*
 * Collects the sign-in days of the months shown so far in one record keyed by date. The exam in
 * the page's link is followed once, and every month's request waits for that, since it may need
 * the resulting region. Each time the page shows, the last requested month loads again and
 * replaces its old entries.
 */
import { shallowRef } from 'vue'
import { Exam } from '@/api'
import type { MonthQuery, SignDay } from '@/api/practice'
import { useFetched } from '@/composables/useFetched'
import { brand, isRegionFirst } from '@/config/brand'
import { onShow, usePage } from '@/shell/page'
import { followLink, getTclassIdProvince } from '@/utils/bus/comm/examSubject'
import { WHOLE_COUNTRY } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { time } from '@/utils/comm/core/time'

type Month = Pick<MonthQuery, 'year' | 'month'>

/** The days of the subject's daily practice, by date. Months that were loaded before are kept. */
export function useSignDays() {
  const { query } = usePage()
  const days = shallowRef<Record<string, SignDay>>({})
  const today = new Date()
  // getMonth counts from 0, the service's month from 1.
  let shown: Month = { year: today.getFullYear(), month: today.getMonth() + 1 }

  /** Makes the exam in the page's link the current exam. Returns the code of its region. */
  async function findLinkedRegion(): Promise<string | undefined> {
    const hasRegion = (isRegionFirst() && query.provId) || (query.sid && await getTclassIdProvince(query.sid))
    if (!hasRegion) return undefined

    await followLink(query, isRegionFirst())
    return $cache.getProvince().code
  }

  // Started once during setup; all loads await this same promise.
  const linkedRegion = findLinkedRegion()

  const { model, status, load } = useFetched(async (month: Month) => {
    const region = await linkedRegion
    const provinceCode = brand.practisesNationwide ? WHOLE_COUNTRY.code : region
    const signs = await $req.getData(Exam.SIGN_MONTH, { ...month, classId: 0, provinceCode })
    // null is passed on as it is, while an answer without a list counts as a month without days.
    return signs === null ? null : signs?.signDayList ?? []
  })

  async function showMonth(month = shown) {
    // Set before the load, so that the next show repeats this month even if the load fails.
    shown = month
    if (!await load(month)) return

    const prefix = `${month.year}-${time.padZero(month.month)}-`
    // For December 2026 the prefix is "2026-12-", and day 25 becomes "2026-12-25". Old entries of
    // the month go first, so days missing from the new answer disappear.
    days.value = Object.fromEntries([
      ...Object.entries(days.value).filter(([date]) => !date.startsWith(prefix)),
      ...model.value!.map(record => [prefix + time.padZero(record.day), record]),
    ])
  }

  onShow(showMonth)

  return { days, status, linkedRegion, showMonth }
}
