import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { Exam } from '@/api'
import type { OrderView } from '@/features/mine/orderViews'
import { $req } from '@/utils/comm/core/request'
import ActivationDialog from './ActivationDialog.vue'

it.each([
  ['139 1234 5678', '+86 13912345678', '13912345678'],
  [' liu@example.cn ', 'liu@example.cn', 'liu@example.cn'],
])('takes "%s" and "%s" for the account %s', async (typed, repeated, account) => {
  const post = vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '' })
  const dialog = mount(ActivationDialog, { global: { stubs: { transition: false } } })
  dialog.vm.show({ orderNo: 'TK1' } as OrderView)
  await flushPromises()
  const [first, second] = dialog.findAll('input')
  await first.setValue(typed)
  await second.setValue(repeated)
  await dialog.get('form').trigger('submit')
  await flushPromises()
  expect(post.mock.calls).toEqual([[Exam.ACTIVE_THIRD_ORDER, { orderNo: 'TK1', account }]])
  dialog.unmount()
})
