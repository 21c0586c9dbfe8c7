/*
 * Checks how examAuthHelper asks for permission, offers a purchase after a refusal and requests
 * papers. Only the edges are replaced: $req.post returns prepared replies, route.toUrl records
 * addresses, and a fake dialog gives a fixed answer. The code between them runs for real, so the
 * expected addresses also cover bankPurchase.ts. Purchases after a dialog run in the background,
 * which is why those tests call settle before they look at the recorded addresses.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api'
import type { Envelope } from '@/api/endpoint'
import { brand } from '@/config/brand'
import { notice } from '@/shell/notice'
import type { DialogAnswer } from '@/utils/comm/core/dialog'
import { globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import type { AccessQuestion } from './examAuthHelper'
import { examAuthHelper } from './examAuthHelper'

/**
 * The code leads both checkPermission and createExercisePaper to a purchase dialog, and the
 * message becomes the text of that dialog.
 */
const REFUSED = { resultCode: 'PERMISSION_ERROR', resultMsg: '开通后可练习' }

const opened = vi.fn<typeof route.toUrl>()

// The mock, the flag and the notice outlive a single test. A flag left at true, for example, would
// let the onDenied test pass without the code setting it.
beforeEach(() => {
  opened.mockClear()
  vi.spyOn(route, 'toUrl').mockImplementation(opened)
  globalData.isExamGoPay = false
  notice.text = ''
})

/**
 * The reply is laid over a plain success, and each request in the test gets the same one. The
 * returned spy lets a test check what was sent.
 */
const serverAnswers = (reply: Partial<Envelope>) =>
  vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', ...reply })

/** Waits until everything that follows an answer has been done. */
const settle = () => new Promise(resolve => setTimeout(resolve))

/** A dialog whose user always gives this answer. */
const dialogWith = (answer: DialogAnswer) => ({ ask: vi.fn(async () => answer) })

/**
 * With an authId and a price this paper is on sale by itself, so the dialog offers it beside the
 * bank. Tests override the price with 0 to remove that offer.
 */
const mockPaper: AccessQuestion = { tclassId: 12, testType: 1, authId: 55, price: 9 }

// Each row pairs a test with the exact question sent. An authId of 0 drops both authId and mode;
// types 3 and 203 share loreTest, but only 3 sends ignoreFree; type 12 stays paperTest even for an
// analysis; an unmapped type such as 13 sends an empty authType.
it.each<[AccessQuestion, object]>([
  [{ tclassId: 0, testType: 1, authId: 55 }, { tclassId: 0, authType: 'imitateTest', mode: 'zt', authId: 55 }],
  [{ tclassId: 0, testType: 1, authId: 0, price: 9 }, { tclassId: 0, authType: 'imitateTest' }],
  [{ tclassId: 7, testType: 2, authId: 55, mode: 3, isAnalysis: true }, { tclassId: 7, authType: 'realAnalysis', mode: 'bt2', authId: 55 }],
  [{ tclassId: 0, testType: 3, authId: 8 }, { tclassId: 0, authType: 'loreTest', ignoreFree: 1, authId: 8 }],
  [{ tclassId: 0, testType: 203, authId: 8 }, { tclassId: 0, authType: 'loreTest' }],
  [{ tclassId: 0, testType: 12, authId: 8, isAnalysis: true }, { tclassId: 0, authType: 'paperTest', authId: 8 }],
  [{ tclassId: 0, testType: 110 }, { tclassId: 0, authType: 'sequenceTest', ignoreFree: 1 }],
  [{ tclassId: 0, testType: 13 }, { tclassId: 0, authType: '' }],
])('asks the service whether the user may open %o', async (test, question) => {
  const post = serverAnswers({})
  expect(await examAuthHelper.checkPermission(test, dialogWith('close'))).toBe(true)
  expect(post).toHaveBeenCalledWith(api.Exam.CHECK_PERMISSION, question)
})

// The type may be a number or a string, and the mode can change the letter: type 1 gives A in mode
// 0 and B in mode 3. A missing type has a letter of its own, K, while an unknown one has none.
it.each([
  [1, 0, 'A'],
  [1, 3, 'B'],
  ['2', 3, 'D'],
  [22, 3, 'O'],
  [8, 0, ''],
  [undefined, 0, 'K'],
  [999, 0, ''],
])('practice %s in mode %i has this letter in orders: "%s"', (testType, mode, letter) => {
  expect(examAuthHelper.toSceneFrom(testType, mode)).toBe(letter)
})

// NOT_LOGIN stays silent because the login page is already open. The other two codes reach the
// default branch, which shows a fixed text.
it.each([
  ['NOT_LOGIN', ''],
  ['fails', '系统繁忙，请稍后再试'],
  ['lock', '系统繁忙，请稍后再试'],
])('keeps the test closed after "%s"', async (resultCode, toast) => {
  serverAnswers({ resultCode })
  // The answer would start a purchase if the dialog were asked by mistake.
  const dialog = dialogWith('confirm')
  expect(await examAuthHelper.checkPermission(mockPaper, dialog)).toBe(false)
  expect(notice.text).toBe(toast)
  expect(dialog.ask).not.toHaveBeenCalled()
})

/**
 * The empty adCode stays in the address because toVip defaults it to an empty string, whereas
 * undefined values, such as the sourcePage of the paper order, are left out.
 */
const BANK_ORDER = '/sub/main/main/orderPayNew/orderPayNew?orderType=Exam&tclassId=12&sceneFrom=A&adCode='
const PAPER_ORDER = '/sub/main/main/vipBuy/vipBuy?orderType=Paper&mainId=55&tclassId=12&sceneFrom=A'

