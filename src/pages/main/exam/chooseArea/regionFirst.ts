/** The steps after the choice of a region, for brands whose users choose the region before anything else. */
import { Common } from '@/api'
import { bankBrand } from '@/config/bankBrand'
import { SCHOOLS } from '@/config/brandPages'
import { siteConfig } from '@/config/siteConfig'
import { leaveChooser } from '@/features/bank/leaveChooser'
import { setSystemClass, subjectsOf } from '@/utils/bus/comm/examClass'
import type { Province } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { layer, LOAD_FAILED } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** Opens the list of schools. The region is stored later, together with the school. */
export function goToSchools(province: Province, sourcePage: string) {
  $cache.setPageData('Comm.PROVINCE_TEMP', province)
  route.toUrl(SCHOOLS, { param: { sourcePage: sourcePage || undefined } })
}

export function lookUpSchools({ code: areaCode, name: areaName }: Province) {
  $cache.setPageData('Comm.QUERY_UNIVERSITY', { areaCode, areaName, lv: 1 })
  route.toUrl('/sub/main/mochu_zb/chooseSchool/chooseSchool?page=queryUniversity', { gtype: 1 })
}

/** For the brand with a single exam, whose subjects differ between regions. */
export async function goToExam(province: Province, sourcePage: string) {
  const leave = () => leaveChooser(sourcePage, bankBrand.afterRegion)
  if (province.code === $cache.getProvince().code && $cache.getExamClass(true)?.sid) return leave()

  const { examClassId: sid, appName: sname } = siteConfig
  const tree = await $req.getData(Common.GET_CLASS, { areaCode: province.code, tclassId: sid, lv: 1 })
  if (!tree?.data.length) return layer.info(tree ? '当前省份暂无科目，请选择其他省份' : LOAD_FAILED)

  $cache.setProvince(province)
  setSystemClass({ sid, sname }, subjectsOf(tree.data))
  leave()
}
