import type { Brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import type { Query } from '@/shell/address'
import type { ExamClass } from '@/utils/cache/records'

export interface ListedExam {
  /** The class whose children are the subjects. */
  id: number
  /** What is stored with the chosen subject. */
  record: Partial<ExamClass>
  /** It is not the one that the user studies, so the stored region is another exam's. */
  isOther: boolean
}

/** The exam that the address names; what it leaves out is the stored exam's, as long as both are the same. */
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
