/*
 * Gives a user without an exam the exam of a group's package. It asks for the exam's tags, then
 * for its subjects, and calls setSystemClass only once both lists have content.
 */
import { Common, Exam } from '@/api'
import type { PackageDetail } from '@/api/areas'
import { siteConfig } from '@/config/siteConfig'
import { setSystemClass, subjectsOf } from '@/utils/bus/comm/examClass'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** Invited friends may not have an exam yet. For them, the exam of the package becomes the user's exam. */
export async function adoptExam({ classList: [, exam] = [] }: PackageDetail) {
  const known = $cache.getExamClass()
  // A truthy sid means that the user has an exam, which must not be overwritten.
  if (known?.sid || !exam) return

  const { examClassId: cid, appName: cname } = siteConfig
  const tags = await $req.getData(Exam.GET_CLASS_TAG_BY_CLASS_ID, { tclassId: cid }) ?? []
  // The user's own tag wins if it is listed, otherwise the first. An empty list leaves no tag, so
  // the next request is skipped.
  const tag = tags.find(({ id }) => id === known?.tagId) ?? tags[0]
  const tree = tag && await $req.getData(Common.GET_CLASS, { tclassId: exam.id, lv: 1 })
  if (!tree?.data.length) return

  const examClass = { cid, cname, tagId: tag.id, tagName: tag.tname, sid: exam.id, sname: exam.shortName || exam.name }
  setSystemClass(examClass, subjectsOf(tree.data, 'quanguo'))
}
