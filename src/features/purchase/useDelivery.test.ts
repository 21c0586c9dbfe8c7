/*
 * Shows an order page twice and checks which delivery address `useDelivery` gives: the first show
 * takes the address picked in the list without a request, the second loads it again by its id.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { Exam } from '@/api'
import { PAGE, PageLife } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { useDelivery } from './useDelivery'

vi.mock('@/shell/frame', () => ({ frameOut: async () => {} }))

const [HOME, SITE] = [{ id: 1, addr: '中山北路' }, { id: 2, addr: '东吴南路' }]

it.each([
  ['is updated if the user has changed it', { model: { ...SITE, addr: '东吴北路' } }, '东吴北路'],
  ['is replaced by the default address if it was deleted', { resultCode: 'ADDRESS_ERROR' }, HOME.addr],
  ['stays without a connection', { resultCode: 'fails' }, SITE.addr],
])('a chosen address %s', async (_, reply, shown) => {
  // A reply without a model leads to a request for the default address, so `ADDRESS_ERROR` ends
  // with `HOME`. The code `fails` is the exception: it stops there, and since it is not `SUCCESS`,
  // the shown address stays.
  vi.spyOn($req, 'post').mockImplementation(async endpoint =>
    ({ resultCode: 'SUCCESS', resultMsg: '', ...endpoint === Exam.GET_ADDR ? reply : { model: HOME } }))
  $cache.setUserInfo({ userId: 1, userName: 'li', token: 'li-1' })
  $cache.setPageData('Comm.PAY_ADDRESS', SITE)

  const life = new PageLife('/order')
  let address!: ReturnType<typeof useDelivery>
  mount(defineComponent(() => {
    address = useDelivery()
    return () => null
  }), { global: { provide: { [PAGE as symbol]: life } } })
  life.load()
  life.show()
  await flushPromises()
  expect(address.value).toEqual(SITE)

  life.hide()
  life.show()
  await flushPromises()
  expect(address.value?.addr).toBe(shown)
})
