import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { User } from '@/api'
import { hostDialog } from '@/composables/useDialog'
import { reportProgress } from '@/features/paper/unsentProgress'
import { PAGE, PageLife } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { useBinding } from './useBinding'

it('merges two accounts only after the answers of this account have arrived', async () => {
  let answersArrive = false
  vi.spyOn($req, 'post').mockImplementation(async (endpoint, ask) => {
    if (endpoint !== User.BIND_MERGIN_PHONE) return { resultCode: answersArrive ? 'SUCCESS' : 'fails', resultMsg: '' }
    return { resultCode: (ask as { isForce: number }).isForce ? 'SUCCESS' : 'USED', resultMsg: '' }
  })
  $cache.setUserInfo({ userId: 7, token: 'T' })
  await reportProgress({ tclassId: 1011, stid: 5 })

  let binding!: ReturnType<typeof useBinding>
  mount(defineComponent(() => {
    hostDialog({ ask: async () => 'confirm' })
    binding = useBinding()
    return () => null
  }), { global: { provide: { [PAGE as symbol]: new PageLife('/verification') } } })
  const merge = () => binding.verifyOrMerge({ phone: '13800001003', smsVerifCode: '123456' })
  expect(await merge()).toBe(false)

  answersArrive = true
  expect(await merge()).toBe(true)
})
