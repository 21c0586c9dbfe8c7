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
 * Chooses a bank, with the school and region of its order. Old orders name neither, so their buyers keep the current ones, or
 * choose them on the next page. Returns false if a reply is missing or the user has left the page.
 */
export async function chooseOrderedBank(bank: BoughtBank, isBySchool: boolean, page?: PageLife): Promise<boolean> {
  const { tclassId, classPath, tclassPath: path = classPath, orderExt } = bank
  const stored = $cache.getExamClass(true)
  const { id, code, name: region = '' } = $cache.getProvince()
  const here = { provinceId: id, provinceCode: code, provinceName: region, schoolId: stored?.cid }
  const { provinceId, provinceCode: areaCode, provinceName: name, schoolId, majorId, majorName } = { ...here, ...orderExt }
  const hasPlace = !!provinceId && !!areaCode && (!isBySchool || !!(schoolId && majorId))
  const isSamePlace = code === areaCode && (!isBySchool || (stored?.cid === schoolId && stored?.mid === majorId))
  if (!stored && !hasPlace) return true

  /** Whether the bank is for this subject, or for its whole exam. */
  const isFor = ({ classPath }: { classPath: string }) => classPath.includes(`-${tclassId}-`)
  if (stored?.tids.some(isFor) && (isSamePlace || !hasPlace)) {
    if (stored.tids.some(({ id }) => id === tclassId)) setSystemClass(stored, stored.tids, tclassId)
    return true
  }

  const { examClassId: sid, appName: sname } = siteConfig
  const wanted = isBySchool ? { tclassId: majorId!, schoolId } : { tclassId: sid, areaCode }
  const tree = hasPlace ? await $req.getData(Common.GET_CLASS, { lv: 1, ...wanted }) : undefined
  if (tree === null || page?.hasEnded) return false

  if (tree?.data.some(isFor)) {
    const major = { cid: schoolId, mid: majorId, mname: majorName, sid: majorId, sname: majorName }
    setSystemClass(isBySchool ? major : { sid, sname }, subjectsOf(tree.data), tclassId)
  } else { // codes and groups also give banks of exams that belong to no school or region
    if (!path || await setClassByPath(path, { tid: tclassId, page }) === 'failed') return false
    if (isBySchool && schoolId) $cache.setExamClass({ cid: schoolId }, $cache.getExamClass()!.tIndex)
  }
  if (provinceId && areaCode) $cache.setProvince(provinceOf({ id: provinceId, areaCode, name, shortName: name }))
  return true
}
