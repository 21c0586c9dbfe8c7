import { Common, Exam } from '@/api'
import type { PathNode } from '@/api/bank'
import type { SubjectRow } from '@/api/common'
import { brand } from '@/config/brand'
import type { PageLife } from '@/shell/page'
import type { ExamClass, Subject } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** A question bank of the user's own. */
interface OwnBank {
  id: number
  tikuName: string
  xcounts?: number
  isTop?: number
}

interface PathOptions {
  /** The code of a region. Only the questions of this region are counted. */
  region?: string
  /** The subject to choose, in place of the one at the end of the path. */
  tid?: number
  /** The page where the user chooses. If the user leaves it before the last reply, the result is "failed". */
  page?: PageLife
}

const isSame = (id: number, other?: number | string) => String(id) === String(other)

/** The key of a region in question counts. There, the whole country is called "quanguo", and everywhere else "quanguo2". */
export const regionKey = (code?: string) => !code || code === 'quanguo2' ? 'quanguo' : code

/** The subjects in the form of the exam class, with their questions in a region, or with all questions if there is no `region`. */
export const subjectsOf = (rows: SubjectRow[], region?: string): Subject[] =>
  rows.map(({ id, code, name, shortName, classPath, xcounts, jsonProvinceXcounts: counts }) =>
    ({ id, code, name, shortName, classPath, xcounts: region === undefined ? xcounts : counts?.[regionKey(region)] ?? 0 }))

/**
 * For users with a school, an exam that names no major becomes their major, and they stay at their school. If it already is
 * their major, it keeps the name that the school gives it.
 */
function atSchool(exam: Partial<ExamClass>): Partial<ExamClass> {
  const { cid, cname, mid, mname } = $cache.getStudiedClass() ?? {}
  if (!mid || !exam.sid || exam.mid) return exam

  const name = isSame(mid, exam.sid) ? mname : exam.sname
  return { ...exam, cid, cname, sname: name, mid: exam.sid, mname: name }
}

/** Makes an exam the user's current exam, with the subject `tid`, or with the first subject if the exam has no such subject. */
export function setSystemClass(exam: Partial<ExamClass>, tids: Subject[], tid?: number | string) {
  const index = tids.findIndex(({ id }) => isSame(id, tid))
  $cache.setExamClass({ ...atSchool(exam), tids, tikuType: 'system' }, Math.max(0, index))
}

/** Makes a bank of the user's own their current exam. */
export function setPersonClass({ id, tikuName: name, xcounts = 0, isTop }: OwnBank, category?: Pick<ExamClass, 'cid' | 'cname'> | null) {
  const { cid = 0, cname = '' } = category ?? {}
  const bank = { id, code: '', name, shortName: name, classPath: '', xcounts }
  $cache.setExamClass({ cid, cname, sid: id, sname: name, tids: [bank], tikuType: 'person', isTop: !!isTop })
}

const nameOf = ({ shortName, name }: PathNode) => shortName || name

/**
 * Makes the exam on a class path, such as "-10-101-1011-", the user's current exam. "open": the path does not say which of
 * several subjects is meant, so the first one is chosen for now. "failed": the current exam has not changed.
 */
export async function setClassByPath(paths: string, { region, tid, page }: PathOptions = {}): Promise<'chosen' | 'open' | 'failed'> {
  const [category, exam, subject] = await $req.getData(Exam.DOC_TAGS, { paths }) ?? []
  if (!exam) return 'failed'

  $cache.setStorageSync('Exam.SYS_EXAM_LAST_SID', exam.id)
  const tree = await $req.getData(Common.GET_CLASS, { tclassId: exam.id, lv: 1 })
  if (!tree?.data.length || page?.hasEnded) return 'failed'

  const wanted = tree.data.find(({ id }) => isSame(id, tid ?? subject?.id))
  const { id, isCollege } = wanted ?? tree.data[0]
  const tag = brand.examsBy === 'tag' ? exam.tagList?.[0] : undefined
  setSystemClass(
    { cid: category.id, cname: nameOf(category), sid: exam.id, sname: nameOf(exam), isCollege, ...tag && { tagId: tag.id, tagName: tag.name } },
    subjectsOf(tree.data, region),
    id,
  )
  return wanted || tree.data.length === 1 ? 'chosen' : 'open'
}
