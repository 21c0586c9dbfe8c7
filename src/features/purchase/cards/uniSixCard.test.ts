/*
 * Checks what the card offer passes on to the payment and what it does to the stored visits. The
 * payment component is replaced by a stub whose `pay` records its argument, and whose event plays
 * the finished purchase.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { PAGE, PageLife } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { countVisit, forgetVisits, lastVisit } from './cardVisits'
import uniSixCard from './uniSixCard.vue'

const pay = vi.fn()
const uniPay = defineComponent({ methods: { pay }, render: () => null })

const open = () => mount(uniSixCard, {
  props: { sixCardShow: true },
  global: { provide: { [PAGE as symbol]: new PageLife('/search') }, stubs: { uniPay } },
})

beforeEach(() => {
  $cache.setUserInfo({ userId: 1, token: 'first' })
  forgetVisits()
})

// The offer has no question of its own; it takes the one stored by `countVisit`. Without a visit,
// the order carries '' and 0.
it.each([
  ['the question of the last visit', () => countVisit({ centerAskId: 7, siteAskId: '9' }), { centerAskId: 7, siteAskId: '9' }],
  ['no question if there was no visit', () => {}, { centerAskId: '', siteAskId: 0 }],
])('the order contains %s', async (_, visit, question) => {
  visit()
  await open().get('.pill').trigger('click')
  expect(pay.mock.lastCall![0].orderData).toMatchObject({ ...question, productId: 133, payMethod: 'WXXCX' })
})

it('forgets the visits after a purchase, but not if the user closes the offer', async () => {
  countVisit({ centerAskId: 7, siteAskId: '' })
  const popup = open()
  await popup.get('.close').trigger('click')
  expect(lastVisit().loadNum).toBe(1)

  popup.getComponent(uniPay).vm.$emit('payComplete')
  expect(lastVisit()).toEqual({})
  // One event comes from closing the offer, the other from the purchase. Both ask the parent to
  // hide it, but only the purchase clears the visits.
  expect(popup.emitted('sixCardShowChange')).toEqual([[false], [false]])
})
