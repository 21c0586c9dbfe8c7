/** For brands whose banks differ by school or region. An order names the school and the region for which a bank was bought. */
import { Common } from '@/api'
import type { BoughtBank } from '@/api/bank'
import { siteConfig } from '@/config/siteConfig'
import type { PageLife } from '@/shell/page'
import { setClassByPath, setSystemClass, subjectsOf } from '@/utils/bus/comm/examClass'
import { provinceOf } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/**
 * Chooses the bank with the school and region of its order. Returns false if the service does not reply before the user leaves
 * the page. If the order does not say enough, the next page asks for the rest.
 */
export async function chooseOrderedBank({ tclassId, tclassPath, orderExt }: BoughtBank, isBySchool: boolean, page?: PageLife): Promise<boolean> {
  const stored = $cache.getExamClass(true)
  const { id, code, name: region = '' } = $cache.getProvince()
  // old orders name neither region nor school, so their buyers keep the current ones
  const here = { provinceId: id, provinceCode: code, provinceName: region, schoolId: stored?.cid }
  const { provinceId, provinceCode: areaCode, provinceName: name, schoolId, majorId, majorName } = { ...here, ...orderExt }
  const saysTooLittle = !provinceId || !areaCode || (isBySchool && !(schoolId && majorId))
  const isSamePlace = $cache.getProvince().code === areaCode && (!isBySchool || (stored?.cid === schoolId && stored?.mid === majorId))
  /** Whether the bank is for this subject, or for its whole exam. */
  const isFor = ({ classPath }: { classPath: string }) => classPath.includes(`-${tclassId}-`)
  if (saysTooLittle || (isSamePlace && stored?.tids.some(isFor))) {
    if (stored?.tids.some(({ id }) => id === tclassId)) setSystemClass(stored, stored.tids, tclassId)
    return true
  }

  const { examClassId: sid, appName: sname } = siteConfig
  const tree = await $req.getData(Common.GET_CLASS, isBySchool ? { lv: 1, tclassId: majorId!, schoolId } : { lv: 1, tclassId: sid, areaCode })
  if (!tree?.data.length || page?.hasEnded) return false

  const major = { cid: schoolId, mid: majorId, mname: majorName, sid: majorId, sname: majorName }
  if (!tclassPath || tree.data.some(isFor)) setSystemClass(isBySchool ? major : { sid, sname }, subjectsOf(tree.data), tclassId)
  // codes and groups also give banks of exams that the brand doesn't list
  else if (await setClassByPath(tclassPath, { page }) === 'failed') return false

  $cache.setProvince(provinceOf({ id: provinceId, areaCode, name, shortName: name }))
  return true
}
