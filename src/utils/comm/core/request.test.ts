import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Ask, Common, Course, Exam, User } from '@/api'
import { encryptText } from '@/api/cipher'
import type { Fields } from '@/api/endpoint'
import type { Brand } from '@/config/brand'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { notice } from '@/shell/notice'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { permision } from '@/utils/bus/comm/permision'
import { WHOLE_COUNTRY } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { aesHelper } from './aesHelper'
import { layer } from './layer'
import { requests } from './outsideHelpers'
import { $req } from './request'

const { ENCRYPT_KEY } = vi.hoisted(() => {
  const keys = { SIGN_KEY: 'fedcba9876543210', ENCRYPT_KEY: '0123456789abcdef' }
  for (const [name, key] of Object.entries(keys)) vi.stubEnv(`VITE_${name}`, key)
  return keys
})

const OFFLINE = { resultCode: 'fails', resultMsg: '当前网络不可用，请检查网络设置' }
const BUSY = { resultCode: 'fails', resultMsg: '系统繁忙，请稍后再试' }

const fetched = vi.fn<(url: string, init: RequestInit) => Promise<Response>>()

const serviceAnswers = (reply: unknown, status = 200) =>
  fetched.mockImplementation(async () => new Response(typeof reply === 'string' ? reply : JSON.stringify(reply), { status }))

function sent() {
  const [url, { body, headers }] = fetched.mock.lastCall!
  return { url, body, headers: headers as Record<string, string> }
}
const sentRecord = () => JSON.parse(aesHelper.aesDecode2(sent().body as string))

const subject = { id: 7, code: 'jzgl', name: '建筑管理', shortName: '管理', classPath: '1,2,7', xcounts: 90 }

beforeEach(() => {
  localStorage.clear()
  vi.stubGlobal('fetch', fetched)
  serviceAnswers({ resultCode: 'SUCCESS' })
  $cache.initCache()
  $cache.setExamClass({ cid: 1, sid: 2, tids: [subject] })
  notice.text = ''
})

afterEach(() => vi.useRealTimers())

it('puts the parameters of a GET request at the end of its address, encoded', async () => {
  await $req.get(Exam.GET_MODELS, { tclassId: 1, note: '密文里有加号和等号' } as never)
  const [, query] = sent().url.split('?')
  expect(query).not.toMatch(/[+/=]/)
  expect(JSON.parse(aesHelper.aesDecode2(decodeURIComponent(query)))).toMatchObject({ tclassId: 1 })

  await requests.streamRequestUrl('ai/answer', 'GET', { title: 'a&b' }).then(task => task.abort())
  expect(sent()).toMatchObject({ url: `${siteConfig.reqHost}/ai/answer?title=a%26b`, body: undefined })
})

it.each<[string, Fields, Fields]>([
  ['the chosen subject for 0', { tclassId: 0, classId: '0', code: 'tCode' }, { tclassId: 7, classId: 7, code: 'jzgl' }],
  ['the name and path of the chosen subject', { className: '', paths: 0, tclassPath: '' }, { className: '建筑管理', paths: '1,2,7', tclassPath: '1,2,7' }],
  ['the chosen exam', { examId: '' }, { examId: 2 }],
  ['the values that the caller has chosen', { tclassId: 3, examId: 4, code: 'x' }, { tclassId: 3, examId: 4, code: 'x' }],
  ['no subject at all for -1', { tclassId: -1 }, { tclassId: 0 }],
])('sends %s', async (_, params, expected) => {
  await $req.post(Exam.GET_MODELS, params)
  expect(sentRecord()).toEqual(expected)
})

it('does not change the fields while no exam is chosen', async () => {
  $cache.clearExamClass()
  await $req.post(Exam.GET_MODELS, { tclassId: 0, examId: '' })
  expect(sentRecord()).toEqual({ tclassId: 0, examId: '' })
  await $req.post(Exam.GET_MODELS, { tclassId: '-1' })
  expect(sentRecord()).toEqual({ tclassId: 0 })
})

it.each<[Brand['examsBy'], string, Fields, Fields]>([
  ['school', Common.GET_CLASS_TREE, { lv: 1 }, { lv: 1, schoolId: 1 }],
  ['school', Common.GET_CLASS_TREE, { schoolId: 9 }, { schoolId: 9 }],
  ['school', Exam.GET_STU_DOC, { lv: 1 }, { lv: 1 }],
  ['region', Exam.GET_STU_DOC, { lv: 1 }, { lv: 1, areaCode: 'quanguo' }],
  ['region', Exam.GET_MODELS, { examId: 0 }, { examId: 77 }],
])('for a brand that sorts exams by %s, sends to %s the fields %j as %j', async (way, path, params, expected) => {
  vi.spyOn(brand, 'examsBy', 'get').mockReturnValue(way)
  $cache.setProvince({ ...WHOLE_COUNTRY, isShow: true })
  vi.spyOn(siteConfig, 'examClassId', 'get').mockReturnValue(77)
  await $req.post(path, params)
  expect(sentRecord()).toEqual(expected)
})

