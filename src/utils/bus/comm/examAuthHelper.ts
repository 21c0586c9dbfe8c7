import * as api from '@/api'
import type { LastTestQuestion } from '@/api/attempt'
import type { Envelope, Fields } from '@/api/endpoint'
import { brand } from '@/config/brand'
import { hideLoading } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import type { Dialog } from '@/utils/comm/core/dialog'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { appConfigHelper } from './appConfigHelper'
import type { SaleSource } from './bankPurchase'
import { buyNamedBank, buyPaper, buyPremiumPoints, getClassActivityInfo, toVip, toVipBuy } from './bankPurchase'
import { getDate, getTotalList, getTotalNum, objToArray, objToArray2 } from './examChoices'
import { getTclassIdProvince, loadPageSubject } from './examSubject'
import type { TestAccess } from './testTypes'
import { isPaperOnSale, isPremiumPoint, permissionQuestion, toAuthType, toSceneFrom } from './testTypes'

const BUSY = '系统繁忙，请稍后再试'
const BUY_BANK = '购买题库'
const BUY_PAPER = '购买试卷'
const CANCEL = '取消'

export interface AccessQuestion extends TestAccess, Pick<SaleSource, 'sourcePage'> {
  /** Takes the place of the purchase dialog. */
  onDenied?: () => void
}

function payTipOf(test: TestAccess) {
  if (isPaperOnSale(test)) return 'paper'
  return isPremiumPoint(test) ? 'jdmt' : 'tiku'
}

/** Asks what to buy and opens it. Brands with packages offer a paper in place of the bank, the others beside it. */
async function offerPurchase(test: AccessQuestion, refusal: Envelope, dialog: Dialog) {
  const paperOnSale = isPaperOnSale(test)
  const confirmText = paperOnSale && brand.sellsPackages ? BUY_PAPER : BUY_BANK
  const cancelText = paperOnSale && !brand.sellsPackages ? BUY_PAPER : CANCEL
  const answer = await dialog.ask({
    title: '温馨提示',
    content: refusal.resultMsg,
    confirmText,
    cancelText,
    isShowClose: cancelText === BUY_PAPER,
    payTipType: payTipOf(test),
  })
  const wish = { confirm: confirmText, cancel: cancelText, close: CANCEL }[answer]
  if (wish === CANCEL) return

  const source = { sceneFrom: toSceneFrom(test.testType, test.mode), sourcePage: test.sourcePage }
  if (wish === BUY_PAPER) buyPaper(test.authId!, test.tclassId, source)
  else if (isPremiumPoint(test)) buyPremiumPoints(Number(refusal.extraInfoMap?.jingdian ?? 0))
  else await toVip(test.tclassId, source)
}

/** True when the test may open. A refusal is answered at once, while the dialog still offers the purchase. */
async function checkPermission(test: AccessQuestion, dialog: Dialog): Promise<boolean> {
  const reply = await $req.post(api.Exam.CHECK_PERMISSION, permissionQuestion(test))
  switch (reply.resultCode) {
    case 'SUCCESS':
      return true
    case 'PERMISSION_ERROR':
      globalData.isExamGoPay = true
      if (test.onDenied) test.onDenied()
      else void offerPurchase(test, reply, dialog)
      return false
    case 'NOT_LOGIN': // the login is open already
      return false
    default:
      layer.info(BUSY)
      return false
  }
}

/** Has the service put an exercise together; the new paper's id, or null. Ends the caller's loading indicator. */
async function createExercisePaper(params: Fields, sceneFrom: string, dialog: Dialog): Promise<number | null> {
  const { resultCode, resultMsg, model } = await $req.post(api.Exam.CREATE_EXERCISE_PAPER, params)
  hideLoading()
  if (resultCode === 'SUCCESS' && typeof model === 'number') return model

  if (resultCode === 'PERMISSION_ERROR') {
    const question = { content: resultMsg, confirmText: BUY_BANK, cancelText: CANCEL, payTipType: 'tiku' }
    const areaId = typeof model === 'object' ? model?.areaId : undefined
    const tclassId = params.tikuType === 'person' ? undefined : params.classId || undefined
    void dialog.ask(question).then(answer => answer === 'confirm' && buyNamedBank(areaId, sceneFrom, tclassId))
  } else {
    layer.info(resultMsg || BUSY)
  }
  return null
}

/** The id of a test that the user has begun and not handed in; null for a lost connection. */
const getLastTest = (query: Partial<LastTestQuestion>) => $req.getData(api.Exam.LAST_TEST, {
  ...query,
  tclassId: query.tclassId || 0,
  provinceCode: query.provinceCode || 'quanguo2',
})

/** Whether courses, and the packages that hold some, stay out of sight. */
function isFilterCourseXxb() {
  const hides = brand.hidesCourses || (brand.hidesCoursesInMiniProgram && $cache.getSystemInfo().isXcx)
  return hides && !$cache.getPageData('Course.IS_SHOW_COURSE')
}

/** Refers the user to customer service. */
async function showIosTip() {
  const wantsHelp = await layer.showModal({ title: '温馨提示', cancelText: CANCEL, confirmText: '联系客服' })
  if (wantsHelp) appConfigHelper.toProtocol('KEFU')
}

/** What practice pages ask before they open a test, and what they share beside it. */
export const examAuthHelper = {
  checkPermission,
  toAuthType,
  toSceneFrom,
  toVip,
  toVipBuy,
  getClassActivityInfo,
  createExercisePaper,
  getLastTest,
  isFilterCourseXxb,
  showIosTip,
  getTclassIdProvince,
  loadPageSubject,
  getTotalList,
  getTotalNum,
  objToArray,
  objToArray2,
  getDate,
}
