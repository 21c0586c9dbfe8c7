import { Exam } from '@/api'
import type { AttendedExam, BoughtBank, CatalogueNode } from '@/api/bank'
import { useBusy } from '@/composables/useBusy'
import { brand, isRegionFirst } from '@/config/brand'
import { ownBankBrand } from '@/config/ownBankBrand'
import { Pages } from '@/config/pages'
import { returnTo } from '@/features/bank/leaveChooser'
import { addQuery } from '@/shell/address'
import { usePage } from '@/shell/page'
import { CONTEST_EXAM, getClassActivityInfo, toVip } from '@/utils/bus/comm/bankPurchase'
import { setClassByPath } from '@/utils/bus/comm/examClass'
import { findProvince } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req, whileLoading } from '@/utils/comm/core/request'
import { chooseOrderedBank } from './orderedBank'

const { afterChoice, asksForSubject } = ownBankBrand

/** Whether the user still waits on the page. If not, a late reply must not replace the exam that they study by now. */
type IsWanted = () => boolean

/** Makes the class with this path the current one. Returns the next page, or null if nothing has changed: a reply is missing or not wanted. */
async function choosePath(isWanted: IsWanted, classId: number, path?: string, tid?: number): Promise<string | null> {
  const province = brand.examsBy === 'tag' ? undefined : await findProvince(classId).then(found => found && found.province)
  if (!path || province === null) return null

  const outcome = await setClassByPath(path, { region: (province ?? $cache.getProvince()).code, tid, isWanted })
  if (outcome === 'failed') return null
  if (province) $cache.setProvince(province)
  if (outcome === 'chosen' || !asksForSubject) return afterChoice

  const { sid, sname, cid, cname } = $cache.getExamClass()!
  return addQuery(Pages.SUBJECTS, { sid, sname, cid, cname })
}

async function chooseBought(isWanted: IsWanted, bank: BoughtBank) {
  const { tclassId, tclassPath, classPath } = bank
  if (!isRegionFirst()) return choosePath(isWanted, tclassId, tclassPath ?? classPath, tclassId)
  return await chooseOrderedBank(bank, brand.examsBy === 'school', isWanted) ? afterChoice : null
}

async function chooseFollowed(isWanted: IsWanted, { tclassId, testClass }: AttendedExam) {
  const exam = await $req.getData(Exam.GET_TCLASS_BY_ID, { tclassId })
  return choosePath(isWanted, tclassId, exam?.tclassPath, testClass)
}

const renew = ({ tclassId, tclassName }: BoughtBank) => tclassName === CONTEST_EXAM ? getClassActivityInfo(tclassId) : toVip(tclassId)

/** Handles taps on the banks of the service. Only one choice runs at a time. */
export function useChooseBank() {
  const page = usePage()

  const { run } = useBusy(async (choose: () => Promise<string | null>) => {
    const next = await whileLoading(choose(), '加载中')
    if (!page.isTop()) return

    if (next) returnTo(next)
    else layer.loadFailed()
  })

  return {
    bought: (bank: BoughtBank) => bank.isExpire && !brand.examsBy ? renew(bank) : run(() => chooseBought(page.isTop, bank)),
    followed: (exam: AttendedExam) => run(() => chooseFollowed(page.isTop, exam)),
    fixed: ({ id, classPath }: CatalogueNode) => run(() => choosePath(page.isTop, id, classPath)),
  }
}
