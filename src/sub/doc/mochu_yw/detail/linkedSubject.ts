import { Common } from '@/api'
import { siteConfig } from '@/config/siteConfig'
import type { Query } from '@/shell/address'
import { setSystemClass, subjectsOf } from '@/utils/bus/comm/examClass'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** Makes the subject of a shared link the user's subject. Returns false if the subject does not exist. A failed request changes nothing. */
export async function followSubject({ tagId, sid, sname = '', tid }: Query): Promise<boolean> {
  if (!Number(tid) || Number(tid) === $cache.getExamClass()?.tid) return true

  const tree = await $req.getData(Common.GET_CLASS, { tclassId: Number(sid) || 0, lv: 1 })
  if (!tree) return true
  if (!tree.data.some(({ id }) => id === Number(tid))) return false

  const exam = { cid: siteConfig.examClassId, cname: siteConfig.appName, tagId: Number(tagId) || 0, sid: Number(sid), sname }
  setSystemClass(exam, subjectsOf(tree.data, 'quanguo'), tid)
  return true
}

/** The fields of a link that describe the user's subject. */
export function subjectKeys() {
  const { tagId, sid, sname, tid } = $cache.getExamClass() ?? {}
  return { tagId, sid, sname, tid }
}
