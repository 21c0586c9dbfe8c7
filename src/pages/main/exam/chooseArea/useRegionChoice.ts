/*
 * Holds the region that the user is choosing and carries it from a first guess to storage. On
 * creation, the offered regions and the location of the phone are requested side by side. The
 * location or a tap can then set `province`, and `confirm` checks it, stores it and leaves the
 * page. For region-first brands, `confirm` stores nothing itself but hands the region to the next
 * step.
 */
import { shallowRef } from 'vue'
import { Exam } from '@/api'
import type { RegionItem } from '@/api/bank'
import { useBusy } from '@/composables/useBusy'
import { useFetched } from '@/composables/useFetched'
import { bankBrand } from '@/config/bankBrand'
import { brand, isRegionFirst } from '@/config/brand'
import { Pages } from '@/config/pages'
import { goOn, isForCourses, stepsBackTo } from '@/features/bank/leaveChooser'
import { addQuery } from '@/shell/address'
import { usePage } from '@/shell/page'
import { back } from '@/shell/stack'
import { provinceOf } from '@/utils/bus/comm/examSubject'
import type { Province } from '@/utils/cache/records'
import { WHOLE_COUNTRY } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { goToExam, goToSchools, lookUpSchools } from './regionFirst'

const NO_BANK_THERE = '抱歉~暂无该地区的题库，已切换到全国'
/** Time in ms for the user to read the message. */
const READING = 1000

/** The choice of a region. The region is stored only when the user confirms it. */
export function useRegionChoice() {
  const page = usePage()
  const { page: sourcePage = '', sid = '0', sname, isCollege, cid, cname } = page.query
  const { afterRegion } = bankBrand
  const stored = $cache.getExamClass()
  // Also true if no exam is stored yet. Unless `leave` goes back, it then opens the choice of
  // subjects instead of `afterRegion`.
  const isFirst = !stored || isRegionFirst()
  const isSchoolQuery = brand.examsBy === 'region' && sourcePage === 'queryUniversity'

  const province = shallowRef($cache.getProvince())
  let hasPicked = false

  const offered = useFetched(async () => {
    // The stored exam wins over the one in the address. Requests replace the id 0 by the current
    // subject, so -1 is needed to ask for 0 itself.
    const offer = await $req.getData(Exam.GET_IP_PROVINCE, { isIpAddr: 0, tclassId: isRegionFirst() ? -1 : stored?.sid ?? sid, lv: 2 })
    // A null reply stays null, so it can be told apart from a reply without districts, which
    // becomes an empty list.
    return offer === null ? null : offer?.otherData?.districts ?? []
  })
  const located = useFetched(() => $req.getData(Exam.GET_IP_ADDR_PROVINCE))

  const isOffered = (id?: number) => !!offered.model.value?.some(({ provinces }) => provinces.some(region => region.id === id))

  /** Finds the region where the phone is, and selects it if the user has not chosen a region yet. */
  async function locate() {
    // The conditions are checked after the wait, because the user may tap a region while the
    // request runs, and the location must not overwrite that choice.
    const here = await located.load() && located.model.value
    if (here && here.id && !province.value.id && !hasPicked) province.value = provinceOf(here)
  }

  /** Selects the whole country, but keeps the user's last region in the `prev_` fields as the first choice for other exams. */
  function fallBack(why: string) {
    layer.info(why)
    province.value = { ...province.value, ...WHOLE_COUNTRY, isShow: true }
  }

  function pick(region: RegionItem) {
    hasPicked = true
    if (isSchoolQuery) lookUpSchools(provinceOf(region))
    else if (isRegionFirst() || isOffered(region.id)) province.value = provinceOf(region)
    else fallBack(`${NO_BANK_THERE}。`)
  }

  function leave() {
    // If the bank home is one step back, going back reaches it without opening it a second time.
    const liesOnHome = !isFirst && afterRegion === Pages.BANK_HOME && stepsBackTo(Pages.BANK_HOME) === 1
    if (isForCourses(sourcePage) || sourcePage === 'examIndex' || liesOnHome) back()
    else goOn(isFirst ? addQuery(Pages.SUBJECTS, { isCollege, sid, sname, cid, cname }) : afterRegion)
  }

  async function confirmRegionFirst(chosen: Province) {
    if (!chosen.id) layer.info('请先选择报考地区')
    else if (brand.examsBy === 'school') goToSchools(chosen, sourcePage)
    else await goToExam(chosen, sourcePage)
  }

  const { run: confirm } = useBusy(async () => {
    if (isRegionFirst()) return confirmRegionFirst(province.value as Province)

    if (!isOffered(province.value.id)) {
      fallBack(NO_BANK_THERE)
      // Without this wait, `leave` would move on before the message can be read. Afterwards
      // `province` holds the whole country, and that is what is stored below.
      await new Promise<void>(resolve => page.after(READING, resolve))
    }
    $cache.setProvince({ ...province.value as Province, isShow: true })
    leave()
  })

  void offered.load()
  void locate()

  return { isFirst, isSchoolQuery, province, offered, located, locate, pick, confirm }
}
