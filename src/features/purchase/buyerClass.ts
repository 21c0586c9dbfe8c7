import { $cache } from '@/utils/cache/userCache'

/** Ids of the exam and subject that the user studies, for which coupons are requested. */
export function studiedClassIds() {
  const examClass = $cache.getStudiedClass()
  return examClass ? [examClass.sid || 0, examClass.tid || 0] : undefined
}

/** Region and school of the user. Without them in its order, a bank cannot be opened again after the user has changed one of them. */
export function placeFields() {
  const { mid, cid = 0 } = $cache.getStudiedClass() ?? {}
  return { ...mid && { majorId: mid, schoolId: cid }, provinceCode: $cache.getProvince().code ?? '' }
}
