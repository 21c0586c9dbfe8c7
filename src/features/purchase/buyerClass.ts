import { $cache } from '@/utils/cache/userCache'

/** The exam and subject that the buyer studies, by which coupons are found. */
export function studiedClassIds() {
  const examClass = $cache.getStudiedClass()
  return examClass ? [examClass.sid || 0, examClass.tid || 0] : undefined
}

/** Where the buyer studies. A bank whose order doesn't tell it can't be opened there again after a change. */
export function placeFields() {
  const { mid, cid = 0 } = $cache.getStudiedClass() ?? {}
  return { ...mid && { majorId: mid, schoolId: cid }, provinceCode: $cache.getProvince().code ?? '' }
}
