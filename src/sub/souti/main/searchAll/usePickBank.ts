import { Common, Exam } from '@/api'
import type { ExamHit } from '@/api/bank'
import { useBusy } from '@/composables/useBusy'
import { searchBrand } from '@/config/searchBrand'
import { hideLoading, showLoading } from '@/shell/notice'
import { usePage } from '@/shell/page'
import { setSystemClass, subjectsOf } from '@/utils/bus/comm/examClass'
import { findProvince, subjectChoiceOf } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { examNameOf } from './bankHits'

/** Makes the subject the user's current one. Returns the page to open, or null if a reply is missing. Then nothing changes. */
async function chooseSubject(exam: { cid?: number, sid: number, sname: string }, subjectId: number): Promise<string | null> {
  const [found, tree] = await Promise.all([findProvince(exam.sid), $req.getData(Common.GET_CLASS, { tclassId: exam.sid, lv: 1 })])
  if (!found || !tree?.data.length) return null

  $cache.setProvince(found.province)
  $cache.setStorageSync('Exam.SYS_EXAM_LAST_SID', exam.sid)
  setSystemClass({ ...exam, cname: '', isCollege: tree.data[0].isCollege }, subjectsOf(tree.data, found.province.code), subjectId)
  globalData.isSubject = true
  return searchBrand.bankHome
}

/** Handles a tap on an exam or subject in the hits: a subject opens at once, an exam asks for its subject first. */
export function usePickBank() {
  const page = usePage()

  return useBusy(async (hit: ExamHit, keyword: string) => {
    const exam = { cid: hit.firstId, sid: hit.examId ?? hit.secondId ?? 0, sname: examNameOf(hit) }
    void $req.getData(Exam.SEARCH_CLASS_DOT, { keyword, classId: exam.sid, className: exam.sname })

    showLoading({ title: '加载中' })
    const next = await (hit.thirdId ? chooseSubject(exam, hit.thirdId) : subjectChoiceOf(exam))
    hideLoading()
    if (!next) layer.loadFailed()
    else if (page.isTop()) route.toUrl(next)
  }).run
}
