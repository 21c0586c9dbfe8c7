import { Exam } from '@/api'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** Returns the ids of the exams that the user follows: an empty list for logged-out users, null if the request has failed. */
export async function fetchFollowedIds(): Promise<number[] | null> {
  if (!$cache.isLoginSync()) return []

  const exams = await $req.getData(Exam.GET_ATTEND_EXAM_LIST)
  return exams && exams.map(({ tclassId }) => tclassId)
}