it('encrypts and signs the body; an empty record has no body, and "null" is signed', async () => {
  await $req.post(Exam.SEARCH_EXAM, { keyword: '合同' })
  expect(sent()).toMatchObject({
    url: `${siteConfig.reqHost}/exam/search/searchExam`,
    body: 'IgSfiU72KPRIJUuB9ZHanfl33RIsfenDzG3Kwmpxr8E=',
    headers: { sign: '2db1e2dc104428e80333edff08eb2270' },
  })
  await $req.post(User.GET_USER_INFO)
  expect(sent()).toMatchObject({ body: undefined, headers: { sign: 'ace8a05aaec95cd9558807ebdf7f2b12' } })
})

it('sends headers about the user and the app, in ASCII only', async () => {
  $cache.setUserInfo({ token: 'mine' })
  $cache.setChannelInfo({ source: '地铁广告' })
  await $req.post(User.GET_USER_INFO)
  const { extInfo, ...headers } = sent().headers
  expect(headers).toMatchObject({ token: 'mine', clientOsType: 'ANDROID', platformId: '7', appVersion: '5.6.5', siteId: '1' })
  expect(extInfo).toMatch(/^[\x20-\x7e]+$/)
  expect(JSON.parse(extInfo)).toMatchObject({ source: '地铁广告', highVersion: '1', areaFroms: 'yk,dk' })
})

it('sends a plain form with `noSign`, without anything about the user', async () => {
  $cache.setUserInfo({ token: 'mine' })
  await $req.post(Exam.GET_MODELS, { tclassId: 0, noSign: true })
  expect(sent()).toMatchObject({ body: 'tclassId=0&noSign=true' })
  expect(Object.keys(sent().headers)).toEqual(['content-type', 'clientType'])
})

it.each<[string, () => Promise<unknown>, Fields, unknown]>([
  ['returns an empty list if the service leaves the list out', () => $req.getData(Exam.MY_CLASS), {}, []],
  ['returns an empty page if the service leaves the page out', () => $req.getData(Ask.LIST, { pageNum: 1, pageSize: 10 }), { model: null }, { datas: [], totalCount: 0 }],
  ['returns a page with an empty list if the service leaves its rows out', () => $req.getData(Ask.LIST, { pageNum: 1, pageSize: 10 }), { model: { totalCount: 3 } }, { datas: [], totalCount: 3 }],
  ['returns a record with an empty list if the service leaves the record out', () => $req.getData(Common.GET_CLASS, { tclassId: 5, lv: 1 }), { model: null }, { data: [] }],
  ['returns undefined, not null, if the service leaves the record out', () => $req.getData(Exam.GET_AREA_BY_TCLASS_CODE, { classCode: '' }), { model: null }, undefined],
  ['returns undefined if the record lacks the field that every page needs', () => $req.getData(Course.DETAIL, { id: 5 }), { model: { isBuy: true } }, undefined],
  ['returns a record without fields if the service leaves out a part of a page', () => $req.getData(Exam.GET_EXAM_TAGS, { examId: 1, provinceCode: '' }), { model: null }, {}],
  ['removes fields that are null', () => $req.getData(User.AREA_LIST), { model: [{ name: null, subjects: [{ id: 1, days: null }] }] }, [{ subjects: [{ id: 1 }] }]],
])('%s', async (_, ask, reply, model) => {
  serviceAnswers({ resultCode: 'SUCCESS', ...reply })
  expect(await ask()).toStrictEqual(model)
})

it.each([
  ['a record', JSON.stringify({ id: 5 }), { id: 5 }],
  ['a plain text', 'token-1', 'token-1'],
])('decrypts %s', async (_, text, model) => {
  serviceAnswers({ resultCode: 'SUCCESS', model: encryptText(text, ENCRYPT_KEY) })
  expect(await $req.getData(User.GET_USER_INFO)).toEqual(model)
})

it.each([
  ['a refusal', () => serviceAnswers({ resultCode: 'lock', resultMsg: '已冻结', model: { id: 5 } }), { resultCode: 'lock', resultMsg: '已冻结' }],
  ['an HTTP error', () => serviceAnswers({ resultCode: 'SUCCESS' }, 502), BUSY],
  ['a web page in place of a reply', () => serviceAnswers('<html>'), BUSY],
  ['no answer in time', () => fetched.mockRejectedValue(new DOMException('', 'TimeoutError')), BUSY],
  ['a lost connection', () => fetched.mockRejectedValue(new TypeError('Failed to fetch')), OFFLINE],
])('%s gives an envelope without a model', async (_, happens, envelope) => {
  happens()
  expect(await $req.post(User.GET_USER_INFO, { isErrorAlert: true })).toMatchObject(envelope)
  expect(notice.text).toBe(envelope.resultMsg)
  expect(await $req.getData(User.GET_USER_INFO)).toBeNull()
})

