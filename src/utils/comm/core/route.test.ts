import { beforeEach, expect, it, vi } from 'vitest'
import { siteConfig } from '@/config/siteConfig'
import { manifest } from '@/manifest'
import { readAddress } from '@/shell/address'
import { panels } from '@/shell/handOver'
import { modals, notice } from '@/shell/notice'
import { getCurrentPages, push, relaunch, setManifest } from '@/shell/stack'
import { storage } from '@/shell/storage'
import { $cache } from '@/utils/cache/userCache'
import { routes } from './outsideHelpers'
import type { RouteOptions } from './route'
import { route } from './route'

const SEARCH_TAB = '/pages/main/souti/index/index'
const BANK_TAB = '/pages/main/main/index/index'
const LIST = '/sub/course/main/courseList/courseList'
const DETAIL = '/sub/course/main/detail/detail'
const LOGIN = '/sub/my_info/main/login/login'
const WEB = '/pages/main/comm/webload/webload'

const addresses = () => getCurrentPages().map(page => page.address)

const open = (link: string, options?: RouteOptions) => route.toUrl(link, { isPreRep: 0, ...options })

const agree = () => vi.waitFor(() => modals[0].close('confirm'))

/** The clock of the guard against double taps. Each test begins long after the one before. */
let now = 0

beforeEach(() => {
  now += 60_000
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  localStorage.clear()
  $cache.loginOut()
  setManifest(manifest)
  relaunch(SEARCH_TAB)
  push(LIST)
})

it.each<[string, RouteOptions, string[]]>([
  [`${DETAIL}?id=3`, {}, [SEARCH_TAB, LIST, `${DETAIL}?id=3`]],
  [`${DETAIL}?id=3`, { gtype: 1, param: { name: '会计 & 税法' } }, [SEARCH_TAB, `${DETAIL}?id=3&name=${encodeURIComponent('会计 & 税法')}`]],
  [DETAIL, { gtype: 3 }, [DETAIL]],
  ['pages/-/main/index/index', {}, [BANK_TAB]],
  [`/sub/course/-/detail/detail?id=3`, {}, [SEARCH_TAB, LIST, `${DETAIL}?id=3`]],
  ['/pages/-/comm/webload/webload', {}, [SEARCH_TAB, LIST, WEB]],
  ['HTTPS://a.cn/?b=1&c', {}, [SEARCH_TAB, LIST, `${WEB}_b?url=HTTPS%3A%2F%2Fa.cn%2F%3Fb%3D1%26c&isParam=1&title=`]],
  ['http://a.cn', { gtype: 10, isParam: '0', title: '帮助' }, [SEARCH_TAB, LIST, `${WEB}?url=http%3A%2F%2Fa.cn&isParam=0&title=${encodeURIComponent('帮助')}`]],
  ['', {}, [SEARCH_TAB, LIST]],
])('opens %s with %o', (link, options, expected) => {
  open(link, options)
  expect(addresses()).toEqual(expected)
})

it.each(['/pages/-/exam/index/index', '/sub/game/main/index/index?id=1'])('shows a message when %s leads to a page that this build does not have', (link) => {
  open(link)
  expect(notice.text).toBe('跳转链接不存在')
  expect(addresses()).toEqual([SEARCH_TAB, LIST])
})

it('opens the page of a protocol code, also when it is tapped twice', async () => {
  route.toUrl('PRIVACY')
  route.toUrl('PRIVACY')
  await vi.waitFor(() => expect(addresses()).toHaveLength(3))
  expect(readAddress(addresses()[2]).query.url).toMatch(/showProtocolNew\?.*type=PRIVACY/)
})

it('ignores all moves right after another one, except the way home', () => {
  route.toUrl(DETAIL, { repeat: '800' })
  now += 700
  route.toUrl(LIST)
  expect(addresses()).toEqual([SEARCH_TAB, LIST, DETAIL])
  now += 100
  route.toUrl(LIST)
  expect(addresses()).toEqual([SEARCH_TAB, LIST, DETAIL, LIST])
  route.goExamHome()
  expect(addresses()).toEqual([BANK_TAB])
})

it('opens the login page once, in place of a page that needs a login', async () => {
  open(DETAIL, { islogin: '1' })
  open(DETAIL, { isLogin: true })
  await vi.waitFor(() => expect(addresses()).toEqual([SEARCH_TAB, LIST, LOGIN]))

  $cache.setUserInfo({ token: 'a' })
  open(DETAIL, { isLogin: 1 })
  expect(addresses()).toEqual([SEARCH_TAB, LIST, LOGIN, DETAIL])
})

it('opens the mini-program of a link after the user has agreed, and tells it which app the user comes from', async () => {
  open('wxxcx://id:gh_1|path:pages/buy?guid:7&id=2|type:0')
  expect(modals[0]).toMatchObject({ title: '温馨提示', content: '即将打开微信并跳转至小程序，是否同意？' })
  await agree()
  const { 小程序: id, 页面: page } = (await vi.waitUntil(() => panels[0])).details as Record<string, string>
  expect(id).toBe('gh_1')
  expect(page).toMatch(/^pages\/buy\?guid:7&id=2&/)
  expect(readAddress(page).query).toMatchObject({ from: 'app', clientType: 'Android', fcode: '_h59', fromUrl: 's_mallpt_v5.6.5_y' })
  panels[0].answer('return', '')
})

it('`toWxXcx` returns false only if WeChat is missing, not if the user declines', async () => {
  storage.set('phone_wechat', false)
  const declined = route.toWxXcx('pages/a', 'gh_1')
  modals[0].close('cancel')
  expect(await declined).toBe(true)

  const missing = route.toWxXcx('pages/a', 'gh_1')
  await agree()
  expect(await missing).toBe(false)
})

it('opens customer service for a logged-in user only', async () => {
  const openContact = () => routes.wxContact(1, 'quanguo', 5)
  $cache.setUserInfo({ userId: 7, token: '' })
  await openContact()
  expect(modals).toHaveLength(0)

  $cache.setUserInfo({ userId: 7, token: 'a' })
  const contact = openContact()
  await agree()
  const { details } = await vi.waitUntil(() => panels[0])
  expect(details).toMatchObject({
    小程序: siteConfig.wxContactCode,
    页面: 'pages/wechat/wechat?clientType=APP&siteId=1&clientCode=-2&area=quanguo&uid=7&stype=1&examId=0&tclassId=0&productId=5',
  })
  panels[0].answer('return', '')
  await contact

  $cache.loginOut()
  await openContact()
  expect(route.getPageRoute()).toBe(LOGIN)
})
