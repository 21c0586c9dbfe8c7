/*
 * Checks the shared dialog through its two entry points: `show`, which takes callbacks and
 * remembers earlier options, and `ask`, which returns a promise for the answer. The helper `open`
 * mounts it and finds buttons as a user would, by their label or text. Storage is cleared after
 * each test, since a choice made in the dialog outlives it.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { brand } from '@/config/brand'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import uniDialog from './uniDialog.vue'

enableAutoUnmount(afterEach)
afterEach(() => localStorage.clear())

function open() {
  // Test utils replace transitions with a stub by default; `false` keeps the real one. Texts can
  // therefore change a little later, and several checks wait for them.
  const dialog = mount(uniDialog, { global: { stubs: { transition: false } } })
  return {
    show: dialog.vm.show,
    ask: dialog.vm.ask,
    // Waits for the dialog to be drawn first. When no button has the name, the promise is
    // rejected, which a later test uses to prove that a button is gone.
    async tap(name: string) {
      await nextTick()
      const button = dialog.findAll('button').find(button => (button.attributes('aria-label') ?? button.text()) === name)
      await button!.trigger('click')
    },
    texts: () => dialog.findAll('h2, .content, footer button').map(element => element.text()),
    tips: () => dialog.emitted('changeTip'),
    choice: () => dialog.find('[aria-checked=true]').text(),
    states: () => dialog.emitted<[{ state: number }]>('changeState')!.map(([{ state }]) => state),
  }
}

// An option that is left out keeps its old value, while an empty list counts as given:
// `btnCustomer: []` removes the two custom buttons and brings back the standard pair.
it('`show` keeps the texts and buttons of an earlier `show` that are not given again', async () => {
  const { show, tap, texts } = open()
  const customerFn = vi.fn()
  show({ title: '退出练习', content: '还有题没做完', btnCustomer: [{ text: '保存', type: 'save' }, { text: '退出', type: 'leave' }], customerFn })
  await tap('退出')
  expect(customerFn).toHaveBeenCalledExactlyOnceWith('leave')

  show({ content: '还有3题没做完' })
  await vi.waitFor(() => expect(texts()).toEqual(['退出练习', '还有3题没做完', '保存', '退出']))
  show({ btnCustomer: [] })
  await vi.waitFor(() => expect(texts()).toEqual(['退出练习', '还有3题没做完', '取消', '购买']))
})

// A new question answers the open one with `close`, so no caller waits forever. The title, the
// button texts and the empty content of the second question all fall back to the defaults.
it('`ask` keeps nothing of an earlier question, and answers each question', async () => {
  const { ask, tap, texts, states } = open()
  const first = ask({ title: '继续上次的测试？', content: '答到第12题', confirmText: '继续', cancelText: '重新开始', isShowClose: true })
  const second = ask({ content: '' })
  expect(await first).toBe('close')
  await vi.waitFor(() => expect(texts()).toEqual(['温馨提示', '此功能需付费，请购买', '取消', '确定']))
  await tap('确定')
  expect(await second).toBe('confirm')

  const third = ask({ content: '删除笔记？' })
  await tap('取消')
  expect(await third).toBe('cancel')
  expect(states()).toEqual([0, 1, 2])
})

// The dialog is closed twice, yet the list of states holds a single 0, so a closing adds no state
// of its own. Only the promise of `ask` learns of it.
it('the close button calls no callback and emits no event', async () => {
  const { show, ask, tap, texts, states } = open()
  const callback = vi.fn()
  show({ isShowClose: true, confirmCB: callback, cancelFn: callback })
  await tap('关闭')
  expect(texts()).toEqual([])
  expect(callback).not.toHaveBeenCalled()

  const answer = ask({ content: '购买试卷？', isShowClose: true })
  await tap('关闭')
  expect(await answer).toBe('close')
  expect(states()).toEqual([0])
})

// Unlike the texts and custom buttons, `btn` is not remembered: the empty `show` no longer has the
// bar, so the tap on it fails.
it('shows the bar 我知道了 for one `show` only, and the row 不再提醒 to tick', async () => {
  const { show, tap, texts, states, tips } = open()
  show({ btn: 1, isTip: true })
  await tap('不再提醒')
  await tap('我知道了')
  expect([texts(), states(), tips()]).toEqual([[], [0], [[true]]])

  show({})
  await expect(tap('我知道了')).rejects.toThrow()
})

// Before any choice the store gives an empty string, and the first option is ticked. The other
// choice is stored as 0. Both are falsy, so code that reads the setting must tell them apart.
it('stores at once whether unanswered questions count as wrong ones', async () => {
  const stored = () => $cache.getStorageSync('Exam.EXAM_NO_DONE_ERROR_SET')
  const { show, tap, choice } = open()
  show({ isNeedErrorSetTip: true })
  await vi.waitFor(() => expect(choice()).toBe('未做划入错题集'))
  expect(stored()).toBe('')

  await tap('未做不划入错题集')
  expect(stored()).toBe(0)
  show({ isNeedErrorSetTip: true })
  expect(choice()).toBe('未做不划入错题集')
})

// The card lists '101' as text and the class has the number 101, which must still match. Class 102
// comes first on purpose of order: were the loaded card itself filtered, 核心母题 would be missing for
// 101 afterwards.
it('leaves out of a purchase card the features that the current exam lacks', async () => {
  brand.payTipCode = 'tips'
  vi.spyOn($req, 'getData').mockResolvedValue([{ type: 'tiku', content: '开通题库', features: ['历年真题', '核心母题'], sids: ['101'] }])
  const dialog = mount(uniDialog, { global: { stubs: { transition: false } } })
  // `brand` is shared by the tests here, so the code is set only around the mount.
  brand.payTipCode = ''
  await flushPromises()

  for (const [sid, features] of [[102, ['历年真题']], [101, ['历年真题', '核心母题']]] as const) {
    $cache.setExamClass({ sid })
    dialog.vm.show({ payTipType: 'tiku' })
    await vi.waitFor(() => expect(dialog.findAll('li').map(item => item.text())).toEqual(features))
  }
})