// For a paper at 9 the cancel button means buying the paper, so only closing the dialog declines.
// At 0 the same button is a plain cancel and opens nothing.
it.each<[DialogAnswer, number, string | undefined]>([
  ['confirm', 9, BANK_ORDER],
  ['cancel', 9, PAPER_ORDER],
  ['close', 9, undefined],
  ['confirm', 0, BANK_ORDER],
  ['cancel', 0, undefined],
])('after the answer "%s" for a paper that costs %i, opens %s', async (answer, price, address) => {
  serverAnswers(REFUSED)
  const dialog = dialogWith(answer)
  expect(await examAuthHelper.checkPermission({ ...mockPaper, price }, dialog)).toBe(false)
  expect(dialog.ask).toHaveBeenCalledWith({
    title: '温馨提示',
    content: '开通后可练习',
    confirmText: '购买题库',
    cancelText: price ? '购买试卷' : '取消',
    isShowClose: price > 0,
    payTipType: price ? 'paper' : 'tiku',
  })
  // checkPermission has returned before the purchase runs. Without this wait, the rows that expect
  // no address would pass whatever the code did.
  await settle()
  expect(opened.mock.calls.map(([link]) => link)).toEqual(address ? [address] : [])
})

it('calls `onDenied` in place of the dialog, and remembers that the user may buy something', async () => {
  serverAnswers(REFUSED)
  const onDenied = vi.fn()
  const dialog = dialogWith('confirm')
  expect(await examAuthHelper.checkPermission({ ...mockPaper, onDenied }, dialog)).toBe(false)
  expect(onDenied).toHaveBeenCalledOnce()
  expect(dialog.ask).not.toHaveBeenCalled()
  // The flag is set before the code chooses between onDenied and the dialog, so it holds on both
  // paths.
  expect(globalData.isExamGoPay).toBe(true)
})

it('opens the exit page in place of the computer-based exam if the brand sells packages', async () => {
  vi.spyOn(brand, 'sellsPackages', 'get').mockReturnValue(true)
  serverAnswers(REFUSED)
  // For such a brand the confirm button buys the paper, not the bank, so this answer leads to
  // buyPaper.
  await examAuthHelper.checkPermission({ ...mockPaper, sourcePage: 'rjdhPay' }, dialogWith('confirm'))
  await settle()
  expect(opened).toHaveBeenCalledWith(
    '/sub/exam/main/testOld/blank?orderType=Paper&sourcePage=rjdhPay&mainId=55&tclassId=12&sceneFrom=A',
    { gtype: 1 },
  )
})

it('opens the package of a subject if the brand sells packages', async () => {
  vi.spyOn(brand, 'sellsPackages', 'get').mockReturnValue(true)
  // One mock serves two requests in turn: subject 12 yields the code kj, and that code yields the
  // package id 31, which becomes mainId.
  vi.spyOn($req, 'post').mockImplementation(async path => ({
    resultCode: 'SUCCESS',
    resultMsg: '',
    model: path === api.Exam.GET_TCLASS_BY_ID ? { tclassCode: 'kj' } : { id: 31 },
  }) as never)
  await examAuthHelper.toVip(12, { sceneFrom: 'E' })
  expect(opened).toHaveBeenCalledWith('/sub/main/main/vipBuy/vipBuy?mainId=31&tclassId=12&sceneFrom=E', { gtype: 0 })
})

it('returns the id of a new exercise paper', async () => {
  const post = serverAnswers({ model: 4711 })
  const params = { classId: 0, from: 10, questionCount: 5 }
  expect(await examAuthHelper.createExercisePaper(params, 'H', dialogWith('close'))).toBe(4711)
  expect(post).toHaveBeenCalledWith(api.Exam.CREATE_EXERCISE_PAPER, params)
})

it('does not use the id of an own bank as the id of an exam to sell', async () => {
  serverAnswers({ ...REFUSED, model: { areaId: 3 } })
  // The areaId of 3 is needed to get past the notice that there is no bank; tikuType is what keeps
  // classId 12 out of the address.
  await examAuthHelper.createExercisePaper({ classId: 12, tikuType: 'person' }, 'H', dialogWith('confirm'))
  await settle()
  expect(opened).toHaveBeenCalledWith('/sub/main/main/orderPayNew/orderPayNew?orderType=Exam&sceneFrom=H')
})

// The areaId decides whether there is a bank to sell, but this brand's address does not contain
// it. For other failures the service's own message wins over the general one.
it.each([
  [{ ...REFUSED, model: { areaId: 3 } }, '/sub/main/main/orderPayNew/orderPayNew?orderType=Exam&tclassId=12&sceneFrom=H', ''],
  [REFUSED, undefined, '题库专区正在建设中，请联系客服'],
  [{ resultCode: 'fails', resultMsg: '登录已失效' }, undefined, '登录已失效'],
  [{ resultCode: 'fails', resultMsg: '' }, undefined, '系统繁忙，请稍后再试'],
])('when the service answers %o to a request for an exercise paper, opens %s and shows "%s"', async (reply, address, toast) => {
  serverAnswers(reply)
  expect(await examAuthHelper.createExercisePaper({ classId: 12 }, 'H', dialogWith('confirm'))).toBeNull()
  await settle()
  expect(notice.text).toBe(toast)
  expect(opened.mock.calls.map(([link]) => link)).toEqual(address ? [address] : [])
})

it('by default, looks for an unfinished test of the chosen subject in the whole country', async () => {
  const post = serverAnswers({ model: 99 })
  expect(await examAuthHelper.getLastTest({ paperId: 5, provinceCode: '' })).toBe(99)
  // Both the missing subject and the empty province are replaced by defaults, while paperId passes
  // through unchanged.
  expect(post).toHaveBeenCalledWith(api.Exam.LAST_TEST, { paperId: 5, tclassId: 0, provinceCode: 'quanguo2' })
})
