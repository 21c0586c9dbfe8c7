/*
 * Mounts the dialog that asks users whether they really want to give up a purchase, and checks the
 * rights it lists and where its buttons lead. Stored modes decide which rights appear, and props
 * add further ones or change the way out.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { $view } from '@/utils/comm/core/view'
import waiverPay from './waiverPay.vue'

const ALWAYS = ['智能出题', '错题集', '收藏夹', '测试记录']

async function ask(props = {}) {
  const dialog = mount(waiverPay, { props, global: { mocks: { $view } } })
  dialog.vm.show()
  await nextTick()
  // Finds a button by its exact text, so a missing button fails the test with an error.
  const tap = (text: string) => dialog.findAll('button').find(button => button.text() === text)!.trigger('click')
  return { dialog, tap, rights: () => dialog.findAll('li').map(right => right.text()) }
}

beforeEach(() => localStorage.clear())

it.each([
  [undefined, ALWAYS],
  [['sxlx', 'ytsj'], ['考前密押', ...ALWAYS]],
  [['sxlx2', 'lnzt'], ['历年真题', '智能出题', '顺序练习', '错题集', '收藏夹', '测试记录']],
])('lists the rights of a bank with the modes %j', async (modes, rights) => {
  // Stored before the dialog is mounted. Without modes the cleared storage stays empty, and only
  // the four rights in `ALWAYS` are expected.
  if (modes) $cache.setStorageSync('Exam.EXAM_MODELS_ICON', modes)
  const shown = await ask()
  expect(shown.rights()).toEqual(rights)
  // Rights from the page come after those of the bank. `rights` is a function, so it reads the
  // list again after the change.
  await shown.dialog.setProps({ smallShowList: [{ name: '视频课程', image: '' }] })
  expect(shown.rights()).toEqual([...rights, '视频课程'])
})

it('after giving up, opens `waiBackUrl` if the page has set it, otherwise the bank home if there is no page to go back to', async () => {
  // Both ways out are replaced, so tapping only records the call and the same dialog can be used
  // again.
  const toUrl = vi.spyOn(route, 'toUrl').mockImplementation(() => {})
  const goExamHome = vi.spyOn(route, 'goExamHome').mockImplementation(() => {})
  const { dialog, tap } = await ask({ title: '学习包' })
  expect(dialog.text()).toContain('真的要放弃购买学习包吗？')
  await tap('残忍放弃')
  expect(goExamHome).toHaveBeenCalledOnce()

  await dialog.setProps({ waiBackUrl: '/elsewhere' })
  await tap('残忍放弃')
  expect(toUrl).toHaveBeenCalledWith('/elsewhere')

  // Continuing to pay closes the dialog, so its list of rights is gone.
  await tap('继续支付')
  expect(dialog.find('li').exists()).toBe(false)
})
