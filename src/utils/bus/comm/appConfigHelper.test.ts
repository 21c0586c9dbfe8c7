import { beforeEach, expect, it, vi } from 'vitest'
import type { Envelope } from '@/api/endpoint'
import { encryptText } from '@/api/cipher'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { log } from '@/shell/log'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { route } from '@/utils/comm/core/route'
import { appConfigHelper } from './appConfigHelper'

const entry = (fields: Record<string, string>) =>
  JSON.stringify(Object.entries(fields).map(([congfigName, value]) => ({ congfigName, value })))

const menu = (code: string, ...names: string[]) => ({ code, children: names.map(name => ({ code: '', jsonVal: entry({ name }) })) })

const tree = (...children: object[]) => ({ resultCode: '200', model: [{ code: 'root', children }] })

let reply: Partial<Envelope>

const fetchReply = vi.fn<typeof fetch>(async () => new Response(JSON.stringify(reply)))

const sentFields = (call: number) => Object.fromEntries(new URLSearchParams(String(fetchReply.mock.calls[call][1]!.body)))

beforeEach(() => {
  fetchReply.mockClear()
  vi.stubGlobal('fetch', fetchReply)
  vi.spyOn(log, 'error').mockReturnValue()
  localStorage.clear()
  globalData.appMunus = null
  globalData.pageCash = {}
})

it('uses a remote tree if it has the settings menu, and keeps menus that are missing from later replies', async () => {
  expect(appConfigHelper.getMenus()).toMatchObject({ isdf: true, menus: { myset: expect.any(Array) } })

  reply = tree(menu('app_index_menus', '考点练习'))
  expect(await appConfigHelper.updateMenus()).toBeNull()
  expect(appConfigHelper.getMenus().isdf).toBe(true)

  reply = tree(
    { code: 'my tab', children: [menu('app_my_setup', '个人信息', '设置')] },
    { code: 'app_param', jsonVal: entry({ kefu: 'https://a.cn' }) },
  )
  await appConfigHelper.updateMenus()
  reply = tree(menu('app_course_index', '免费课程'))
  const menus = await appConfigHelper.updateMenus()
  expect(menus).toEqual({
    index: [{ name: '考点练习' }],
    myset: [{ name: '个人信息' }, { name: '设置' }],
    param: { kefu: 'https://a.cn' },
    course: [{ name: '免费课程' }],
  })

  globalData.appMunus = null // the next start of the app
  expect(appConfigHelper.getMenus()).toEqual({ isdf: false, menus })

  reply = tree(menu('app_course_index', '课程咨询'), { code: 'app_param', jsonVal: '{}' })
  expect(await appConfigHelper.updateMenus()).toBeNull()
  expect(appConfigHelper.getMenus().menus).toEqual(menus)
})

it('sends the version record as plain form fields, with only the fields of this request', async () => {
  reply = { resultCode: 'SUCCESS' }
  expect(await appConfigHelper.addRecord('SUGGEST', '加个夜间模式')).toBe(true)
  reply = { resultCode: '200' }
  await appConfigHelper.getNewestVersion()
  expect(fetchReply.mock.calls[0][0]).toBe(`${siteConfig.appHost}/api/feedback/record`)
  expect(sentFields(0)).toEqual({ ...$cache.getVersion(), noSign: 'true', feedbackType: 'SUGGEST', content: '加个夜间模式' })
  expect(sentFields(1)).toEqual({ ...$cache.getVersion(), noSign: 'true', patchVersion: '5.6.5' })
})

it.each([
  ['no newer version', { resultCode: 200, model: null }, { kind: 'known', versionInfo: null, patchInfo: null }],
  ['a patch', { resultCode: '200', extraInfoMap: { newPatchUrl: '/p' } }, { kind: 'known', versionInfo: null, patchInfo: { newPatchUrl: '/p' } }],
  ['a refusal', { resultCode: '500', resultMsg: '维护中' }, { kind: 'failed', message: '维护中' }],
])('returns the result of a version check: %s', async (_, envelope, expected) => {
  reply = envelope
  expect(await appConfigHelper.getNewestVersion()).toEqual(expected)
})

