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
  /** Called after a refusal, in place of the purchase dialog. */
  onDenied?: () => void
}

function payTipOf(test: TestAccess) {
  if (isPaperOnSale(test)) return 'paper'
  return isPremiumPoint(test) ? 'jdmt' : 'tiku'
}

/** Asks the user what to buy, and opens the purchase. For a paper on sale, only brands without packages also offer the bank. */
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

/** Returns whether the test may open. After a refusal, false is returned while the purchase dialog is still open. */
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
    case 'NOT_LOGIN': // the login page is already open
      return false
    default:
      layer.info(BUSY)
      return false
  }
}

/** Asks the service for a new exercise paper. Returns the paper's id, or null. Also hides the caller's loading notice. */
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

/** The id of a test that the user has begun and not handed in; null when the request has failed. */
const getLastTest = (query: Partial<LastTestQuestion>) => $req.getData(api.Exam.LAST_TEST, {
  ...query,
  tclassId: query.tclassId || 0,
  provinceCode: query.provinceCode || 'quanguo2',
})

/** Whether courses, and packages with courses, are hidden. */
function isFilterCourseXxb() {
  const hides = brand.hidesCourses || (brand.hidesCoursesInMiniProgram && $cache.getSystemInfo().isXcx)
  return hides && !$cache.getPageData('Course.IS_SHOW_COURSE')
}

/** Offers to open customer service. */
async function showIosTip() {
  const wantsHelp = await layer.showModal({ title: '温馨提示', cancelText: CANCEL, confirmText: '联系客服' })
  if (wantsHelp) appConfigHelper.toProtocol('KEFU')
}

/** Functions that practice pages use before they open a test, and some that these pages share. */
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
