import { beforeEach, expect, it, vi } from 'vitest'
import { Ask, User } from '@/api'
import { manifest } from '@/manifest'
import { panels } from '@/shell/handOver'
import { notice } from '@/shell/notice'
import { secrets } from '@/shell/secrets'
import { getCurrentPages, push, relaunch, setManifest } from '@/shell/stack'
import { $cache } from '@/utils/cache/userCache'
import { ALL_MODULES, globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { loginHelper } from './loginHelper'

// jsdom has no database for the protected store
const kept = vi.hoisted(() => new Map<string, unknown>())
vi.mock('@/shell/secrets', () => ({
  secrets: {
    get: async (name: string) => kept.get(name) ?? null,
    set: async (name: string, value: unknown) => !!kept.set(name, value),
    remove: async (name: string) => void kept.delete(name),
  },
}))

const SEARCH_TAB = '/pages/main/souti/index/index'
const LOGIN = '/sub/my_info/main/login/login'
const TEMP_ACCOUNT = 'Comm.TEMP_ACCOUNT'

const success = (model: unknown) => ({ resultCode: 'SUCCESS', resultMsg: '', model })
const refused = { resultCode: 'ERROR', resultMsg: '不行' }
const noConnection = { resultCode: 'fails', resultMsg: '当前网络不可用，请检查网络设置' }

const account = success({ uid: 7, userName: 'lin', extendMap: { oldUserId: 3 } })
const bought = { username: 'guest7', password: 'p', orderid: 'A1', ckTotal: 0 }

/** The replies of the service, by path. */
let replies: Record<string, object>
const asked = vi.fn()

beforeEach(() => {
  localStorage.clear()
  kept.clear()
  asked.mockClear()
  Object.assign(globalData, { refreshModule: '', openId: undefined })
  $cache.loginOut()
  setManifest(manifest)
  relaunch(SEARCH_TAB)
  replies = { [User.GET_USER_INFO]: account }
  vi.spyOn($req, 'post').mockImplementation(async (path, fields) => {
    asked(path, fields)
    return replies[path] as never
  })
})

it('opens the login page only once, also right after another page has opened', async () => {
  route.toUrl('/sub/my/main/about/about')
  await loginHelper.uniPreLogin()
  await loginHelper.uniPreLogin()
  expect(getCurrentPages().map(page => page.address)).toEqual([SEARCH_TAB, '/sub/my/main/about/about', LOGIN])
})

it('logs in with WeChat, and adds the name and ids from the service', async () => {
  replies[User.WX_LOGIN] = success('token-1')
  push(LOGIN)
  const login = loginHelper.getAuthUserInfo({ isAiCard: 1 })
  await vi.waitFor(() => panels[0].answer('allow', ''))

  expect(await login).toMatchObject({ resultCode: 'SUCCESS', model: { token: 'token-1' } })
  expect(asked).toHaveBeenCalledWith(User.WX_LOGIN, {
    code: expect.any(String),
    tclassId: 0,
    workerId: 0,
    pageFrom: 'pages/main/souti/index/index',
    isAiCard: 1,
    oauthType: 'wx_slave_app',
  })
  expect($cache.getUserInfo()).toMatchObject({ token: 'token-1', userId: 7, userName: 'lin', oldUserId: 3 })
  expect(globalData.refreshModule).toBe(ALL_MODULES)
  expect(notice.kind).toBe('none')
})

it('does not store the login if the caller wants to do this, and returns a refusal', async () => {
  replies[User.WX_LOGIN] = success('token-1')
  expect(await loginHelper.wxLogin('code', { loadUserInfo: false })).toMatchObject({ model: { token: 'token-1' } })
  replies[User.WX_LOGIN] = refused
  expect(await loginHelper.wxLogin('code')).toEqual(refused)
  expect($cache.getUserInfo()).toBeNull()
})

it('does not restore a login that has ended during the request', async () => {
  $cache.setUserInfo({ token: 'a' })
  const update = loginHelper.updateUserInfo()
  $cache.loginOut()
  await update
  expect($cache.getUserInfo()).toBeNull()
})

it('asks for name and id only while they are missing', async () => {
  expect(await loginHelper.getUserInfo()).toEqual({})
  $cache.setUserInfo({ token: 'a' })
  expect(await loginHelper.getUserInfo()).toMatchObject({ userId: 7, userName: 'lin' })
  await loginHelper.getUserInfo()
  expect(asked).toHaveBeenCalledTimes(1)
})

it('logs a buyer in with the account of their order once the order has been paid', async () => {
  await secrets.set(TEMP_ACCOUNT, bought)
  replies[Ask.STATUS] = success({ status: 'PAYED' })
  replies[User.LOGIN] = success({ userId: 7, userName: 'guest7', token: 'b' })
  expect(await loginHelper.checkLogin()).toBe(true)
  expect($cache.getUserInfo()).toMatchObject({ token: 'b', userName: 'lin' })
  expect(kept.size).toBe(0)
})

it.each([
  ['an unpaid order', { ckTotal: 2 }, success({ status: 'WAIT' }), refused, 3],
  ['a refused login', { ckTotal: 0 }, success({ status: 'ADMINPAYED' }), refused, 1],
  ['no connection', { ckTotal: 2 }, noConnection, noConnection, 2],
  ['a login without connection', { ckTotal: 2 }, success({ status: 'PAYED' }), noConnection, 2],
])('counts failed tries with the account of an order: %s', async (_, tries, status, login, ckTotal) => {
  await secrets.set(TEMP_ACCOUNT, { ...bought, ...tries })
  Object.assign(replies, { [Ask.STATUS]: status, [User.LOGIN]: login })
  expect(await loginHelper.checkLogin()).toBe(false)
  expect(await loginHelper.checkTempInfo()).toEqual({ ...bought, ckTotal })
})

it.each([
  ['after three failed tries', { ...bought, ckTotal: 3 }, null, false],
  ['without an order', { ...bought, orderid: '' }, null, false],
  ['when the user is logged in', bought, { token: 'a' }, true],
])('deletes the account of an order %s, without a request', async (_, stored, user, isLoggedIn) => {
  await secrets.set(TEMP_ACCOUNT, stored)
  if (user) $cache.setUserInfo(user)
  expect(await loginHelper.checkLogin()).toBe(isLoggedIn)
  expect(kept.size).toBe(0)
  expect(asked).not.toHaveBeenCalled()
})

it('keeps the account of a newer order when the check of the old one fails', async () => {
  await secrets.set(TEMP_ACCOUNT, bought)
  replies[Ask.STATUS] = success({ status: 'WAIT' })
  const check = loginHelper.checkIsVip(bought)
  const newer = { ...bought, username: 'guest8', orderid: 'A2' }
  await secrets.set(TEMP_ACCOUNT, newer)
  await check
  expect(await loginHelper.checkTempInfo()).toEqual(newer)
})

it('asks WeChat for the open id only once', async () => {
  replies[User.HAS_AUTH] = success({ openId: 'o1' })
  const openId = loginHelper.getOpenId()
  panels[0].answer('allow', '')
  expect(await openId).toBe('o1')
  expect(await loginHelper.getOpenId()).toBe('o1')
  expect(asked).toHaveBeenCalledExactlyOnceWith(User.HAS_AUTH, { code: expect.any(String), loginIfHasAuth: false, oauthType: 'weixin_mp_login' })
})

it('reports the page before the login page, or the page of the promoter if there is one', () => {
  push('/sub/my/main/about/about')
  push(LOGIN)
  push('/sub/my_info/main/register/register')
  expect(loginHelper.getPromotParam(true)).toEqual({ workerId: 0, pageFrom: 'sub/my/main/about/about' })
  $cache.setStorageSync('Comm.PROMOT_DATA', { workerId: 12, articleUrl: 'https://a.cn/1' })
  expect(loginHelper.getPromotParam()).toEqual({ workerId: 12, pageFrom: 'https://a.cn/1' })
})
