import type { Brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import type { Query } from '@/shell/address'
import type { ExamClass } from '@/utils/cache/records'

export interface ListedExam {
  /** Id of the class whose children are the subjects. */
  id: number
  /** The fields of the exam that are stored together with the chosen subject. */
  record: Partial<ExamClass>
  /** Whether this is not the user's current exam. The stored region then belongs to a different exam. */
  isOther: boolean
}

/**
 * The exam whose subjects are listed: the exam in the address, or else the stored exam. If both are the same exam,
 * stored values replace the fields that the address lacks.
 */
export function listedExam(query: Query, stored: ExamClass | null, examsBy?: Brand['examsBy']): ListedExam {
  if (examsBy === 'region') {
    const { examClassId: sid, appName: sname } = siteConfig
    return { id: sid, record: { sid, sname, isCollege: Number(query.isCollege) || 0 }, isOther: false }
  }
  if (examsBy && stored) return { id: (examsBy === 'school' && stored.mid) || stored.sid, record: {}, isOther: false }

  const sid = Number(query.sid) || stored?.sid || 0
  const same = stored?.sid === sid ? stored : undefined
  const record = {
    sid,
    sname: query.sname || same?.sname || '',
    cid: Number(query.cid) || same?.cid || 0,
    cname: query.cname || same?.cname || '',
    isCollege: Number(query.isCollege || same?.isCollege) || 0,
  }
  return { id: sid, record, isOther: !!stored && !same }
}
