import { Exam } from '@/api'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** The ids of the exams that the user follows; none for who is logged out, null when the service does not answer. */
export async function fetchFollowedIds(): Promise<number[] | null> {
  if (!$cache.isLoginSync()) return []

  const exams = await $req.getData(Exam.GET_ATTEND_EXAM_LIST)
  return exams && exams.map(({ tclassId }) => tclassId)
}
