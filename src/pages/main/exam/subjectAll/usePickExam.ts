import { Exam } from '@/api'
import type { CatalogueNode } from '@/api/bank'
import { useBusy } from '@/composables/useBusy'
import { bankBrand } from '@/config/bankBrand'
import { fetchFollowedIds } from '@/features/bank/followedExams'
import { goOn, leaveChooser } from '@/features/bank/leaveChooser'
import { hideLoading, showLoading } from '@/shell/notice'
import { usePage } from '@/shell/page'
import { setClassByPath } from '@/utils/bus/comm/examClass'
import { findProvince, subjectChoiceOf } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

export type Category = Pick<CatalogueNode, 'id' | 'name'>

const pathOf = async ({ id, thirdId, classPath }: CatalogueNode) =>
  classPath || (await $req.getData(Exam.GET_TCLASS_BY_ID, { tclassId: thirdId || id }))?.tclassPath

/** Makes the exam the user's own, with its region; false when a reply is missing, and both stay as they were. */
async function choose(exam: CatalogueNode): Promise<boolean> {
  const [found, path] = await Promise.all([findProvince(exam.id), pathOf(exam)])
  if (!found || !path || await setClassByPath(path, { region: found.province.code }) === 'failed') return false

  $cache.setProvince(found.province)
  return true
}

const sayFailed = () => layer.info('加载失败，请检查网络后重试')

/** What a tap on an exam does: one that is followed, or that names a subject, is chosen at once; others ask for the subject. */
export function usePickExam(sourcePage: string) {
  const page = usePage()
  let followed: number[] = []
  void fetchFollowedIds().then(ids => followed = ids ?? [])

  async function chooseAtOnce(exam: CatalogueNode) {
    showLoading({ title: '加载中', mask: true })
    const isChosen = await choose(exam)
    hideLoading()
    if (!isChosen) sayFailed()
    else if (page.isTop()) leaveChooser(sourcePage, bankBrand.afterExam)
  }

  async function askForSubject({ id: sid, name, shortName, isCollege = 0 }: CatalogueNode, { id: cid, name: cname }: Category) {
    const next = await subjectChoiceOf({ isCollege, sid, sname: shortName || name, sourcePage, cid, cname })
    if (!next) sayFailed()
    else if (page.isTop()) goOn(next)
  }

  return useBusy((exam: CatalogueNode, category: Category) =>
    bankBrand.picksExamAtOnce || exam.thirdId || followed.includes(exam.id) ? chooseAtOnce(exam) : askForSubject(exam, category)).run
}
