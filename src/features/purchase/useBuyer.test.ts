/*
 * Mounts a bare component with its own page life, so that the composable runs as it would on a
 * real page, and drives it through load, hide and show. The login lies in the phone's cache and is
 * reset before each test, and replies come from a spy on `$req.post`.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import type { Envelope } from '@/api/endpoint'
import { PAGE, PageLife } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { useBuyer } from './useBuyer'

// The composable waits for a frame before its request. Resolving at once lets `flushPromises`
// carry it through to the reply.
vi.mock('@/shell/frame', () => ({ frameOut: async () => {} }))

const LI = { userId: 1, userName: 'li', token: 'li-1' }
const account = { uid: 1, userName: 'li', phone: '13800001001' }

function openPage() {
  const life = new PageLife('/order')
  let buyer!: ReturnType<typeof useBuyer>
  mount(defineComponent(() => {
    buyer = useBuyer()
    return () => null
  }), { global: { provide: { [PAGE as symbol]: life } } })
  life.load()
  return { buyer, life }
}

const serviceSays = (reply: Partial<Envelope>) =>
  vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', ...reply })

beforeEach(() => {
  localStorage.clear()
  $cache.setUserInfo(LI)
})

it.each([
  ['keeps the login without a connection', { resultCode: 'fails' }, { uid: 1, userName: 'li' }, 'li-1'],
  ['logs the user out if the service refuses the login', { resultCode: 'USER_ERROR' }, undefined, undefined],
  ['returns an empty phone number if the account has none', { model: { uid: 1, userName: 'li' } }, { uid: 1, userName: 'li', phone: '' }, 'li-1'],
  ['returns the account from the service', { model: account }, account, 'li-1'],
])('%s', async (_, reply, shown, token) => {
  serviceSays(reply)
  const { buyer } = openPage()
  expect(buyer.value?.userName).toBe('li') // available before the reply
  await flushPromises()
  expect(buyer.value).toEqual(shown)
  expect($cache.getUserInfo()?.token).toBe(token)
})

it('returns the new user after another login, even if the reply for the earlier user arrives later', async () => {
  let answerFirst!: (reply: unknown) => void
  // Only the first call to `post` gets this promise. Later calls get the reply that is set further
  // down.
  const post = vi.spyOn($req, 'post').mockReturnValueOnce(new Promise(resolve => answerFirst = resolve) as never)
  const { buyer, life } = openPage()
  life.hide()
  $cache.setUserInfo({ userId: 2, userName: 'han', token: 'han-1' })
  post.mockResolvedValue({ resultCode: 'fails', resultMsg: '' })
  // The ids now differ, 1 against 2, so the phone's data for the new user appears at once, without
  // waiting for a reply.
  life.show()
  expect(buyer.value?.userName).toBe('han')

  // This refusal belongs to the login `li-1`, read when the page first showed. The current one is
  // `han-1`, so it must not be logged out.
  answerFirst({ resultCode: 'USER_ERROR', resultMsg: '' })
  await flushPromises()
  expect(buyer.value?.userName).toBe('han')
  expect($cache.getUserInfo()?.token).toBe('han-1')
})