const protocolPage = (type: string) => `${siteConfig.appHost}/api/config/showProtocolNew?appId=-2&type=${type}&marketId=10`
const reportPage = `${siteConfig.mobileSite}/userearnings/error_correct_jfc.aspx`

it.each([
  ['KEFU', {}, `${siteConfig.mobileSite}/chatLink.htm?channelId=${siteConfig.kefuChannel}`],
  ['UPLOAD', {}, '/sub/souti/main/uploadItem/uploadItem'],
  ['MEMBER_NOTES', {}, protocolPage('MEMBER_NOTES')],
  ['INVOICE', { orderId: 8 }, `${siteConfig.invoiceHost}/fapiao/reg.do?isHiddenHead=1&siteId=3&orderId=8`],
  ['TKERROR', { questionId: 7, userid: 5, username: '李' }, `${reportPage}?siteId=1&questionId=7&userid=5&username=%E6%9D%8E&errorType=0&title=&sceneCode=`],
  ['TKERROR', { errorType: 1, title: 'A&B#1' }, `${reportPage}?siteId=1&errorType=1&title=A%26B%231&sceneCode=`],
])('opens %s with %o', (code, fields, link) => {
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  appConfigHelper.toProtocol(code, fields)
  expect(toUrl).toHaveBeenCalledWith(link)
})

it('opens the contact page when the mini-program of customer service cannot be opened', async () => {
  vi.spyOn(brand, 'hasContactMiniProgram', 'get').mockReturnValue(true)
  const launch = vi.spyOn(route, 'toWxXcx').mockResolvedValueOnce(true).mockResolvedValueOnce(false)
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  appConfigHelper.toProtocol('KEFU')
  appConfigHelper.toProtocol('KEFU')
  await vi.waitFor(() => expect(toUrl).toHaveBeenCalledExactlyOnceWith('/sub/my/main/contact/contact'))
  expect(launch).toHaveBeenCalledWith('sub/my/main/contact/contact', siteConfig.appWxCode)
})

it('decrypts the speech settings, and uses the built-in settings when the remote ones are broken', () => {
  const builtIn = appConfigHelper.getAppPubConfig()
  expect(builtIn).toMatchObject({ baiduSpeech: { android: {}, ios: {} }, isShowWeixin: '1', isTouristLogin: 0, touristLoginTxt: '快捷登录', isShowPhoneLogin: 1 })

  const remote = { android: 'a', ios: 'i' }
  globalData.appMunus = { plugs: { speech_rec: encryptText(JSON.stringify(remote), siteConfig.plugKey) } }
  expect(appConfigHelper.getAppPubConfig()).toEqual({ baiduSpeech: remote })

  globalData.appMunus = { plugs: { speech_rec: encryptText('{}', 'another key 1234') } }
  expect(appConfigHelper.getAppPubConfig()).toEqual({ baiduSpeech: builtIn.baiduSpeech })
})

it('returns known system parameters at once, and loads new ones for the next call', async () => {
  reply = { resultCode: 'SUCCESS', model: { orderPayTitle: '可加购' } }
  expect(await appConfigHelper.getSysParam()).toEqual({ orderPayTitle: '可加购' })
  reply = { resultCode: 'SUCCESS', model: { orderPayTitle: '一起买' } }
  expect(await appConfigHelper.getSysParam()).toEqual({ orderPayTitle: '可加购' })
  await vi.waitFor(async () => expect(await appConfigHelper.getSysParam()).toEqual({ orderPayTitle: '一起买' }))
})

it('loads the catalogue of personal data again until a reply has categories', async () => {
  const catalogue = { desc: '', categories: [{ code: 'basic', name: '', items: [] }] }
  for (const model of [{ categories: [] }, catalogue, catalogue]) {
    reply = { resultCode: 'SUCCESS', model }
    expect(await appConfigHelper.getPrivacyParam()).toEqual(model)
  }
  expect(fetchReply).toHaveBeenCalledTimes(2)
  expect(fetchReply.mock.calls[0][0]).toMatch(/getSysParam\?.*code=thz_privacy_list/)
})
