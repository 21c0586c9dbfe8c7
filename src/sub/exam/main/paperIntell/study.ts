import type { SubjectStudy } from '@/api/sequence'
import type { Province } from '@/utils/cache/records'

/** The figures of a subject. If the exam has regions, uses the figures of the user's region, provided that the service has them. */
export function studyOf(study: SubjectStudy = {}, { isShow, code = '' }: Partial<Province> = {}) {
  const { xcounts = 0, provinceStudy } = study
  const { qcount = 0, rightRate = 0, studyDays = 0 } = (isShow && provinceStudy?.[code]) || study
  const done = Math.min(qcount, xcounts)
  return { done, open: xcounts - done, rightRate: Math.min(100, rightRate), studyDays }
}
