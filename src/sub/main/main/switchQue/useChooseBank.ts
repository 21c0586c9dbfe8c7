import { Exam } from '@/api'
import type { AttendedExam, BoughtBank, CatalogueNode } from '@/api/bank'
import { useBusy } from '@/composables/useBusy'
import { brand, isRegionFirst } from '@/config/brand'
import { ownBankBrand } from '@/config/ownBankBrand'
import { Pages } from '@/config/pages'
import { returnTo } from '@/features/bank/leaveChooser'
import { addQuery } from '@/shell/address'
import type { PageLife } from '@/shell/page'
import { usePage } from '@/shell/page'
import { CONTEST_EXAM, getClassActivityInfo, toVip } from '@/utils/bus/comm/bankPurchase'
import { setClassByPath } from '@/utils/bus/comm/examClass'
import { findProvince } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req, whileLoading } from '@/utils/comm/core/request'
import { chooseOrderedBank } from './orderedBank'

const { afterChoice, asksForSubject } = ownBankBrand

/** Makes the class with this path the current one. Returns the next page, or null if a reply is missing or the user has left `page`. */
async function choosePath(page: PageLife, classId: number, path?: string, tid?: number): Promise<string | null> {
  const province = brand.examsBy === 'tag' ? undefined : await findProvince(classId).then(found => found && found.province)
  if (!path || province === null) return null

  const outcome = await setClassByPath(path, { region: (province ?? $cache.getProvince()).code, tid, page })
  if (outcome === 'failed') return null
  if (province) $cache.setProvince(province)
  if (outcome === 'chosen' || !asksForSubject) return afterChoice

  const { sid, sname, cid, cname } = $cache.getExamClass()!
  return addQuery(Pages.SUBJECTS, { sid, sname, cid, cname })
}

async function chooseBought(page: PageLife, bank: BoughtBank) {
  const { tclassId, tclassPath, classPath } = bank
  if (!isRegionFirst()) return choosePath(page, tclassId, tclassPath ?? classPath, tclassId)
  return await chooseOrderedBank(bank, brand.examsBy === 'school', page) ? afterChoice : null
}

async function chooseFollowed(page: PageLife, { tclassId, testClass }: AttendedExam) {
  const exam = await $req.getData(Exam.GET_TCLASS_BY_ID, { tclassId })
  return choosePath(page, tclassId, exam?.tclassPath, testClass)
}

const renew = ({ tclassId, tclassName }: BoughtBank) => tclassName === CONTEST_EXAM ? getClassActivityInfo(tclassId) : toVip(tclassId)

/** Handles taps on the banks of the service. Only one choice runs at a time. */
export function useChooseBank() {
  const page = usePage()

  const { run } = useBusy(async (choose: () => Promise<string | null>) => {
    const next = await whileLoading(choose(), '加载中')
    if (page.hasEnded) return

    if (!next) layer.loadFailed()
    else if (page.isTop()) returnTo(next)
  })

  return {
    bought: (bank: BoughtBank) => bank.isExpire && !brand.examsBy ? renew(bank) : run(() => chooseBought(page, bank)),
    followed: (exam: AttendedExam) => run(() => chooseFollowed(page, exam)),
    fixed: ({ id, classPath }: CatalogueNode) => run(() => choosePath(page, id, classPath)),
  }
}
