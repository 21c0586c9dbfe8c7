/*
 * Hands the chosen subject to `setSystemClass`, together with its category, its exam and all
 * subjects of that exam. Each tree node is first reduced to a `Subject` whose `xcounts` is the
 * count for the user's region.
 */
import type { CatalogueNode } from '@/api/bank'
import { regionKey, setSystemClass } from '@/utils/bus/comm/examClass'
import { getTclassIdProvince } from '@/utils/bus/comm/examSubject'
import type { Subject } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { briefly } from '@/utils/comm/core/briefly'
import type { SubjectChoice } from './useSubjectTree'

/**
 * Reads one region's count from a JSON object: region "11" in {"11":30} gives 30. A region that is
 * not listed, or text that cannot be parsed, gives 0.
 */
function countIn(region: string, counts = ''): number {
  try {
    return JSON.parse(counts)[region] ?? 0
  } catch {
    return 0
  }
}

/** Makes the chosen subject the one that the user studies, with a region that its exam offers. */
export async function enterSubject({ category, exam, subject, subjects }: SubjectChoice) {
  // This has to come before the province is read from the cache, because the region picks the
  // count of each subject.
  await briefly(getTclassIdProvince(exam.id))
  const region = regionKey($cache.getProvince().code)
  const subjectOf = ({ id, name, shortName, tclassCode = '', tclassPath = '', jsonProvinceXcounts }: CatalogueNode): Subject =>
    ({ id, code: tclassCode, name, shortName: shortName || name, classPath: tclassPath, xcounts: countIn(region, jsonProvinceXcounts) })

  const names = { cid: category.id, cname: category.name, sid: exam.id, sname: exam.name }
  setSystemClass({ ...names, isCollege: subject.isCollege ?? 0 }, subjects.map(subjectOf), subject.id)
}