it('shows a general text for a refusal without a reason', async () => {
  serviceAnswers({ resultCode: 'lock', resultMsg: null })
  const { resultMsg } = await $req.post(User.GET_USER_INFO)
  layer.info(resultMsg)
  expect(notice.text).toBe('系统开小差了，请重试')
})

it('sends no request that needs a login while the user is logged out', async () => {
  fetched.mockClear()
  expect(await $req.post(User.GET_USER_INFO, { powGroup: 'vip,login', isErrorAlert: true })).toEqual(BUSY)
  expect(fetched).not.toHaveBeenCalled()
  expect(notice.text).toBe('')
})

it('ends an expired login, and opens the login page once for all replies within a second', async () => {
  vi.useFakeTimers()
  const opensLogin = vi.spyOn(loginHelper, 'uniPreLogin').mockResolvedValue()
  const ask = async () => {
    const reply = await $req.post(User.GET_USER_INFO, { isErrorAlert: true })
    await vi.dynamicImportSettled()
    return reply
  }
  $cache.setUserInfo({ token: 'mine' })
  serviceAnswers({ CodeID: 4, resultCode: 'SUCCESS' }) // the number means something else
  await ask()
  expect($cache.isLoginSync()).toBe(true)

  serviceAnswers({ CodeID: '336', resultCode: 'SUCCESS', model: { id: 5 } })
  expect(await ask()).toMatchObject({ resultCode: 'NOT_LOGIN', resultMsg: '登录已失效', model: undefined })
  expect($cache.isLoginSync()).toBe(false)
  vi.advanceTimersByTime(500)
  await ask()
  expect(opensLogin).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1000)
  await ask()
  expect(opensLogin).toHaveBeenCalledTimes(2)
  expect(notice.text).toBe('')
})

it('a refusal for an earlier login does not end the present login', async () => {
  $cache.setUserInfo({ token: 'old' })
  serviceAnswers({ resultCode: 'NOT_LOGIN' })
  const asked = $req.getData(User.GET_USER_INFO)
  $cache.setUserInfo({ token: 'new' })
  expect(await asked).toBeNull()
  expect($cache.getUserInfo()?.token).toBe('new')
})

const picture = new Blob(['picture'])

it.each<[string, () => Promise<unknown>, unknown, string[]]>([
  ['a picture', () => $req.upload(picture), 'https://img/1.png', ['2', 'thzcn', 'photo']],
  ['a picture as text', () => $req.uploadBase64('aGk='), 'https://img/1.png', ['2', 'thzcn', 'photo']],
  ['a file', () => requests.uploadFile(picture), { accessUrl: 'https://img/1.png' }, ['2', 'thzcms', 'site']],
])('uploads %s', async (_, upload, stored, fields) => {
  serviceAnswers({ resultCode: 'SUCCESS', model: { accessUrl: 'https://img/1.png' } })
  expect(await upload()).toEqual(stored)
  const form = sent().body as FormData
  expect(['appId', 'prefix', 'module'].map(name => form.get(name))).toEqual(fields)
  expect(sent().headers).not.toHaveProperty('content-type') // the browser adds it, with the boundary

  serviceAnswers({ resultCode: 'SIZE_ERROR' })
  expect(await upload()).toBeNull()
})

it('uploads the first of several picked pictures', async () => {
  vi.spyOn(permision, 'isAuthStore').mockResolvedValue(true)
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    Object.defineProperty(this, 'files', { value: [new File([], '1.png'), new File([], '2.png')] })
    this.dispatchEvent(new Event('change'))
  })
  serviceAnswers({ resultCode: 'SUCCESS', model: 'https://img/1.png' })
  fetched.mockClear()
  expect(await requests.uploadImg(3)).toBe('https://img/1.png')
  expect(fetched).toHaveBeenCalledTimes(1)
  expect(((sent().body as FormData).get('imgfile') as File).name).toBe('1.png')
})

it('records a visit as plain JSON, in which the fields of the caller replace the default ones', () => {
  $cache.setUserInfo({ userId: 12, token: 'mine' })
  $req.addAction({ module: 50590, dataId: 7, extra: 'x' })
  const { url, body, headers } = sent()
  expect(url).toBe(siteConfig.actionUrl)
  expect(Object.keys(headers)).toEqual(['content-type'])
  expect(JSON.parse(body as string)).toMatchObject({ module: 50590, dataId: 7, extra: 'x', uid: 12, appStore: 'allpt', visitTime: 0 })
})
