import * as api from '@/api'
import { brand } from '@/config/brand'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'
import { hideLoading, showLoading } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

export const CONTEST_EXAM = '答题挑战赛'
const NO_BANK = '题库专区正在建设中，请联系客服'

/** Where a purchase starts. */
export interface SaleSource {
  /** The letter of the practice that led to the purchase; see `toSceneFrom`. */
  sceneFrom?: string
  /**
   * "rjdhPay": the purchase starts in the computer-based exam, which is in landscape. Brands with packages then open the
   * exam's exit page in place of the exam, before the purchase.
   */
  sourcePage?: string
}

interface Product {
  orderType?: 'Paper'
  mainId: number
  tclassId: number | string
}

function openProduct({ orderType, mainId, tclassId }: Product, { sceneFrom = '', sourcePage }: SaleSource) {
  const replacesExam = brand.sellsPackages && sourcePage === 'rjdhPay'
  const address = addQuery(replacesExam ? Pages.EXAM_ROOM_EXIT : Pages.PRODUCT, {
    orderType,
    sourcePage: replacesExam ? sourcePage : undefined,
    mainId,
    tclassId,
    sceneFrom,
  })
  route.toUrl(address, { gtype: replacesExam ? 1 : 0 })
}

/** Opens the order page for a single paper. */
export const buyPaper = (paperId: number, tclassId: number, source: SaleSource) =>
  openProduct({ orderType: 'Paper', mainId: paperId, tclassId }, source)

/** Opens the premium package of the knowledge points. */
export function buyPremiumPoints(packageId: number) {
  if (packageId > 0) route.toUrl(addQuery(Pages.PACKAGE, { id: packageId }))
  else layer.info(NO_BANK)
}

/** Opens the contest of an exam, if there is one. */
export async function getClassActivityInfo(tclassId: number) {
  const contest = await $req.getData(api.Activity.GET_CLASS_ACTIVITY_INFO, { tclassId })
  if (contest?.id) {
    route.toUrl(addQuery('/sub/contest/main/index/index', { activityId: contest.id, fromPage: 'vipBuy' }))
  } else {
    layer.info(NO_BANK)
  }
}

/** Opens the contest if the user studies the contest exam, which has no bank. */
async function openContest() {
  const exam = $cache.getStudiedClass()
  if (exam?.sname === CONTEST_EXAM) await getClassActivityInfo(exam.sid)
  else layer.info(NO_BANK)
}

async function buyPackage(classCode: string, tclassId: number | string, source: SaleSource) {
  const { resultCode, resultMsg, model } = await $req.post(api.Exam.GET_AREA_BY_TCLASS_CODE, { classCode })
  if (resultCode === 'SUCCESS' && model?.id) {
    globalData.isExamGoPay = true
    openProduct({ mainId: model.id, tclassId }, source)
  } else if (resultCode === 'downSell') {
    layer.info(resultMsg)
  } else {
    await openContest()
  }
}

/** Opens the package of the chosen subject, for brands that sell packages. */
export async function toVipBuy(source: SaleSource = {}) {
  const code = $cache.getStudiedClass()?.tCode
  if (code) await buyPackage(code, 0, source)
  else await openContest()
}

/** Opens the purchase of a subject's bank. 0 means the chosen subject. */
export async function toVip(tclassId: number | string, source: SaleSource & { adCode?: string } = {}) {
  showLoading({ title: '加载中', mask: true })
  setTimeout(hideLoading, 500)

  if (!brand.sellsPackages) {
    const { sceneFrom = '', adCode = '' } = source
    return route.toUrl(addQuery(Pages.MEMBERSHIP, { orderType: 'Exam', tclassId, sceneFrom, adCode }))
  }
  const subject = Number(tclassId) ? await $req.getData(api.Exam.GET_TCLASS_BY_ID, { tclassId }) : null
  if (subject?.tclassCode) await buyPackage(subject.tclassCode, tclassId, source)
  else await toVipBuy(source)
}

/** Opens the purchase of the bank that the service has named when it refused to make an exercise paper. */
export function buyNamedBank(areaId: number | undefined, sceneFrom: string, tclassId?: number) {
  if (!areaId) return layer.info(NO_BANK)

  globalData.isExamGoPay = true
  route.toUrl(brand.sellsPackages
    ? addQuery(Pages.PRODUCT, { sceneFrom, mainId: areaId, tclassId })
    : addQuery(Pages.MEMBERSHIP, { orderType: 'Exam', tclassId, sceneFrom }))
}
