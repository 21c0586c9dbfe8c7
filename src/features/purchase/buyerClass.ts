import { Exam } from '@/api'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** The exam of a class that is sold, else the one that the buyer studies. 0 where there is none, null for a lost connection. */
export async function findExamId(tclassId: number): Promise<number | null> {
  if (!tclassId) return $cache.getStudiedClass()?.sid ?? 0

  const { resultCode, model: found } = await $req.post(Exam.GET_TCLASS_BY_ID, { tclassId })
  if (!found?.id) return resultCode === 'fails' ? null : 0
  return found.tclassLv === 3 ? found.parentId : tclassId
}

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
