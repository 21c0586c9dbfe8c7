import { Common, Exam } from '@/api'
import type { PathNode } from '@/api/bank'
import type { SubjectRow } from '@/api/common'
import { brand } from '@/config/brand'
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
  /** The code of the region whose questions count, instead of all. */
  region?: string
  /** The subject to choose, when it is not the one at the end of the path. */
  tid?: number
}

const isSame = (id: number, other?: number | string) => String(id) === String(other)

/** Question counts name the whole country differently from everything else. */
export const regionKey = (code?: string) => !code || code === 'quanguo2' ? 'quanguo' : code

/** The subjects as the exam class keeps them, with the questions of a region or else of all. */
export const subjectsOf = (rows: SubjectRow[], region?: string): Subject[] =>
  rows.map(({ id, code, name, shortName, classPath, xcounts, jsonProvinceXcounts: counts }) =>
    ({ id, code, name, shortName, classPath, xcounts: region === undefined ? xcounts : counts?.[regionKey(region)] ?? 0 }))

/** Makes an exam the one that the user studies, with the subject `tid`, or the first when the exam lacks it. */
export function setSystemClass(exam: Partial<ExamClass>, tids: Subject[], tid?: number | string) {
  const index = tids.findIndex(({ id }) => isSame(id, tid))
  $cache.setExamClass({ ...exam, tids, tikuType: 'system' }, Math.max(0, index))
}

/** Makes a bank of the user's own the exam that they study. */
export function setPersonClass({ id, tikuName: name, xcounts = 0, isTop }: OwnBank, category?: Pick<ExamClass, 'cid' | 'cname'> | null) {
  const { cid = 0, cname = '' } = category ?? {}
  const bank = { id, code: '', name, shortName: name, classPath: '', xcounts }
  $cache.setExamClass({ cid, cname, sid: id, sname: name, tids: [bank], tikuType: 'person', isTop: !!isTop })
}

const nameOf = ({ shortName, name }: PathNode) => shortName || name

/**
 * Makes the exam on a class path, such as "-10-101-1011-", the one that the user studies. "open": which of its
 * subjects is not settled, and meanwhile the first is chosen. "failed": the exam stays what it was.
 */
export async function setClassByPath(paths: string, { region, tid }: PathOptions = {}): Promise<'chosen' | 'open' | 'failed'> {
  const [category, exam, subject] = await $req.getData(Exam.DOC_TAGS, { paths }) ?? []
  if (!exam) return 'failed'

  $cache.setStorageSync('Exam.SYS_EXAM_LAST_SID', exam.id)
  const tree = await $req.getData(Common.GET_CLASS, { tclassId: exam.id, lv: 1 })
  if (!tree?.data.length) return 'failed'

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
