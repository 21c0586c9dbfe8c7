/*
 * Mounts the rule dialog and works it as a user would, tapping buttons found by their text, then
 * checks the chosen options, the notice, the stored rule or the requests. Each test starts from
 * the same stored rule in subject 1011, and replaces routing or the network only where it looks at
 * them.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { Exam } from '@/api'
import { notice } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { examRule } from './examRule'
import uniExamRule from './uniExamRule.vue'

const LOST = { resultCode: 'ERROR', resultMsg: '' }
const taken = (model?: number) => ({ resultCode: 'SUCCESS', resultMsg: '', model })

async function openDialog(props: { isMember?: boolean, isWrongSet?: boolean, tclassId?: number }) {
  const dialog = mount(uniExamRule, { props: { paperType: 'ctj', ...props } })
  dialog.vm.show()
  await flushPromises()

  async function tap(...texts: string[]) {
    // Each tap is awaited, so that a button which appears only after the previous tap can be
    // found.
    for (const text of texts) await dialog.findAll('button').find(button => button.text() === text)!.trigger('click')
    await flushPromises()
  }

  return { tap, chosen: () => dialog.findAll('[aria-checked=true]').map(chip => chip.text()) }
}

beforeEach(() => {
  $cache.setUserInfo({ userId: 7, token: 't' })
  $cache.setExamClass({ tid: 1011, tikuType: 'system' })
  // Has to follow `setExamClass`, because the storage key of the rule contains the chosen subject,
  // here `ctj1011`.
  examRule('ctj').change({ totalNum: 300, isJingPin: true })
})

it('offers only the free number of questions to users without a membership', async () => {
  const { tap, chosen } = await openDialog({})
  await tap('20')
  expect([chosen(), notice.text]).toEqual([['5'], '会员专用，非会员暂不可选'])
})

it('opens the purchase of the subject to which the rule belongs', async () => {
  const opened = vi.spyOn(route, 'toUrl').mockImplementation(() => {})
  const { tap } = await openDialog({ tclassId: 1012 })
  await tap('购买会员')
  expect(opened.mock.lastCall?.[0]).toContain('tclassId=1012')
})

it('remembers the user\'s own number, limits it, and keeps the other fields of the rule', async () => {
  const { tap } = await openDialog({ isMember: true })
  // The tap on 10 doesn't lose the stored 300: the custom number goes from there to 400 and 500,
  // and the third plus meets the limit. The minus below then gives 400.
  await tap('10', '自定义', '+', '+', '+')
  expect(notice.text).toBe('最大值500')

  await tap('-', '确认')
  expect(examRule('ctj').read()).toEqual({ totalNum: 400, isJingPin: true })
})

it.each([
  ['does not send a choice that the service already has', taken(0), taken(), 0, '设置成功'],
  ['sends every choice if the service\'s rule could not be loaded', LOST, taken(), 1, '设置成功'],
  ['does not report success if the rule was not saved', taken(3), LOST, 1, '系统错误，设置失败'],
])('%s', async (_, read, saved, sent, told) => {
  // Loading and saving both go through `post`, so the path decides which of the two replies is
  // given.
  const post = vi.spyOn($req, 'post').mockImplementation(async path => path === Exam.ERROR_CONFIG ? read : saved)
  const { tap } = await openDialog({ isWrongSet: true })
  await tap('不移除', '确认')
  expect([post.mock.calls.filter(([path]) => path === Exam.UPDATGE_ERROR_CONFIG).length, notice.text]).toEqual([sent, told])
})
