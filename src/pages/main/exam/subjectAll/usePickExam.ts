import type { CatalogueNode } from '@/api/bank'
import { useBusy } from '@/composables/useBusy'
import { bankBrand } from '@/config/bankBrand'
import { brand } from '@/config/brand'
import { Pages } from '@/config/pages'
import { fetchFollowedIds } from '@/features/bank/followedExams'
import { goOn, leaveChooser } from '@/features/bank/leaveChooser'
import { addQuery } from '@/shell/address'
import { usePage } from '@/shell/page'
import { subjectChoiceOf } from '@/utils/bus/comm/examSubject'
import { layer } from '@/utils/comm/core/layer'
import { whileLoading } from '@/utils/comm/core/request'
import type { CatalogueSource, Category } from './catalogueSource'

/** Handles a tap on an exam. Followed exams, and hits with a subject, are chosen at once. For other exams, the user chooses a subject. */
export function usePickExam(source: CatalogueSource, sourcePage: string) {
  const page = usePage()
  let followed: number[] = []
  void fetchFollowedIds().then(ids => followed = ids ?? [])

  async function choose(exam: CatalogueNode, category: Category, next: () => void) {
    const isChosen = await whileLoading(source.choose(exam, page, category), '加载中')
    if (page.hasEnded) return

    if (!isChosen) layer.loadFailed()
    else if (page.isTop()) next()
  }

  async function askForSubject({ id: sid, name, shortName, isCollege = 0 }: CatalogueNode, { id: cid, name: cname }: Category) {
    const next = await subjectChoiceOf({ isCollege, sid, sname: shortName || name, sourcePage, cid, cname })
    if (!next) layer.loadFailed()
    else if (page.isTop()) goOn(next)
  }

  return useBusy((exam: CatalogueNode, category: Category) => {
    if (bankBrand.picksExamAtOnce || exam.thirdId || followed.includes(exam.id)) {
      return choose(exam, category, () => leaveChooser(sourcePage, bankBrand.afterExam))
    }
    // for these brands, the page of subjects always lists the subjects of the stored exam
    if (brand.examsBy) return choose(exam, category, () => goOn(addQuery(Pages.SUBJECTS, { sourcePage })))
    return askForSubject(exam, category)
  }).run
}
