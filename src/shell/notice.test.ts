import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { hideLoading, modals, notice, showLoading, showModal, showToast } from './notice'
import { pressBackKey } from './stack'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

it('a toast replaces the loading notice, and stays when the loading ends', () => {
  showLoading({ title: '请稍等', mask: true })
  showToast({ title: '短信发送成功' })
  hideLoading()
  vi.advanceTimersByTime(1400)
  expect(notice).toMatchObject({ kind: 'toast', text: '短信发送成功', mask: undefined })
  vi.advanceTimersByTime(200)
  expect(notice.kind).toBe('none')
})

it('a loading notice that nobody hides disappears by itself', () => {
  showLoading({ title: '请稍等', mask: true })
  vi.advanceTimersByTime(120_000)
  expect(notice.kind).toBe('none')
})

it('the back key closes only the top modal', async () => {
  const below = showModal({ title: '知道了吗？', showCancel: false })
  const top = showModal({ title: '要退出吗？' })
  expect(pressBackKey()).toBe('dealt with')
  expect(await top).toBe(false)
  expect(modals).toHaveLength(1)
  pressBackKey()
  expect(await below).toBe(false) // the back key never confirms, even if there is no cancel button
})

it('shows one light modal at a time, and the modal that it replaces is not confirmed', async () => {
  const first = showModal({ content: 'first', isLight: true })
  void showModal({ content: 'second', isLight: true })
  expect(await first).toBe(false)
  expect(modals.map(({ content }) => content)).toEqual(['second'])
})
