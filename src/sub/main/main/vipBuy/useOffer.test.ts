/*
 * Runs `useOffer` inside a mounted component, because it takes its page from what is provided
 * under `PAGE`. The area list arrives and each `post` fails, yet a basket with a coupon question
 * must result.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { PAGE, PageLife } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { useOffer } from './useOffer'

it('shows the offer even if all other requests fail, and asks for coupons for the exam of the user', async () => {
  vi.spyOn($cache, 'getStudiedClass').mockReturnValue({ sid: 201, tid: 2011 } as never)
  vi.spyOn($req, 'getData').mockResolvedValue([{ id: 1011, areaType: 'tiku', price: 98, tclassId: 1011 }] as never)
  vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'fails', resultMsg: '' })
  let offer!: ReturnType<typeof useOffer>
  mount(defineComponent(() => {
    offer = useOffer({ mainId: '1011' })
    return () => null
  }), { global: { provide: { [PAGE as symbol]: new PageLife('/vipBuy') } } })

  await offer.load()
  // The ids are the `sid` and `tid` of the studied class, not the `tclassId` 1011 of the area.
  expect(offer.basket.value?.couponQuestion).toMatchObject({ classIds: [201, 2011] })
})
