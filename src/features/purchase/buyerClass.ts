import { shopBrand } from '@/config/shopBrand'
import { $cache } from '@/utils/cache/userCache'

/** The exam and subject that the buyer studies, by which coupons are found. */
export function studiedClassIds() {
  const examClass = $cache.getExamClass()
  return examClass ? [examClass.sid || 0, examClass.tid || 0] : undefined
}

/** What an order tells of the buyer's school, on brands that go by one. */
export function schoolFields(page: typeof shopBrand.namesSchoolOn) {
  if (shopBrand.namesSchoolOn !== page) return {}

  const { mid, cid = 0 } = $cache.getExamClass() ?? {}
  return { ...mid && { majorId: mid, schoolId: cid }, provinceCode: $cache.getProvince().code ?? '' }
}
